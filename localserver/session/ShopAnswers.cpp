#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"
#include "localserver/session/ShopOffers.h"

namespace {

// The next level of a pet costs its price once more for every level it has.
int LevelPrice(const PetDataGenerate& row, const GamePetInfo& pet) {
    return row.m_price * (pet.level + 1);
}

// Gives the player what goods of the store hold.
void HandOver(const GameTables& tables, const StoreDataGenerate& goods, int times, Account& account) {
    AccountChanges changes(tables, account);
    constexpr auto cause = UserCauseChangeType::CardBagStore;
    if (goods.m_ProductsType == ProductsType::Coin)
        changes.ChangeCoin((goods.m_Num + std::stoi(goods.m_Addition)) * times, cause);
    // The goods' key names the package before its '_': "CardBag_5".
    if (goods.m_ProductsType == ProductsType::CardBag)
        changes.ChangePackages(goods.m_key.substr(0, goods.m_key.find('_')), goods.m_Num * times, cause);
    if (goods.m_ProductsType == ProductsType::Gift) {
        const GiftDataGenerate& gift = tables.gifts.Get(goods.m_key);
        changes.ChangePackages("CardBag", gift.m_CardPackage * times, cause);
        changes.ChangeDebris(gift.m_Debris * times, cause);
        if (gift.m_Diamond > 0) changes.ChangeCoin(gift.m_Diamond * times, cause);
        for (const std::string& relic : gift.m_Relic)
            if (std::ranges::count(account.mysteryGoods, relic) == 0)
                account.mysteryGoods.push_back(relic);
            else  // the player has it already, and gets what it is worth
                changes.ChangeCoin(tables.mysteryGoods.Get(relic).m_Price, cause);
    }
}

// No record tells of this change alone, so the whole account goes out again.
void RemoveAdverts(Session& session) {
    UserData2Client data;
    data.userData = session.GetAccount()->data;
    data.userData->AdsRemove = true;
    data.showProbability = false;
    session.Out().Send(data);
    SendDiscounts(*session.GetWorld().tables, *session.GetAccount());
}

}  // namespace

void Answer(Session& session, const BuyPets2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    BuyPets2Client answer;
    answer.petID = request.petID;
    const PetDataGenerate* row = tables.pets.Find(request.petID);
    if (!row)
        answer.code = MessageErrorCode::InvalidParameter;
    else if (account.data->GetGamePetInfo(request.petID))
        answer.code = MessageErrorCode::PetAlreadyOwned;
    else if (account.data->coin < row->m_price)
        answer.code = MessageErrorCode::CoinNotEnough;
    if (answer.code == 0) {
        AccountChanges changes(tables, account);
        changes.ChangeCoin(-row->m_price, UserCauseChangeType::PetStore);
        auto pet = MakePtr<GamePetInfo>();
        pet->petKey = request.petID;
        pet->remainCount = pet->maxRemainCount;
        account.data->buyPets.push_back(pet);
        changes.Count(Deed::BuyPet);
    }
    session.Out().Send(answer);
    // The first pet goes along at once.
    if (answer.code == 0 && account.data->usePetKey.empty()) Answer(session, PetUse2Server{request.petID});
}

void Answer(Session& session, const PetLevelUp2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    PetLevelUp2Client answer;
    answer.petID = request.petID;
    Ptr<GamePetInfo> pet = account.data->GetGamePetInfo(request.petID);
    int price = pet ? LevelPrice(tables.pets.Get(request.petID), *pet) : 0;
    if (!pet)
        answer.code = MessageErrorCode::PetNotOwned;
    else if (pet->level >= GamePetInfo::MaxPetLevel)
        answer.code = MessageErrorCode::CardLevelIsMax;
    else if (account.data->coin < price)
        answer.code = MessageErrorCode::CoinNotEnough;
    if (answer.code == 0) {
        AccountChanges(tables, account).ChangeCoin(-price, UserCauseChangeType::PetStore);
        ++pet->level;
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const PetUse2Server& request) {
    Account& account = *session.GetAccount();
    if (account.data->GetGamePetInfo(request.petID)) account.data->usePetKey = request.petID;
    PetUse2Client answer;
    answer.petID = account.data->usePetKey;
    session.Out().Send(answer);
}

void Answer(Session& session, const QueryMysteryShopUnLock2Service&) {
    QueryMysteryShopUnLock2Client answer;
    answer.mysterys = session.GetAccount()->mysteryGoods;
    session.Out().Send(answer);
}

// Mystery goods are relics for later runs; a victory in their chapter and difficulty puts them on sale.
void Answer(Session& session, const BuyMysteryGoods2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    BuyMysteryGoods2Client answer;
    answer.goodsID = request.goodsID;
    const MysteryShopDataGenerate* goods = tables.mysteryGoods.Find(request.goodsID);
    auto& bought = account.mysteryGoods;
    bool isUnlocked = goods && std::any_of(account.data->unlockDatas.begin(), account.data->unlockDatas.end(),
                                           [&](const Ptr<GameUnlockData>& unlock) {
                                               return unlock->chapter == goods->m_Chapter &&
                                                      unlock->levelDifficuly == goods->m_Difficulty &&
                                                      unlock->playModeType == GamePlayModeType::Endless;
                                           });
    if (!isUnlocked || std::find(bought.begin(), bought.end(), request.goodsID) != bought.end())
        answer.code = MessageErrorCode::Game_GoodsDontHave;
    else if (account.data->coin < goods->m_Price)
        answer.code = MessageErrorCode::CoinNotEnough;
    if (answer.code == 0) {
        AccountChanges changes(tables, account);
        changes.ChangeCoin(-goods->m_Price, UserCauseChangeType::MysteryShop);
        bought.push_back(request.goodsID);
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const StoreBuyCardPakage2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    StoreBuyCardPakage2Client answer;
    answer.id = request.id;
    answer.number = request.number;
    const StoreDataGenerate* goods = tables.storeGoods.Find(request.id);
    int price = goods ? PriceOf(*goods) : 0;
    if (!goods || goods->m_ProductsType != ProductsType::CardBag || request.number < 1 ||
        request.number > 100)
        answer.code = MessageErrorCode::InvalidParameter;
    else if (account.data->coin < price * request.number)
        answer.code = MessageErrorCode::CoinNotEnough;
    if (answer.code == 0) {
        AccountChanges changes(tables, account);
        changes.ChangeCoin(-price * request.number, UserCauseChangeType::CardBagStore);
        HandOver(tables, *goods, request.number, account);
    }
    session.Out().Send(answer);
}

// There is no money here: goods that would cost some are refused, those for coins or fragments are sold.
void Answer(Session& session, const GeneralShopBuyGoods2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    GeneralShopBuyGoods2Client answer;
    answer.shopType = request.shopType;
    answer.goodsID = request.goodsID;
    answer.buyNum = request.buyNum;
    const StoreDataGenerate* goods = tables.storeGoods.Find(request.goodsID);
    int price = goods ? PriceOf(*goods) : 0;
    bool isForDebris = goods && goods->m_PriceType == PriceType::Debris;
    const GiftDataGenerate* gift = tables.gifts.Find(request.goodsID);
    bool isAdFree = gift && gift->m_ADFree;
    if (!goods || EnumName(goods->m_ProductsType) != request.shopType || request.buyNum != 1 ||
        (isAdFree && account.data->AdsRemove))
        answer.code = ErrorCodeDefine::GeneralGameShop_Error;
    else if (goods->m_PriceType != PriceType::Coin && !isForDebris)
        answer.code = ErrorCodeDefine::GeneralGameShop_NoLogic;
    else if ((isForDebris ? account.data->debris : account.data->coin) < price)
        answer.code = ErrorCodeDefine::GeneralGameShop_CoinNotEnough;
    else if (IsSoldOut(*goods, account))
        answer.code = ErrorCodeDefine::GeneralGameShop_NumberLimit;
    if (answer.code == 0) {
        AccountChanges changes(tables, account);
        constexpr auto cause = UserCauseChangeType::CardBagStore;
        isForDebris ? changes.ChangeDebris(-price, cause) : changes.ChangeCoin(-price, cause);
        HandOver(tables, *goods, 1, account);
        if (isAdFree) RemoveAdverts(session);
        CountPurchase(tables, *goods, account);
    }
    session.Out().Send(answer);
}

void Answer(Session& session, const ADPlayData2Server& request) {
    constexpr int coins = 20;
    Account& account = *session.GetAccount();
    if (request.adType != "Store") {
        if (account.run) account.run->RecordAdvert(request.adType);
        return;
    }
    ADPlayData& advert = *account.data->storeADPlayData;
    if (!advert.CanPlayAD()) return;
    ++advert.playTimes;
    AccountChanges(*session.GetWorld().tables, account).ChangeCoin(coins, UserCauseChangeType::AD);
    ADPlayData2Client answer;
    answer.data = MakePtr<ADPlayData>(advert);
    session.Out().Send(answer);
}
