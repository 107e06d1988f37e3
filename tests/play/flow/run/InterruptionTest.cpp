#include "game/dialogs/GeneralDialogWindow.h"
#include "game/fight/hud/FightWindow.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/RunRequests.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/NoticeRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "game/run/event/ConditionButtonItem.h"
#include "game/run/event/MiniGameDialogWindow.h"
#include "game/run/map/MapWindow.h"
#include "game/run/minigames/TheLuckyRollerWindow.h"
#include "game/run/shop/ShopWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "tests/play/flow/run/WholeRunFixture.h"

// A relogin and a "continue" from the main menu rebuild each kind of room, and it can be played on.
class Interruptions : public WholeRunFixture {
protected:
    // Returns the window as it is after both.
    template <class Window>
    Ref<Window> Interrupt() {
        WaitFor<Window>();
        const std::string status = ApplicationStatusManager::GetCurrentAppStatusName();
        Relogin();
        ExpectOnce<Window>(status, "after a relogin");
        GoToMenuAndContinue();
        ExpectOnce<Window>(status, "after continuing");
        return WaitFor<Window>();
    }
    template <class Window>
    void ExpectOnce(const std::string& status, const char* when) {
        SCOPED_TRACE(when);
        EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), status);
        EXPECT_EQ(UIManager::GetUIManagerGo()->GetComponentsBelow<Window>().size(), 1u);
        EXPECT_TRUE(IsInSync());
    }

    // The server carries out what the step asks for, but the line breaks before its answer leaves. `isDone`
    // gets null when there is no run any more.
    void LoseAnswerTo(const std::function<void()>& step, const std::function<bool(GameData*)>& isDone) {
        server->Script([](ServerScript& script) { script.delay = 60'000; });
        step();
        ASSERT_TRUE(RunUntil([&] {
            return server->With([&](World& world) {
                const Ptr<ServerRun> run = GetAccount(world).run;
                return isDone(run ? &run->Data() : nullptr);
            });
        }));
        server->Script([](ServerScript& script) { script.delay = 0; });
        Relogin();
    }

    static void Choose(size_t option) {
        Tap(ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>()).at(option)->GetGameObject());
    }
    static std::string PageText() { return TextOf(WaitFor<MiniGameDialogWindow>(), "Text_ShowContents"); }
};

TEST_F(Interruptions, OnTheMapAndInAShop) {
    StartRun();
    Interrupt<MapWindow>();
    WalkTo(MapItemType::Shop);
    const Ref<ShopWindow> shop = Interrupt<ShopWindow>();
    LoseAnswerTo([&] { Tap(shop->GetGameObject("Button_Exit")); },
                 [](GameData* run) { return !run->shopInfo; });
    ExpectBackOnMap();
}

TEST_F(Interruptions, AtABonfire) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->currentHp = 10; });
    WalkTo(MapItemType::Bonfire);
    const Ref<BonfireWindow> bonfire = Interrupt<BonfireWindow>();
    Tap(ItemsOf<BonfireItem>(bonfire).at(0)->GetGameObject("Button"));
    ASSERT_TRUE(RunUntil([&] { return Shows(bonfire, "Button_Exit"); }));
    Tap(bonfire->GetGameObject("Button_Exit"));
    ExpectBackOnMap();
    EXPECT_GT(Hero().currentHp, 10);
}

TEST_F(Interruptions, AtAChest) {
    StartRun();
    WalkTo(MapItemType::TreasureChest);
    Interrupt<TreasureChestWindow>();
    TakeFirstRelic();
    ExpectBackOnMap();
    EXPECT_EQ(Hero().relicInfos.size(), 2u);
}

TEST_F(Interruptions, InAStoryAndItsMiniGame) {
    StartRun();
    WalkTo(MapItemType::Event, "Event_Gambler");
    const std::string firstPage = PageText();
    Interrupt<MiniGameDialogWindow>();
    EXPECT_EQ(PageText(), firstPage);
    Choose(0);
    const Ref<TheLuckyRollerWindow> wheel = Interrupt<TheLuckyRollerWindow>();
    Tap(wheel->GetGameObject("Button_Start"));
    ASSERT_TRUE(RunUntil(
        [&] { return Shows(wheel, "Button_Leave") && CanTap(wheel->GetGameObject("Button_Leave")); }));
    Tap(wheel->GetGameObject("Button_Leave"));
    EXPECT_NE(PageText(), firstPage);
    Choose(0);
    ExpectBackOnMap();
}

TEST_F(Interruptions, InAFightAndAtItsReward) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::LittleMonsters);
    Interrupt<FightWindow>();
    WinFight();
    OnServer([](ServerRun& run) {
        FightCharacterBase& enemy = *run.Data().fightData->characters.back();
        enemy.currentHp = 1;
        enemy.escape = true;
    });
    Interrupt<RewardItemWindow>();
    EXPECT_FALSE(RunRequests::HoldsBack(ClientFightStart2Server())) << "there is no fight left to start";
    OnServer([](ServerRun& run) { run.RecordAdvert("FightFinishSelectCard"); });  // sends the reward again
    SkipReward();
    ExpectBackOnMap();
}

TEST_F(Interruptions, InTheFightOfAStory) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::Event, "Event_Caravan");
    Choose(0);
    Interrupt<FightWindow>();
    WinFight();
    Interrupt<RewardItemWindow>();
    SkipReward();
    EXPECT_EQ(PageText(), Localize("Game/Event/Caravan_1"));
    Choose(0);
    ExpectBackOnMap();
}

TEST_F(Interruptions, ALostAnswerLeavesNoOldPageOrPresentOpen) {
    SignIn();
    SendRecord(NewGameStart2Server());
    WaitFor<StartPresentWindow>();
    const int present = ClientRun().startPresentData->startPresentRandomIndex.at(0);
    LoseAnswerTo([&] { SendRecord(StartPresentSelectItem2Server{present}); },
                 [](GameData* run) { return !run->startPresentData; });
    EXPECT_FALSE(UIManager::GetUI<StartPresentWindow>());

    StartRun();
    WalkTo(MapItemType::Event, "Event_Caravan");
    LoseAnswerTo([] { Choose(1); },
                 [](GameData* run) { return run->eventData->eventRuntimeData->currentPageIndex == 2; });
    EXPECT_EQ(PageText(), Localize("Game/Event/Caravan_2"));
    Choose(0);
    ExpectBackOnMap();
}

TEST_F(Interruptions, TheFirstTalkWaitsForThePresentAndComesOnce) {
    SignIn();
    SendRecord(NewGameStart2Server());
    const Ref<StartPresentWindow> presents = WaitFor<StartPresentWindow>();
    Run(7);  // longer than the scrolling and the banner
    ASSERT_FALSE(UIManager::GetUI<StoryTalkWindow>());
    Tap(presents->GetItems().at(0)->GetGameObject());
    ASSERT_TRUE(RunUntil([] { return !ClientRun().startPresentData; }));
    GoToMenuAndContinue();
    WaitFor<StoryTalkWindow>()->Close();
    Relogin();
    Run(7);
    EXPECT_FALSE(UIManager::GetUI<StoryTalkWindow>());
}

TEST_F(Interruptions, ARunThatCannotGoOnLeavesAUsableMenu) {
    errors.Allow("The run can't go on");
    StartRun();
    WalkTo(MapItemType::Event, "Event_Caravan");
    ClientRun().eventData->eventRuntimeData = nullptr;
    Save();
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Run(2);
    Tap(menu->GetGameObject("door_Start"));
    const Ref<NetErrorCodeWindow> dialog = WaitFor<NetErrorCodeWindow>();
    SavePicture("cannot_go_on.png");
    Tap(dialog->GetGameObject("Button_0"));
    Run(3);
    SavePicture("cannot_go_on_menu.png");
    EXPECT_TRUE(Shows(GamePlayerStateWindow::Instance, "Top_MainUI"));
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("door_GiveUp"));
    WaitFor<NetErrorCodeWindow>();
}

TEST_F(Interruptions, ALostAnswerToGivingUpLeavesNoRunInTheMenu) {
    StartRun();
    Save();
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Run(2);
    Tap(menu->GetGameObject("door_GiveUp"));
    const Ref<NetErrorCodeWindow> question = WaitFor<NetErrorCodeWindow>();
    LoseAnswerTo([&] { Tap(question->GetGameObject("Button_0")); }, [](GameData* run) { return !run; });
    Run(2);
    SavePicture("given_up.png");
    EXPECT_EQ(TextOf(WaitFor<MainMenuWindow>(), "Text_Start"), Localize("UI/MainMenuWindow/NewGame"));
    EXPECT_FALSE(CanTap(menu->GetGameObject("door_GiveUp")));
}

TEST_F(Interruptions, AnAnnouncementDuringTheWayIntoTheRunWaitsForTheNextMenu) {
    StartRun();
    Save();
    ApplicationStatusManager::EnterStatus<GameStatus>();
    AnnouncementContent2Client news;
    news.id = news.titleName = news.content = "news";
    server->Push(news);
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_FALSE(UIManager::GetUI<GeneralDialogWindow>());
    Save();
    WaitFor<GeneralDialogWindow>();
}

TEST_F(Interruptions, ALogoutWhileTheDoorOpensStaysOne) {
    StartRun();
    Save();
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Run(2);
    Tap(menu->GetGameObject("door_Start"));
    Run(0.9f);  // it opens within 1.2 seconds, and the next screen needs half a second
    server->Push(UserLogout2Client());
    ASSERT_TRUE(Reaches("LoginStatus"));
    Run(2);
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), "LoginStatus");
}

// The chest is interrupted too: its node is still the boss's.
TEST_F(Interruptions, TheBossLeavesAChestAndThenComesTheNextLevel) {
    StartRun([](ServerRun& run) {
        MakeMighty(run);
        run.Data().roleInfo->currentHp = 300;
    });
    const int firstMap = ClientRun().mapRuntimeData->randomSeed;
    WalkTo(MapItemType::Boss);
    WinFight();
    SkipReward();
    Interrupt<TreasureChestWindow>();
    TakeFirstRelic();
    ExpectBackOnMap();
    EXPECT_EQ(ClientRun().level, 1);
    EXPECT_NE(ClientRun().mapRuntimeData->randomSeed, firstMap);
    EXPECT_EQ(Hero().currentHp, Hero().maxHp);

    ListenUntil<StoryTalkWindow>();
    WalkTo(MapItemType::LittleMonsters);
    EXPECT_TRUE(Reaches("FightStatus")) << "the boss's chest is no longer pending";
}
