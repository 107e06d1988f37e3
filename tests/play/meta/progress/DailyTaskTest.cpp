/*
 * Plays the daily tasks from the counted deed to the claimed reward, with the light on the main
 * menu that tells of a finished task. Progress is counted on the server and reaches the client as
 * a message, so the tests wait for it before they open the window or tap. Slow answers, cut
 * connections and early closing check that claims are sent once and that no stale row or light
 * remains. The claim of one growth task brings the next, an order on which several tests build.
 */
#include "game/meta/progress/DailyTaskItem.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "localserver/account/DailyTasks.h"
#include "tests/play/meta/progress/ProgressFixture.h"

class DailyTask : public ProgressFixture {
protected:
    // One counted run finishes this task, and its claim brings OpenPackage_Growth_2.
    static constexpr const char* c_growth = "PlayRun_Growth_1";

    void Open() {
        Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_DailyTask"));
        window = WaitFor<DailyTaskWindow>();
    }
    // Only the part's own switch is asked, not whether its parents are visible.
    int CountRowsWith(const std::string& part) const {
        return int(
            std::ranges::count_if(window->GetRows(), [&](const auto& row) { return IsShown(row, part); }));
    }

    Ref<DailyTaskWindow> window;
};

TEST_F(DailyTask, AFinishedTaskComesFirstAndItsClaimBringsTheNextOne) {
    SignIn();
    const int coins = Player::GetUserData()->coin;
    Count(Deed::PlayRun, 1);
    Count(Deed::KillMonster, 7);
    // The count happens on the server; the client has to hear of it before the window builds its
    // rows.
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->IsHaveFinishTask(); }));
    Open();
    const Ref<DailyTaskItem> row = window->GetRows().front();
    ASSERT_EQ(row->data->m_key, c_growth);
    EXPECT_THAT(TextOf(row, "Text_Name"), testing::EndsWith(" 1"));
    EXPECT_EQ(TextOf(row, "Text_Progress"), "1/1");
    EXPECT_EQ(CountRowsWith("Button_Get"), 1);
    EXPECT_EQ(CountRowsWith("Image_NewTask"), 1);
    EXPECT_FALSE(IsShown(row, "Button_Reset"));
    SavePicture("tasks.png");

    // The server disagrees at first.
    ChangeAccount([](Account& account) { account.data->GetDailyTaskInfo(c_growth)->currentCount = 0; });
    Tap(row->GetGameObject("Button_Get"));
    AnswerDialog(0);
    // The refusal must leave the very same row in place, not a rebuilt one, because it is tapped
    // again below.
    ASSERT_EQ(window->FindRow(c_growth), row);
    EXPECT_EQ(CountLines("UseDailyTaskGetAward"), 0);

    ChangeAccount([](Account& account) { account.data->GetDailyTaskInfo(c_growth)->currentCount = 1; });
    Tap(row->GetGameObject("Button_Get"));
    // The finished row stood in front, but its successor is added at the end.
    ASSERT_TRUE(RunUntil([&] { return window->GetRows().back()->data->m_key == "OpenPackage_Growth_2"; }));
    EXPECT_FALSE(window->FindRow(c_growth));
    EXPECT_EQ(Player::GetUserData()->coin, coins + 50);
    EXPECT_GT(CountLines("UseDailyTaskGetAward"), 0);
    EXPECT_FALSE(IsShown(UIManager::GetUI<MainMenuWindow>(), "DailyTask_Light"));
}

TEST_F(DailyTask, AClaimIsSentOnceAndItsLostAnswerLeavesNoRow) {
    SignIn();
    Count(Deed::PlayRun, 1);
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->IsHaveFinishTask(); }));
    Open();
    // The delay is far longer than the test, so the answer to the claim never arrives.
    server->Script([](ServerScript& script) { script.delay = 3'600'000; });
    for (int taps = 0; taps < 2; ++taps)
        Tap(window->FindRow(c_growth)->GetGameObject("Button_Get"));
    // The delay holds back only the answer. The server has already carried out the claim and
    // removed the task, which is the state that the client must find out about after the cut.
    ASSERT_TRUE(RunUntil([&] {
        return server->With([](World& world) { return !GetAccount(world).data->GetDailyTaskInfo(c_growth); });
    }));
    EXPECT_EQ(CountLines("MT:GetDaliyTaskAward2Service"), 1);

    AllowReportsOfACut();
    server->DropConnections();
    // Without this, the answers after the reconnection would be held back as well.
    server->Script([](ServerScript& script) { script.delay = 0; });
    EXPECT_TRUE(RunUntil([&] { return bool(window->FindRow("OpenPackage_Growth_2")); }));
    EXPECT_FALSE(window->FindRow(c_growth));
    EXPECT_FALSE(IsShown(UIManager::GetUI<MainMenuWindow>(), "DailyTask_Light"));
}

TEST_F(DailyTask, ItsLightGoesOutWhenTheClaimIsAnsweredAfterTheWindowHasClosed) {
    SignIn();
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    // The order of the passes matters: claiming the PlayRun task in the first brings the
    // OpenPackage task that the second one finishes.
    for (const bool isCut : {false, true}) {
        SCOPED_TRACE(isCut ? "connection cut" : "slow answer");
        Count(isCut ? Deed::OpenPackage : Deed::PlayRun, 1);
        ASSERT_TRUE(RunUntil([&] { return IsShown(menu, "DailyTask_Light"); }));
        Open();
        server->Script([&](ServerScript& script) { script.delay = isCut ? 3'600'000 : 1000; });
        const Ref<DailyTaskItem> row = window->GetRows().front();
        // The key is copied before the tap, because the row's data may change once the claim is
        // answered.
        const std::string claimed = row->data->m_key;
        Tap(row->GetGameObject("Button_Get"));
        // The window closes while the answer is still pending, so the light can't depend on the
        // window to be put out.
        CloseDailyTasks();
        ASSERT_TRUE(RunUntil([&] {
            return server->With(
                [&](World& world) { return !GetAccount(world).data->GetDailyTaskInfo(claimed); });
        }));
        if (isCut) {
            AllowReportsOfACut();
            server->DropConnections();
        }
        server->Script([](ServerScript& script) { script.delay = 0; });
        EXPECT_TRUE(RunUntil([&] { return !IsShown(menu, "DailyTask_Light"); }));
    }
}

TEST_F(DailyTask, ItsLightFollowsTheTasksAfterAQuickReturnFromTheRunSetup) {
    SignIn();
    Run(2);  // the door falls shut
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("door_Start"));
    ASSERT_TRUE(RunUntil([] { return bool(UIManager::GetUI<SelectDifficultyWindow>()); }));
    // The method is called directly instead of tapping its button, so that the return falls into
    // the fading of the old menu.
    UIManager::GetUI<SelectDifficultyWindow>()->BtnReturn();  // while the old menu still fades out
    Run(3);
    // The menu is fetched only now, so that the light is looked for on the one that is there after
    // the return.
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Count(Deed::PlayRun, 1);
    EXPECT_TRUE(RunUntil([&] { return IsShown(menu, "DailyTask_Light"); }));
}

TEST_F(DailyTask, OpenedWhileTheDoorOpensTheyGiveWayToTheRunSetup) {
    SignIn();
    Run(2);  // the door falls shut
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Tap(menu->GetGameObject("door_Start"));
    // The door is already opening, so the task window appears for a moment before the run setup
    // takes over.
    Tap(menu->GetGameObject("Button_DailyTask"));
    EXPECT_TRUE(UIManager::GetUI<DailyTaskWindow>());
    WaitFor<SelectDifficultyWindow>()->BtnReturn();
    Run(3);
    Open();
    // After the interrupted opening, the window must open again with nothing lying over its
    // buttons.
    EXPECT_TRUE(CanTap(window->GetGameObject("Button_Close")));
}

TEST_F(DailyTask, OneReplacementADayAndANewDayKeepsTheGrowthTask) {
    SignInToPopUps();
    window = WaitFor<DailyTaskWindow>();
    // The window has opened by itself after signing in. Three of its tasks can be replaced, but
    // only one of them each day.
    ASSERT_EQ(CountRowsWith("Button_Reset"), 3);
    const Ref<DailyTaskItem> row = window->GetRows().front();
    const std::string replaced = row->data->m_key;
    Tap(row->GetGameObject("Button_Reset"));
    // One replacement takes the button from all rows, not only from the replaced one.
    ASSERT_TRUE(RunUntil([&] { return CountRowsWith("Button_Reset") == 0; }));
    // The row object stays and only its task changes, so the old reference can still be read.
    EXPECT_NE(row->data->m_key, replaced);
    EXPECT_TRUE(IsShown(row, "Image_NewTask"));

    CloseDailyTasks();
    Open();
    // The mark for new tasks lasts until the window has been closed once.
    EXPECT_EQ(CountRowsWith("Image_NewTask"), 0);
    server->Script([](ServerScript& script) { script.nextDay = true; });
    ASSERT_TRUE(RunUntil([&] { return CountRowsWith("Button_Reset") == 3; }));
    EXPECT_EQ(CountRowsWith("Image_NewTask"), 3);
    // Three tasks are new and can be replaced; the fourth row is the growth task, which outlives
    // the change of day and stands in front.
    EXPECT_EQ(window->GetRows().size(), 4u);
    EXPECT_EQ(window->GetRows().front()->data->m_key, c_growth);

    // The window is open all the while and has to add the fifth row by itself.
    ChangeAccount([](Account& account) { DailyTasks::Add(account, "WinHard_Growth_5"); });
    ASSERT_TRUE(RunUntil([&] { return window->GetRows().size() == 5; }));
    EXPECT_THAT(TextOf(window->GetRows().back(), "Text_Content"),
                testing::HasSubstr(Localize("Game/Data/DefficultyTitle/1")));
    Run(1);
    SavePicture("tasks_new_day.png");

    CloseDailyTasks();
    // This changes only the client's own data. With a count of 1000 the tasks are finished, and a
    // finished task must not offer its replacement.
    for (const Ptr<DailyTaskInfo>& task : Player::GetUserData()->daiyTaskInfos)
        task->currentCount = 1000;
    Open();
    EXPECT_EQ(CountRowsWith("Button_Reset"), 0) << "it would throw a reward away";
}
