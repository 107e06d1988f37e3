#include <gtest/gtest.h>

#include <set>

#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/fight/Fight.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"
#include "tests/localserver/TestRules.h"

namespace {

// What players do between their runs.
struct AccountTest : testing::Test {
    World world{Tables(), "", 3};
    std::vector<Outbox::Letter> letters;
    Session session{world, [this](const Outbox::Letter& letter) { letters.push_back(letter); }};

    void SetUp() override { SignIn("fritz"); }
    void SignIn(const std::string& name) {
        UserLogin2Server login;
        login.typeKey = name;
        login.pw = name;
        session.Receive(login);
    }
    UserData& Data() { return *session.GetAccount()->data; }
    // As a new server finds the run in the file of the accounts.
    Ptr<::Run> RestartServer() {
        const Ptr<Account> account = session.GetAccount();
        account->savedRun = std::exchange(account->run, nullptr)->GetSaved();
        SignIn("fritz");
        if (!account->run) throw Error("the run is lost");
        return account->run;
    }
    // Starts a run and, with a hurt player, a fight in its first room. A story has it behind its first option.
    ::Run& StartFight(const std::string& relic, const std::string& story = "") {
        session.Receive(NewGameStart2Server());
        ::Run& run = *session.GetAccount()->run;
        run.Data().startPresentData = nullptr;
        run.Data().roleInfo->currentHp = 20;
        run.Changes().AddRelic(relic, GameCauseChangeType::None);
        world.script.nextRoom = story.empty() ? MapItemType::LittleMonsters : MapItemType::Event;
        world.script.nextEvent = story;
        session.Receive(GameEnterMapNode2Server{run.Data().mapRuntimeData->mapNodes.front().front()->id});
        if (!story.empty()) session.Receive(DialogGameSelectItem2Server{0, 0, std::nullopt});
        session.Receive(ClientFightStart2Server());
        return run;
    }
    // The answer to a request, the last record of its class.
    template <class Answer, class Request>
    Answer Ask(const Request& request) {
        letters.clear();
        session.Receive(request);
        for (auto letter = letters.rbegin(); letter != letters.rend(); ++letter)
            if (auto* answer = letter->As<Answer>()) return *answer;
        throw Error("no answer of the class " + Types::NameOf<Answer>());
    }
};

}  // namespace

TEST_F(AccountTest, CardsComeFromPackagesAndFragments) {
    Data().coin = 500;
    StoreBuyCardPakage2Server buy;
    buy.id = "CardBag_5";
    buy.number = 1;
    EXPECT_EQ(Ask<StoreBuyCardPakage2Client>(buy).code, 0);
    EXPECT_EQ(Data().coin, 50);
    EXPECT_EQ(Ask<StoreBuyCardPakage2Client>(buy).code, MessageErrorCode::CoinNotEnough);

    OpenPackage2Service open;
    open.packageID = "CardBag";
    open.number = 2;
    OpenPackage2Client opened = Ask<OpenPackage2Client>(open);
    EXPECT_EQ(opened.cardInfos.size(), 10u);
    EXPECT_EQ(opened.white + opened.blue + opened.purple + opened.golden, 10);
    for (const auto& card : opened.cardInfos)
        EXPECT_TRUE(Data().GetUnlockedCard(card->key));
    for (int number : {5, 0, -1}) {
        open.number = number;
        EXPECT_EQ(Ask<OpenPackage2Client>(open).code, MessageErrorCode::CardPackageNotEnough);
    }

    Data().debris = 700;
    std::erase_if(Data().cards, [](const auto& card) { return card->key == "Meteor"; });
    EXPECT_EQ(Ask<UserUnlockCardResult2Client>(UserUnlockCard2Server{"Meteor"}).code, 0);
    EXPECT_EQ(Data().debris, 200);
    EXPECT_EQ(Ask<UserUnlockCardResult2Client>(UserUnlockCard2Server{"Meteor"}).code,
              MessageErrorCode::CardUnlocked);
    EXPECT_EQ(Ask<UserUnlockCardResult2Client>(UserUnlockCard2Server{"Wound"}).code,
              MessageErrorCode::DisturbCardCantUnlock);
    EXPECT_EQ(Ask<LevelUpCard2Client>(LevelUpCard2Service{"Slashing", false}).level, 1);
    EXPECT_EQ(Ask<LevelUpCard2Client>(LevelUpCard2Service{"Meteor", false}).code,
              MessageErrorCode::DebrisNotEnough);

    // Spare copies become fragments, the last one stays.
    for (const auto& card : Data().cards)
        card->number = 1;
    EXPECT_EQ(Ask<UserResolveCard2Client>(UserResolveCard2Service{"", 1, true}).code, 0);
    Data().GetUnlockedCard("Slashing")->number = 4;
    int debris = Data().debris;
    EXPECT_EQ(Ask<UserResolveCard2Client>(UserResolveCard2Service{"Slashing", 10, false}).cardNumber, 3);
    EXPECT_EQ(Data().GetUnlockedCard("Slashing")->number, 1);
    EXPECT_EQ(Data().debris, debris + 12);
}

TEST_F(AccountTest, TheShopsHandOverWhatTheySell) {
    struct Case {
        std::string shop, goods;
        int coins, debris, packages;
    };
    for (const Case& wanted :
         {Case{"CardBag", "CardBag_5", -450, 0, 5}, Case{"Coin", "Coin_100", 100, -200, 0},
          Case{"Gift", "Gift_Start", -180, 40, 2}}) {
        SCOPED_TRACE(wanted.goods);
        Data().coin = Data().debris = 1000;
        int packages = Data().packageInfos.front()->number;
        GeneralShopBuyGoods2Server buy{wanted.shop, wanted.goods, 1};
        EXPECT_EQ(Ask<GeneralShopBuyGoods2Client>(buy).code, 0);
        EXPECT_EQ(Data().coin - 1000, wanted.coins);
        EXPECT_EQ(Data().debris - 1000, wanted.debris);
        EXPECT_EQ(Data().packageInfos.front()->number - packages, wanted.packages);
        Data().coin = Data().debris = 0;
        EXPECT_EQ(Ask<GeneralShopBuyGoods2Client>(buy).code, ErrorCodeDefine::GeneralGameShop_CoinNotEnough);
    }
    // A relic that the player has already is paid for.
    for (int value : {0, 350}) {
        Data().coin = 1000;
        session.GetAccount()->limitedGoods.clear();
        Ask<GeneralShopBuyGoods2Client>(GeneralShopBuyGoods2Server{"Gift", "Gift_Big", 1});
        EXPECT_EQ(Data().coin, 1000 - 850 + 50 + value);
    }
}

// At the worst for the store, the player has every card and relic already, and sells all that comes.
TEST_F(AccountTest, NobodyGetsRichByBuyingAndSelling) {
    Account& account = *session.GetAccount();
    for (const auto& row : Tables()->cards.rows)
        if (GameTables::IsCollected(*row))
            AccountChanges(*Tables(), account).AddCard(row->m_key, 1, UserCauseChangeType::Handbook);
    Ask<UserResolveCard2Client>(UserResolveCard2Service{"", 1, true});
    for (const auto& row : Tables()->mysteryGoods.rows)
        account.mysteryGoods.push_back(row->m_key);
    const auto buy = [&](const StoreDataGenerate& goods, int times) {
        const GeneralShopBuyGoods2Server request{EnumName(goods.m_ProductsType), goods.m_key, 1};
        while (times-- > 0)
            if (Ask<GeneralShopBuyGoods2Client>(request).code != 0) return;
    };
    const auto& store = Tables()->storeGoods.rows;
    for (const auto& goods : store) {
        if (goods->m_ProductsType == ProductsType::Coin) continue;
        Data().packageInfos.clear();
        Data().coin = 20000;
        Data().debris = 0;
        buy(*goods, 10);
        for (const auto& packs : std::vector(Data().packageInfos)) {
            OpenPackage2Service open;
            open.packageID = packs->id;
            open.number = packs->number;
            Ask<OpenPackage2Client>(open);
        }
        Ask<UserResolveCard2Client>(UserResolveCard2Service{"", 1, true});
        for (auto coins = store.rbegin(); coins != store.rend(); ++coins)  // the best rate first
            if ((*coins)->m_ProductsType == ProductsType::Coin) buy(**coins, 100);
        EXPECT_LT(Data().coin, 20000) << goods->m_key;
    }
}

TEST_F(AccountTest, ARestartedServerPutsThePlayerBackIntoTheRoom) {
    Account& account = *session.GetAccount();
    for (MapItemType kind : {MapItemType::Shop, MapItemType::Bonfire, MapItemType::TreasureChest,
                             MapItemType::Event, MapItemType::LittleMonsters}) {
        SCOPED_TRACE(EnumName(kind));
        session.Receive(NewGameStart2Server());
        account.run->Data().startPresentData = nullptr;
        session.GetWorld().script.nextRoom = kind;
        session.GetWorld().script.nextEvent = "Event_Caravan";
        const int node = account.run->Data().mapRuntimeData->mapNodes.front().front()->id;
        session.Receive(GameEnterMapNode2Server{node});
        const std::string before = JsonUtils::ToJson(*account.run->GetSent());

        RestartServer();
        EXPECT_EQ(account.run->Data().mapRuntimeData->currentPlayNode, node);
        if (kind == MapItemType::LittleMonsters)
            EXPECT_TRUE(account.run->fight.GetFight());
        else
            EXPECT_EQ(JsonUtils::ToJson(*account.run->GetSent()), before);
    }
}

// The fight starts over, but the account has paid.
TEST_F(AccountTest, ARestartedServerKeepsARevive) {
    Data().coin = 130;
    ::Run& run = StartFight("");
    const auto lose = [&](::Run& run) {
        run.fight.GetFight()->GetData()->GetPlayer()->currentHp = 1;
        for (int turn = 0; turn < 20 && run.fight.GetFight()->GetResult() == FightResult::None; ++turn)
            session.Receive(OperationTurnEnd2Server());
    };
    lose(run);
    session.Receive(ResurgencePlayer2Server{true});
    ASSERT_EQ(Data().coin, 30);

    const Ptr<::Run> again = RestartServer();
    EXPECT_EQ(again->Data().roleInfo->currentHp, again->Data().roleInfo->maxHp);
    session.Receive(ClientFightStart2Server());
    lose(*again);
    EXPECT_FALSE(session.GetAccount()->run) << "a second revive is offered";
}

// The tasks have counted its monsters.
TEST_F(AccountTest, ARestartedServerKeepsAWonFight) {
    for (const std::string story : {"", "Event_Caravan"}) {
        SCOPED_TRACE(story);
        ::Run& run = StartFight("Hourglass", story);
        for (const auto& enemy : run.Data().fightData->characters)
            if (enemy->camp == Camp::Enemy) enemy->currentHp = 1;
        session.Receive(OperationTurnEnd2Server());
        ASSERT_TRUE(run.Data().rewardData->rewardItemsData);
        const std::string before = JsonUtils::ToJson(*run.GetSent());

        const Ptr<::Run> restored = RestartServer();
        EXPECT_EQ(JsonUtils::ToJson(*restored->GetSent()), before);
        const GameData& again = restored->Data();
        session.Receive(ADPlayData2Server{"FightFinishSelectCard"});
        EXPECT_EQ(again.rewardData->rewardItemsData->adPlayData->playTimes, 1);
        session.Receive(RewardComplete2Server());
        EXPECT_FALSE(again.fightData);
        if (story.empty())
            EXPECT_EQ(again.mapRuntimeData->currentPlayNode, -1);
        else
            EXPECT_EQ(again.eventData->eventRuntimeData->currentPageIndex, 1);
    }
}

TEST(AccountFile, RemembersWhatARunHasToldAndUsed) {
    const std::string path = FreshFolder("stories") + "/accounts.json";
    std::set<std::string> told;
    std::set<int> prices;  // of removing a card, which rises with each use
    constexpr size_t starts = 5;
    for (size_t i = 0; i < starts; ++i) {
        World world{Tables(), path, 3};
        Session session{world, [](const Outbox::Letter&) {}};
        UserLogin2Server login;
        login.typeKey = login.pw = "fritz";
        session.Receive(login);
        if (i == 0) session.Receive(NewGameStart2Server());
        ::Run& run = *session.GetAccount()->run;
        run.event.Open();
        told.insert(run.Data().eventData->eventRuntimeData->dialogGameKey);

        run.bonfire.Open();
        EXPECT_EQ(run.Data().bonfireData->bonfireEventDatas.front()->currentUseTimes, int(i));
        session.Receive(BonfireSelectItem2Server());

        run.shop.Open();
        BuyGoodsData2Server removal;
        for (const auto& goods : run.Data().shopInfo->shopList)
            if (goods->goodsType == GoodsType::RemoveCard) removal.buyGoods = MakePtr<GoodsInfo>(*goods);
        removal.buyGoods->card = run.Data().roleInfo->cardInfos.front();
        run.Data().roleInfo->money = removal.buyGoods->money;
        prices.insert(removal.buyGoods->money);
        session.Receive(removal);
        world.accounts.Save();
    }
    EXPECT_EQ(told.size(), starts);
    EXPECT_EQ(prices.size(), starts);
}

TEST(AccountFile, BelongsToOneServer) {
    const std::string path = FreshFolder("locked") + "/new/accounts.json";
    {
        AccountStore first(path);
        EXPECT_THROW(AccountStore{path}, Error);
    }
    EXPECT_NO_THROW(AccountStore{path});
}

// The tables can change between two starts of the server.
TEST_F(AccountTest, WhatTheContentHasLostKeepsNobodyOut) {
    Account& account = *session.GetAccount();
    auto comeBackWith = [&](const Ptr<GameData>& run) {
        account.run = nullptr;
        account.savedRun = run;
        SignIn("fritz");
        return account.run != nullptr;
    };
    session.Receive(NewGameStart2Server());
    Ptr<::Run> run = account.run;
    EXPECT_TRUE(comeBackWith(run->GetSaved()));
    Ptr<GameData> broken = run->GetSaved();
    broken->roleInfo->cardInfos.front()->key = "Gone";
    EXPECT_FALSE(comeBackWith(broken));

    Data().cards.front()->key = "Gone";
    SignIn("fritz");
    EXPECT_FALSE(Data().GetUnlockedCard("Gone"));
}

TEST_F(AccountTest, PetsTasksAndCodes) {
    Data().coin = 250;
    EXPECT_EQ(Ask<BuyPets2Client>(BuyPets2Server{"Pet_02"}).code, MessageErrorCode::CoinNotEnough);
    EXPECT_EQ(Ask<BuyPets2Client>(BuyPets2Server{"Pet_01"}).code, 0);
    EXPECT_EQ(Data().usePetKey, "Pet_01");
    EXPECT_EQ(Ask<BuyPets2Client>(BuyPets2Server{"Pet_01"}).code, MessageErrorCode::PetAlreadyOwned);
    EXPECT_EQ(Ask<PetLevelUp2Client>(PetLevelUp2Server{"Pet_02"}).code, MessageErrorCode::PetNotOwned);

    std::string task = Data().daiyTaskInfos.front()->key;
    EXPECT_EQ(Ask<GetDaliyTaskAward2Client>(GetDaliyTaskAward2Service{task}).code,
              MessageErrorCode::TaskCountNotEnough);
    Data().daiyTaskInfos.front()->currentCount = 1000;
    EXPECT_EQ(Ask<GetDaliyTaskAward2Client>(GetDaliyTaskAward2Service{task}).code, 0);
    EXPECT_FALSE(Data().GetDailyTaskInfo(task));

    EXPECT_EQ(Ask<RemeedCodeUse2Client>(RemeedCodeUse2Server{"Welcome"}).rewardDatas.size(), 2u);
    EXPECT_EQ(Ask<RemeedCodeUse2Client>(RemeedCodeUse2Server{"WELCOME"}).code,
              ErrorCodeDefine::RedeemCode_CantRepeatUse);
    EXPECT_EQ(Ask<RemeedCodeUse2Client>(RemeedCodeUse2Server{"farewell"}).code,
              ErrorCodeDefine::RedeemCode_DontHave);
}

TEST_F(AccountTest, AFinishedTaskStaysUntilItIsClaimed) {
    DailyTaskInfo& task = *Data().daiyTaskInfos.front();
    const std::string key = task.key;
    task.currentCount = 1000;
    session.Receive(DailyTaskReset2Server{key});
    EXPECT_EQ(task.key, key);
    task.currentCount = 0;
    session.Receive(DailyTaskReset2Server{key});
    EXPECT_NE(task.key, key);
}

// The first request after midnight may well be the claim.
TEST_F(AccountTest, AFinishedTaskIsPaidOnceWhenItsDayIsOver) {
    for (bool isClaimed : {false, true}) {
        SCOPED_TRACE(isClaimed);
        Data().daiyTaskInfos = {MakePtr<DailyTaskInfo>(), MakePtr<DailyTaskInfo>()};
        Data().daiyTaskInfos[0]->key = "KillMonster_1";  // brings 40 coins
        Data().daiyTaskInfos[0]->currentCount = 10;
        Data().daiyTaskInfos[1]->key = "PlayRun_1";
        Data().daiyTaskInfos[1]->currentCount = 1;  // of 2
        Data().coin = 0;
        letters.clear();
        session.GetAccount()->lastDay = "yesterday";
        if (isClaimed)
            session.Receive("GetDaliyTaskAward2Service", R"({"daliyTaskKey": "KillMonster_1"})");
        else
            SignIn("fritz");
        EXPECT_EQ(Data().coin, 40);
        ASSERT_EQ(Data().daiyTaskInfos.size(), 3u);
        for (const auto& task : Data().daiyTaskInfos)
            EXPECT_EQ(task->currentCount, 0) << task->key;
        for (const Outbox::Letter& letter : letters) {
            const auto* claim = letter.As<GetDaliyTaskAward2Client>();
            EXPECT_TRUE(!claim || claim->code == 0);
        }
    }
}

TEST_F(AccountTest, ARunCountsOnceARoomWasPassed) {
    const auto runs = [&] { return Data().GetDailyTaskInfo("PlayRun_Growth_1")->currentCount; };
    for (int rooms : {0, 1}) {
        session.Receive(NewGameStart2Server());
        session.GetAccount()->run->Figures().passMapNodeCount = rooms;
        session.Receive(PlayerGiveUpGame2Server());
        EXPECT_EQ(runs(), rooms);
    }
}

TEST_F(AccountTest, ARunThatEndsAfterMidnightEarnsForTheNewDay) {
    session.Receive(NewGameStart2Server());
    Account& account = *session.GetAccount();
    account.run->Figures().passMapNodeCount = 20;
    account.coinsToday = 1000;  // all that a day brings
    account.lastDay = "yesterday";
    const int before = Data().coin;
    session.Receive(PlayerGiveUpGame2Server());
    EXPECT_GT(Data().coin, before);
    EXPECT_EQ(account.coinsToday, Data().coin - before);
}

// The week ends while nobody looks. Each player gets the reward at the next login, once.
TEST_F(AccountTest, ThePlacesOfTheLastWeekArePaid) {
    const Ptr<Account> fritz = session.GetAccount();
    SignIn("gerda");
    session.GetAccount()->bestRuns = {{RankType::Weekly, "2020-01", 700}};
    fritz->bestRuns = {{RankType::Weekly, "2020-01", 500}, {RankType::Total, "", 500}};
    for (auto [name, coins] : {std::pair{"gerda", 500}, std::pair{"fritz", 300}}) {
        letters.clear();
        SignIn(name);
        AnnouncementConfirm2Server confirm;
        for (const Outbox::Letter& letter : letters)
            if (auto* notice = letter.As<AnnouncementContent2Client>()) {
                confirm.id = notice->id;
                EXPECT_EQ(notice->rewardDatas.size(), 3u);
            }
        const int before = Data().coin;
        session.Receive(confirm);
        session.Receive(confirm);
        EXPECT_EQ(Data().coin, before + coins);
    }
    EXPECT_EQ(session.GetAccount()->bestRuns.size(), 1u) << "the total ranking goes on";
}

TEST_F(AccountTest, NamesAreUniqueAndTheFirstNewOneIsFree) {
    std::string taken = session.GetAccount()->user->nickName;
    SignIn("gerda");
    Data().coin = 120;
    EXPECT_EQ(Ask<ModifyNickname2Client>(ModifyNickname2Server{taken}).code,
              ErrorCodeDefine::ModifyNickname_NameTaken);
    EXPECT_NE(Ask<ModifyNickname2Client>(ModifyNickname2Server{" \u3000 "}).code, 0);
    EXPECT_EQ(Ask<ModifyNickname2Client>(ModifyNickname2Server{" 格尔达 "}).newName, "格尔达");
    EXPECT_EQ(Data().coin, 120);
    EXPECT_EQ(Ask<RequestModifyName2Client>(RequestModifyName2Server()).needCoin, 100);
    EXPECT_EQ(Ask<ModifyNickname2Client>(ModifyNickname2Server{"Gerda"}).code, 0);
    EXPECT_EQ(Data().coin, 20);
    EXPECT_EQ(Ask<ModifyNickname2Client>(ModifyNickname2Server{"Greta"}).code,
              MessageErrorCode::CoinNotEnough);
}

// This purchase sends the whole account once more.
TEST_F(AccountTest, NoMoreAdsKeepsThePriceOfTheNextName) {
    Ask<ModifyNickname2Client>(ModifyNickname2Server{"Gerda"});
    Data().coin = 5000;
    const UserData2Client sent = Ask<UserData2Client>(GeneralShopBuyGoods2Server{"Gift", "Gift_AdFree", 1});
    EXPECT_TRUE(sent.userData->AdsRemove);
    EXPECT_EQ(sent.userData->reNamePrice, 100);
}

TEST_F(AccountTest, OnlyGuidesThatExistArePassed) {
    const auto& passed = Data().GetNetGuideData()->guidePassData;
    Data().GetNetGuideData()->guidePassData.clear();
    const std::string guide = Tables()->guides.rows.front()->m_key;
    for (const std::string& key : {guide, std::string("made up")})
        session.Receive(GuideItemFinish2Server{key});
    EXPECT_EQ(passed, std::vector{guide});
}

TEST_F(AccountTest, ASecondAccountCanBeBoundAndOneOfTheTwoIsKept) {
    std::string kept = session.GetAccount()->user->userID;
    AccountMergeInfo2Server bind;
    bind.loginType = LoginPlatform::Tourist;
    bind.typeKey = "device";
    bind.pw = "x";
    EXPECT_EQ(Ask<ConfirmMergeExistAccount2Client>(bind).loginType, LoginPlatform::Tourist);
    EXPECT_EQ(
        Ask<RequsetAreadyBindPlatform2Client>(RequsetAreadyBindPlatform2Server()).areadyBindPlatforms.size(),
        2u);
    EXPECT_EQ(Ask<AccountMergeInfo2Client>(bind).code, ErrorCodeDefine::AccountMerge_CantBindSelf);

    // Another player signs in and binds the first account's name: it has progress, so one must go.
    SignIn("hanna");
    bind.pw = "wrong";
    EXPECT_NE(Ask<AccountMergeInfo2Client>(bind).code, 0);
    bind.pw = "x";
    AccountMergeInfo2Client found = Ask<AccountMergeInfo2Client>(bind);
    EXPECT_TRUE(found.alreadyExistAccount);
    EXPECT_EQ(found.mergeAccount->userID, kept);
    EXPECT_EQ(Ask<ConfirmMergeExistAccount2Client>(ConfirmMergeExistAccount2Server{false}).code, 0);
    EXPECT_FALSE(session.GetAccount());
    EXPECT_EQ(world.accounts.GetAll().front()->user->userID, kept);
    EXPECT_EQ(world.accounts.GetAll().size(), 1u);
}
