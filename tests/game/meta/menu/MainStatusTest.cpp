/*
 * Follows the main menu's queue of things to show: the opening story, the question for a name,
 * unlock notices and daily tasks, each coming up when the one before is closed. Tests set the
 * player's data first, because entering MainStatus decides what goes into the queue. They then
 * close windows or hand in records and check what comes next. Smaller tests cover the play-time
 * dialog, the map statistics and the queue alone.
 */
#include "game/meta/menu/MainStatus.h"

#include "framework/data/records/RecordManager.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/setup/StartAnimWindow.h"
#include "tests/game/flow/FlowFixture.h"

// Takes the place of the daily tasks in the queue.
class TaskNewsWindow : public DailyTaskWindow {
    // The parent's work on opening and closing is left out, so a bare template is enough for this
    // window.
    void OnOpen() override {}
    void OnClose() override {}
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override {
        // Calls the base window directly and so passes over the animation of DailyTaskWindow.
        return UIWindowBase::EnterAnim(animComplete, callBack, objs);
    }
};
BOOST_DESCRIBE_STRUCT(TaskNewsWindow, (DailyTaskWindow), ())

class MainStatusTest : public FlowFixture {
protected:
    // The smallest answer that starts a run. GameData brings its own mapRuntimeData, while
    // roleInfo has to be made here.
    static Ptr<NewGameStart2Client> MakeRun() {
        const auto start = MakePtr<NewGameStart2Client>();
        start->gameData = MakePtr<GameData>();
        start->gameData->roleInfo = MakePtr<GameRoleInfo>();
        start->gameData->mapRuntimeData->mapSettingFile = "MapSetting_0";
        start->gameData->mapRuntimeData->levelBossKey = "Jungle_1";
        return start;
    }
};

TEST_F(MainStatusTest, TellsTheOpeningStoryOnceAndToItsEnd) {
    // Belongs to the last step, where a game-over record arrives without a run.
    watch.Allow("A run has ended, but there is none.");
    // Together with the name still to be chosen, this puts the story at the head of the queue.
    GameTempData::GetInstance().isNewPlayer = true;
    Player::user->nickName = "Named by the server";
    ApplicationStatusManager::EnterStatus<MainStatus>(false);
    ASSERT_TRUE(IsOpen("StartAnimWindow"));

    // The server has started the first run; the story goes on.
    Receive(MakeRun());
    Run(2);
    EXPECT_EQ(Current(), "MainStatus");
    EXPECT_TRUE(IsOpen("StartAnimWindow"));
    EXPECT_TRUE(Player::GetGameData()) << "the records that follow need it";

    // The run was held back while the story played. Closing the story is what lets the client go
    // on to GameStatus.
    ApplicationStatusManager::GetCurrentAppStatus()->CloseUI<StartAnimWindow>();
    Run(2);
    EXPECT_EQ(Current(), "GameStatus");

    // Back with a name: what was left in the queue has become pointless.
    Player::user->nickName = "Wanderer";
    ApplicationStatusManager::EnterStatus<MainStatus>(false);
    Run(1);
    EXPECT_FALSE(IsOpen("StartAnimWindow"));
    EXPECT_EQ(ApplicationStatusManager::GetStatus<MainStatus>()->queueData.GetCount(), 0);

    // The end of a run that isn't there changes nothing.
    Player::SetGameData(nullptr);
    Receive(MakePtr<GameOverData2Client>());
    EXPECT_EQ(Current(), "MainStatus");
}

// The server's name does not count for a new player. The question waits until it is clear whether
// the first run comes, since a run would take the player away from the menu.
TEST_F(MainStatusTest, AsksANewPlayerForANameEvenIfTheServerHasGivenOne) {
    GameTempData::GetInstance().isNewPlayer = true;
    Player::user->nickName = "Named by the server";
    ApplicationStatusManager::EnterStatusLogic("MainStatus", false);
    ASSERT_TRUE(IsOpen("StartAnimWindow"));
    ApplicationStatusManager::GetCurrentAppStatus()->CloseUI<StartAnimWindow>();
    Run(2);
    EXPECT_FALSE(IsOpen("ModifyNicknameWindow")) << "the first run may still come";
    const auto refusal = MakePtr<NewGameStart2Client>();
    // A code other than zero refuses the start. No run will follow, so the name is asked for now.
    refusal->code = 1;
    Receive(refusal);
    Run(1);
    EXPECT_TRUE(IsOpen("ModifyNicknameWindow"));
}

TEST_F(MainStatusTest, TellsOfEachUnlockOnce) {
    Player::user->nickName = "Wanderer";
    // The first record keeps its default chapter and gives no notice of its own. Only the second,
    // with chapter 1, does.
    const auto fromTheStart = MakePtr<GameUnlockData>(), chapter = MakePtr<GameUnlockData>();
    chapter->chapter = 1;
    // Saved before the status is entered, which is when the unlocks are looked up.
    RecordManager::SaveRecord("GameUnlockData", "0", std::vector{fromTheStart, chapter});

    ApplicationStatusManager::EnterStatusLogic("MainStatus", false);
    // The windows have the same class, so each is closed in turn to reach the next: one notice for
    // the chapter, one for the shop.
    for (const char* notice : {"the chapter", "the shop's new goods"}) {
        ASSERT_TRUE(IsOpen("UnlockHintWindowWindow")) << notice;
        ApplicationStatusManager::GetCurrentAppStatus()->CloseUI<UnlockHintWindowWindow>();
        Run(0.5f);
    }
    EXPECT_FALSE(IsOpen("UnlockHintWindowWindow"));
    // Entering again must find nothing left to tell, so what has been shown is remembered.
    ApplicationStatusManager::EnterStatusLogic("MainStatus", false);
    EXPECT_FALSE(IsOpen("UnlockHintWindowWindow"));
}

// The queue must go on when the window it showed closes, even if that object is of a derived
// class.
TEST_F(MainStatusTest, GoesOnWhenAnyWindowThatItShowedCloses) {
    Player::user->nickName = "Wanderer";
    GameTempData::GetInstance().isNewLogin = true;
    // The template takes the name of the parent class. Opening DailyTaskWindow by name therefore
    // gives a TaskNewsWindow, which the cast below confirms.
    AddTemplate<TaskNewsWindow>(
        1, [](const Ref<GameObject>& object) { object->SetName(ClassName<DailyTaskWindow>()); });
    ApplicationStatusManager::EnterStatusLogic("MainStatus", false);
    const Ref<UIWindowBase> news = UIManager::GetUI("DailyTaskWindow");
    ASSERT_TRUE(dynamic_cast<TaskNewsWindow*>(news.Get()));

    // Put into the queue while the first window is still open, so only its close can bring this
    // one up.
    ApplicationStatusManager::GetStatus<MainStatus>()->queueData.Add("MysteryShopInform");
    news->Close(false);
    EXPECT_TRUE(IsOpen("UnlockHintWindowWindow"));
}

TEST_F(MainStatusTest, AsksOnceWhoeverMayNotPlayOn) {
    // The status is created but not entered: it listens to the event from then on.
    ApplicationStatusManager::CreateStatus<MainStatus>();
    const auto limit = MakePtr<RealNameLimitEvent>();
    GlobalEvent::DispatchTypeEvent(limit);
    EXPECT_FALSE(IsOpen("NetErrorCodeWindow")) << "may still play";
    limit->realNameData.canPlay = false;
    GlobalEvent::DispatchTypeEvent(limit);
    EXPECT_FALSE(IsOpen("NetErrorCodeWindow")) << "is not limited";
    // Both conditions are needed now: canPlay is false and a limit is named. Each of the earlier
    // events lacked at least one of them.
    limit->realNameLimitType = RealNameLimitType::NoRealNameMaxTimeLimit;
    // Two events in a row give one dialog, closed by one click. The second round shows that a
    // later event asks again.
    for (int time = 0; time < 2; ++time) {
        GlobalEvent::DispatchTypeEvent(limit);
        GlobalEvent::DispatchTypeEvent(limit);
        ASSERT_TRUE(IsOpen("NetErrorCodeWindow"));
        UIManager::GetUI("NetErrorCodeWindow")->GetButton("Button_0")->onClick();
        Run(1);
        EXPECT_FALSE(IsOpen("NetErrorCodeWindow")) << "one dialog for both";
    }
}

// Three ways lead through this map: 0-2-4, 1-2-4 and 1-3-4. Each passes one shop and one event and
// none a camp, so 商店 and 故事 read 100 and 营地 reads 0. The result is read from the log.
TEST_F(FlowFixture, CountsTheRoomsOnTheWaysThroughAMap) {
    const auto room = [](int id, MapItemType type, const std::vector<int>& next) {
        return MakePtr<MapNode>(MapNode{id, type, {}, next});
    };
    MapWalkStatistics().Walk({{room(0, MapItemType::Shop, {2}), room(1, MapItemType::Shop, {2, 3})},
                              {room(2, MapItemType::Event, {4}), room(3, MapItemType::Event, {4})},
                              {room(4, MapItemType::Boss, {})}});
    EXPECT_THAT(log, testing::HasSubstr("小怪:100\n小boss:0\n商店：100\n故事：100\n营地：0"));
}

// An item that is already waiting is not added twice, so four calls leave two entries. The third
// Next finds the queue empty and does not call back.
TEST(EventQueueDataTest, HandsOutEachThingOnceInOrder) {
    std::vector<std::string> shown;
    EventQueueData queue;
    queue.nextCallBack = [&](const EventQueueData::QueueData& item) {
        shown.push_back(std::get<std::string>(item));
    };
    for (const char* item : {"story", "name", "story", "name"})
        queue.Add(item);
    EXPECT_EQ(queue.GetCount(), 2);
    for (int i = 0; i < 3; ++i)
        queue.Next();
    EXPECT_THAT(shown, testing::ElementsAre("story", "name"));
}
