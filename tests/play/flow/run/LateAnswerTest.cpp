#include <nlohmann/json.hpp>

#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "game/run/event/ConditionButtonItem.h"
#include "game/run/event/MiniGameDialogWindow.h"
#include "game/run/map/MapWindow.h"
#include "game/run/minigames/ClickGameWindow.h"
#include "game/run/minigames/LuckyChooseCardWindow.h"
#include "game/run/minigames/TheLuckyRollerWindow.h"
#include "game/run/reward/RewardItem.h"
#include "game/run/shop/ShopRelicItem.h"
#include "game/run/shop/ShopWindow.h"
#include "tests/play/flow/run/WholeRunFixture.h"

using Json = nlohmann::json;

// A player acts and saves to the main menu before the server has answered. Whatever screen the answer finds,
// the client's run must then be the server's, and "continue" leads to where the server is.
class LateAnswers : public WholeRunFixture {
protected:
    // `act` is what the player does last in the room.
    void ActAndLeave(const std::function<void()>& act) {
        HoldAnswers();
        act();
        ASSERT_TRUE(RunUntil([&] { return server->With([&](World&) { return !held.empty(); }); }));
        Save();
        ReleaseAnswers();
        EXPECT_TRUE(IsSameRun());
        WaitForFade();  // a room that has been entered opens by itself
        GoToMenuAndContinue();
        EXPECT_TRUE(IsSameRun());
    }

    // --- The server's answers. They are copied, because a record may share its parts with the run.
    void HoldAnswers() {
        RunRequests::SetPatience(std::chrono::minutes(1));  // the machine may be busy
        server->With([&](World& world) {
            send = std::exchange(GetAccount(world).outbox.OnSend, [&](const Outbox::Letter& letter) {
                held.push_back({JsonUtils::FromJson<MessageClassInterface>(*Types::OfObject(*letter.record),
                                                                           letter.GetContent())});
            });
        });
    }
    void ReleaseAnswers() {
        server->Change([&](World& world) {
            GetAccount(world).outbox.OnSend = send;
            for (const Outbox::Letter& letter : std::exchange(held, {}))
                send(letter);
        });
    }

    testing::AssertionResult IsSameRun() {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(5);
        Json difference;
        RunUntil([&] {
            const std::string onServer = server->With([](World& world) {
                const Ptr<ServerRun> run = GetAccount(world).run;
                return JsonUtils::ToJson(run ? run->GetSent() : nullptr);
            });
            difference =
                Json::diff(Comparable(JsonUtils::ToJson(Player::GetGameData())), Comparable(onServer));
            return difference.empty() || std::chrono::steady_clock::now() > end;
        });
        if (difference.empty()) return testing::AssertionSuccess();
        return testing::AssertionFailure()
               << "the client's run becomes the server's by " << difference.dump(1);
    }

private:
    // Leaves out what each side works out for itself, and what the client keeps of the room it has passed.
    static Json Comparable(const std::string& text) {
        Json run = Json::parse(text);
        Json& game = run["eventData"]["eventRuntimeData"]["miniGameDataBytes"];
        if (!game.empty()) game = Json::parse(game.get<std::vector<uint8_t>>());
        Strip(run, {"mapNodes", "settlementData", "describe", "isInit", "allCard", "turnCount", "targetID"});
        if (run["mapRuntimeData"]["currentPlayNode"] == -1)
            Strip(run, {"bonfireData", "shopInfo", "treasureChestData", "eventData"});
        if (Json& fight = run["fightData"]; fight.is_object())
            std::sort(fight["deck"].begin(), fight["deck"].end());  // only the server knows the order
        return run;
    }
    static void Strip(Json& value, const std::vector<std::string>& keys) {
        if (value.is_object())
            for (const std::string& key : keys)
                value.erase(key);
        for (Json& part : value)
            if (part.is_structured()) Strip(part, keys);
    }

    std::function<void(const Outbox::Letter&)> send;
    std::vector<Outbox::Letter> held;
};

TEST_F(LateAnswers, OfAShop) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 900; });
    WalkTo(MapItemType::Shop);
    const Ref<ShopWindow> shop = WaitFor<ShopWindow>();
    ActAndLeave([&] { Tap(shop->GetGameObject("Relic0")->FindBelow("Btn_price")); });
    const Ref<ShopWindow> again = WaitFor<ShopWindow>();
    EXPECT_FALSE(again->GetGameObject("Relic0")->FindBelow("Btn_price")->IsActive()) << "sold";
    ActAndLeave([&] { Tap(again->GetGameObject("Button_Exit")); });
    ExpectBackOnMap();
}

TEST_F(LateAnswers, OfABonfire) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->currentHp = 10; });
    WalkTo(MapItemType::Bonfire);
    const Ref<BonfireWindow> bonfire = WaitFor<BonfireWindow>();
    ActAndLeave([&] { Tap(ItemsOf<BonfireItem>(bonfire).at(0)->GetGameObject("Button")); });
    ExpectBackOnMap();
}

// The show of an upgrade would play to its end, and the card would be as it was.
TEST_F(LateAnswers, LeaveNoOtherCardToUpgrade) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 900; });
    const auto canUpgrade = [](const Ref<GameObject>& button) {
        Tap(button);
        Run(1);
        return bool(UIManager::GetUI<SelectCardWindow>());
    };
    EnterRoom(MapItemType::Bonfire);
    const Ref<BonfireWindow> bonfire = WaitFor<BonfireWindow>();
    const Ref<GameObject> rest = ItemsOf<BonfireItem>(bonfire).at(0)->GetGameObject("Button");
    const Ref<GameObject> forge = ItemsOf<BonfireItem>(bonfire).at(1)->GetGameObject("Button");
    server->Script([](ServerScript& script) { script.refuse = "BonfireSelectItem2Server"; });
    Tap(rest);
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    Run(1);
    ASSERT_TRUE(canUpgrade(forge)) << "after a refusal";
    CancelPicker();
    HoldAnswers();
    Tap(rest);
    EXPECT_FALSE(canUpgrade(forge));
    SavePicture("bonfire_waits.png");
    ReleaseAnswers();
    ASSERT_TRUE(RunUntil([&] { return Shows(bonfire, "Button_Exit"); }));
    Tap(bonfire->GetGameObject("Button_Exit"));
    ExpectBackOnMap();

    EnterRoom(MapItemType::Shop);
    const Ref<ShopWindow> shop = WaitFor<ShopWindow>();
    HoldAnswers();
    Tap(shop->GetGameObject("Button_Up"));
    PickFirstCard();
    EXPECT_FALSE(canUpgrade(shop->GetGameObject("Button_Up")));
    ReleaseAnswers();
    ASSERT_TRUE(RunUntil([&] { return !Shows(shop, "Up_Bg1"); }));
    Tap(shop->GetGameObject("Button_Exit"));
    ExpectBackOnMap();

    EnterRoom(MapItemType::Event, "Event_Blacksmith");
    const auto options = ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>());
    HoldAnswers();
    Tap(options.at(1)->GetGameObject());
    EXPECT_FALSE(canUpgrade(options.at(0)->GetGameObject()));
    ReleaseAnswers();
}

TEST_F(LateAnswers, OfAChest) {
    StartRun();
    WalkTo(MapItemType::TreasureChest);
    ActAndLeave([&] { TakeFirstRelic(); });
    ExpectBackOnMap();
}

TEST_F(LateAnswers, OfABossAndItsChest) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::Boss);
    WinFight();
    SkipReward();
    WaitFor<TreasureChestWindow>();  // the answers are held back only from here on
    ActAndLeave([&] { TakeFirstRelic(); });
    ExpectBackOnMap();
    EXPECT_EQ(ClientRun().level, 1);
    ListenUntil<StoryTalkWindow>();
    WalkTo(MapItemType::LittleMonsters);
    GoToMenuAndContinue();
    EXPECT_TRUE(Reaches("FightStatus")) << "the boss's chest is no longer pending";
}

TEST_F(LateAnswers, OfTheWayIntoAStory) {
    StartRun();
    for (const char* story : {"Event_Caravan", "Event_Fountain"}) {
        const Ptr<MapNode> room = WalkUpTo(MapItemType::Event, story);
        ActAndLeave([&] { TapNode(*room); });
        ASSERT_TRUE(Reaches("EventStatus"));
        const auto options = ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>());
        ActAndLeave([&] { Tap(options.back()->GetGameObject()); });
        ExpectBackOnMap();
    }
}

TEST_F(LateAnswers, OfTheMiniGames) {
    StartRun();
    const auto start = [&](const char* story) {
        WalkTo(MapItemType::Event, story);
        Tap(ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>()).at(0)->GetGameObject());
    };
    const auto finish = [&] {
        ASSERT_TRUE(Reaches("EventStatus"));
        const auto options = ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>());
        Tap(options.back()->GetGameObject());
        ExpectBackOnMap();
    };
    start("Event_Gambler");
    const Ref<TheLuckyRollerWindow> wheel = WaitFor<TheLuckyRollerWindow>();
    ActAndLeave([&] { Tap(wheel->GetGameObject("Button_Start")); });
    const Ref<TheLuckyRollerWindow> spun = WaitFor<TheLuckyRollerWindow>();
    ActAndLeave([&] { Tap(spun->GetGameObject("Button_Leave")); });
    finish();

    start("Event_StuckChest");
    const Ref<ClickGameWindow> race = WaitFor<ClickGameWindow>();
    ActAndLeave([&] { Tap(race->GetGameObject("Btn_return")); });
    finish();

    start("Event_CardTrick");
    WaitFor<LuckyChooseCardWindow>();
    Run(6);
    const size_t cards = Hero().cardInfos.size();
    ActAndLeave([&] { Tap(CardContainer::GetInstance()->allCardItems.at(1)->GetGameObject()); });
    finish();
    EXPECT_EQ(Hero().cardInfos.size(), cards + 1);
}

TEST_F(LateAnswers, OfAFightAndItsReward) {
    StartRun([](ServerRun& run) {
        MakeMighty(run);
        run.Data().roleInfo->strength = 0;
        for (const char* card : {"SpikeTrap", "Foresight", "PoisonArrow"})
            run.Changes().AddCard(card, 0, GameCauseChangeType::None);
    });
    WalkTo(MapItemType::LittleMonsters, "Jungle_2");
    WaitUntilIdle();
    for (int turn = 0; turn < 3; ++turn) {
        ASSERT_TRUE(RunUntil([] { return GetFightWindow()->CanEndTurn(); }));
        ActAndLeave([] { Tap(GetFightWindow()->GetGameObject("Btn_TurnEnd")); });
        WaitUntilIdle();
        EXPECT_TRUE(ScreenMatchesServer());
    }
}

TEST_F(LateAnswers, OfARewardsRows) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::LittleMonsters);
    WinFight();
    const auto claimFirst = [&] {
        const Ref<RewardItemWindow> reward = ListenUntil<RewardItemWindow>();
        Run(3.5f);
        Tap(ItemsOf<RewardItem>(reward).at(0)->GetGameObject("Image_BG"));
        return reward;
    };
    ShowManager::GetInsatnece().willFightEnd = false;  // as after a restart, so the bar opens the options
    ActAndLeave([&] { claimFirst(); });
    EXPECT_EQ(ItemsOf<RewardItem>(WaitFor<RewardItemWindow>()).size(), 1u);
    ActAndLeave([&] {
        claimFirst();
        PickFirstCard();
    });
    const Ref<RewardItemWindow> emptied = WaitFor<RewardItemWindow>();
    EXPECT_TRUE(ItemsOf<RewardItem>(emptied).empty());
    Run(3.5f);
    Tap(emptied->GetGameObject("Button_Exit"));
    ExpectBackOnMap();
}

// On a slow line the player has taken the next thing before the last one is confirmed.
TEST_F(LateAnswers, KeepNoOtherRewardFromBeingTaken) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::LittleMonsters);
    WinFight();
    const Ref<RewardItemWindow> reward = ListenUntil<RewardItemWindow>();
    Run(3.5f);
    HoldAnswers();
    for (const Ref<RewardItem>& row : ItemsOf<RewardItem>(reward))
        Tap(row->GetGameObject("Image_BG"));
    const Ptr<GameCardInfo> card = PickFirstCard();
    Tap(ItemsOf<RewardItem>(reward).back()->GetGameObject("Image_BG"));
    Run(1);
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>()) << "its cards are offered again";
    Tap(reward->GetGameObject("Button_GiveUpReward"));
    ReleaseAnswers();
    ExpectBackOnMap();
    EXPECT_EQ(Hero().cardInfos.back()->key, card->key);
}

TEST_F(LateAnswers, KeepNoOtherGoodsFromBeingBought) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 900; });
    WalkTo(MapItemType::Shop);
    const Ref<ShopWindow> shop = WaitFor<ShopWindow>();
    const size_t relics = Hero().relicInfos.size(), cards = Hero().cardInfos.size();
    const auto buyCard = [&](size_t place) {
        Tap(ItemsOf<CardUIItem>(shop).at(place)->GetGameObject("Btn_ShopBuy"));
    };
    HoldAnswers();
    for (int taps = 0; taps < 2; ++taps) {
        Tap(shop->GetGameObject("Relic0")->FindBelow("Btn_price"));
        buyCard(0);
        buyCard(1);
    }
    Tap(shop->GetGameObject("Button_Exit"));
    buyCard(2);
    ReleaseAnswers();
    ExpectBackOnMap();
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);
    EXPECT_EQ(Hero().cardInfos.size(), cards + 2);
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>()) << "something was bought twice, or too late";
}

TEST_F(LateAnswers, OfferNoCardsOverTheMainMenu) {
    StartRun();
    HoldAnswers();
    OnServer([](ServerRun& run) { run.Changes().OfferService(GameServiceType::RemoveCard, 3); });
    Save();
    ReleaseAnswers();
    EXPECT_TRUE(IsSameRun());
    EXPECT_TRUE(CardContainer::GetInstance()->allCardItems.empty());
    GoToMenuAndContinue();
    EXPECT_EQ(CardContainer::GetInstance()->allCardItems.size(), 3u);
}
