/*
 * Runs the shop from its opening to the player's leaving. Open fills a GameShopInfo, keeps it in
 * the run and sends it; purchases are then checked against that kept stock, paid and handed over
 * through RunChanges. Use of a service is also noted in the account, from where the next Open
 * works out a higher price. Buying and leaving both depend on the run's shopInfo being set.
 */
#include "localserver/run/ShopRoom.h"

#include <algorithm>

#include "game/model/records/LoginRecords.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/run/Run.h"

// In the account's list of used services.
static std::string NameOf(GoodsType service) {
    // Open counts these names and a purchase adds them, so both must go through here. A changed
    // spelling would leave earlier uses uncounted.
    return "Shop_" + EnumName(service);
}

void ShopRoom::Open() {
    auto shop = MakePtr<GameShopInfo>();
    shop->adPlayData = run.Data().GetADPlayData("GoblinStore");
    const auto& used = run.GetAccount().usedServices;
    // The list holds one entry per use, so counting equal names gives the number of uses.
    shop->removeCardUseTimes = int(std::ranges::count(used, NameOf(GoodsType::RemoveCard)));
    shop->upgradCardUseTimes = int(std::ranges::count(used, NameOf(GoodsType::UpgradeCard)));
    run.Data().shopInfo = shop;
    ++run.Figures().gameShopActionCount;
    const GameTables& tables = run.Tables();
    Dice& dice = run.GetDice();
    // The first row is the fallback for a level without a row of its own.
    const GameShopDataGenerate* stock = tables.shops.rows.empty() ? nullptr : tables.shops.rows.front().get();
    for (const auto& row : tables.shops.rows)
        if (row->m_level == run.Data().level) stock = row.get();
    if (!stock) throw Error("there is no row for the run's shop");

    // Ids run from 1 in the order of adding, and each item sells once. It returns the item so that
    // the caller can attach the card or relic.
    auto add = [&](GoodsType type, int price) {
        auto goods = MakePtr<GoodsInfo>();
        goods->id = int(shop->shopList.size()) + 1;
        goods->goodsType = type;
        goods->initialPrice = price;
        // The discount is settled when the shop opens; a discount relic bought here doesn't lower
        // the prices already shown.
        goods->money = Price(price);
        goods->times = 1;
        shop->shopList.push_back(goods);
        return goods;
    };
    int cards = stock->m_sellProfessionCardNumber + stock->m_sellNeutralityCardNumber;
    for (const auto& card : run.Changes().DrawCards(cards, stock->m_randomCardQualityType,
                                                    stock->m_randomCardQualityProbability)) {
        const CardDataGenerate& row = tables.cards.Get(card->key);
        // Set before the item is added, while the list's size still gives the id that the item is
        // about to get: card and item share it.
        card->id = int(shop->shopList.size()) + 1;
        add(GoodsType::Card, dice.Range(row.m_goodsPrice, row.m_MaxGoodsPrice + 1))->card = card;
    }
    for (const std::string& key : run.Changes().DrawRelics(
             stock->m_randomRelicNumber, stock->m_randomRelicType, stock->m_randomRelicTypeWeight)) {
        const RelicTypePriceDataGenerate& price =
            tables.relicPrices.Get(EnumName(tables.relics.Get(key).m_relicType));
        Ptr<GoodsInfo> goods = add(GoodsType::Relic, dice.Range(price.m_minPrice, price.m_maxPrice + 1));
        goods->relic = MakePtr<GameRelicInfo>();
        goods->relic->key = key;
    }
    // The services cost more with every use.
    add(GoodsType::RemoveCard,
        stock->m_removeCardBasePrice + shop->removeCardUseTimes * stock->m_removeCardRisePricePerUse);
    // With a base of 50, a rise of 25 and 2 earlier uses, for example, the price is 100 before the
    // discount.
    add(GoodsType::UpgradeCard,
        stock->m_upgradeCardBasePrice + shop->upgradCardUseTimes * stock->m_upgradeCardRisePricePerUse);
    ShopStart2Client start;
    start.shopInfo = shop;
    run.Out().Send(start);
}

int ShopRoom::Price(int price) const {
    int discount = run.Changes().RelicGives(RelicGift::Discount);
    if (run.Data().gameSettingData && run.Data().gameSettingData->shopAllGoodsDiscount) discount += 20;
    // The discount stops at 90 percent and the result is rounded down, but never below 1. A price
    // of 99 at 20 percent off gives 79; a price of 5 at 90 percent off would round to 0 and costs
    // 1.
    return std::max(1, price * (100 - std::min(discount, 90)) / 100);
}

// All checks come before the first change, so a refused purchase leaves run, stock and account as
// they were and only sends back a code.
void ShopRoom::Receive(const BuyGoodsData2Server& request) {
    BuyGoodsResult2Client answer;
    answer.buyGoods = request.buyGoods;
    Ptr<GoodsInfo> goods;
    // The request supplies just the id. Price, kind and contents are read from the kept stock.
    if (run.Data().shopInfo && request.buyGoods)
        for (const auto& offered : run.Data().shopInfo->shopList)
            if (offered->id == request.buyGoods->id) goods = offered;
    if (!goods || goods->times <= 0)
        answer.code = MessageErrorCode::Game_GoodsDontHave;
    else if (goods->money > run.Data().roleInfo->money)
        answer.code = MessageErrorCode::Game_MoneyDontEnough;
    // The services come with the deck's card that they are for.
    bool isService = goods && goods->goodsType != GoodsType::Card && goods->goodsType != GoodsType::Relic;
    Ptr<GameCardInfo> chosen =
        isService && request.buyGoods->card ? run.Changes().FindCard(request.buyGoods->card->id) : nullptr;
    // An earlier code is kept. Without this test the player would pay for a removal without a card
    // or for an upgrade that UpgradeCard skips.
    if (answer.code == 0 && isService &&
        (!chosen || (goods->goodsType == GoodsType::UpgradeCard && !run.Tables().CanUpgrade(*chosen))))
        answer.code = MessageErrorCode::InvalidParameter;
    if (answer.code != 0) return run.Out().Send(answer);

    // The price is known to be covered, so ChangeMoney takes it in full.
    run.Changes().ChangeMoney(-goods->money);
    // At 0 the item stays in the list but counts as sold out for the next request.
    --goods->times;
    switch (goods->goodsType) {
        case GoodsType::Card:
            run.Changes().AddCard(goods->card->key, goods->card->level, GameCauseChangeType::Store);
            break;
        case GoodsType::Relic:
            run.Changes().AddRelic(goods->relic->key, GameCauseChangeType::Store);
            break;
        case GoodsType::RemoveCard:
            run.Changes().RemoveCard(chosen, GameCauseChangeType::Store);
            ++run.Data().shopInfo->removeCardUseTimes;
            break;
        case GoodsType::UpgradeCard:
            run.Changes().UpgradeCard(chosen, GameCauseChangeType::Store);
            ++run.Data().shopInfo->upgradCardUseTimes;
            break;
    }
    // Goes into the account and not just the shop, so that the price rise reaches later shops too.
    if (isService) run.GetAccount().usedServices.push_back(NameOf(goods->goodsType));
    // Replaces the echoed request with a copy of the item as it now stands, with its times already
    // lowered.
    answer.buyGoods = MakePtr<GoodsInfo>(*goods);
    run.Out().Send(answer);
}

void ShopRoom::RewardAdvert() {
    constexpr int gold = 40;
    // ChangeMoney sends its own record, so no further answer follows.
    run.Changes().ChangeMoney(gold);
}

void ShopRoom::Receive(const LeaveShop2Server&) {
    GeneralReceiveMessage2Client answer;
    answer.returnMsgType = GeneralReceiveMsgConstant::LeaveShop2Server;
    answer.state = run.Data().shopInfo != nullptr;
    // Only an open shop lets the player move on; without one the answer just says false.
    if (answer.state) run.PassNode();
    run.Out().Send(answer);
}
