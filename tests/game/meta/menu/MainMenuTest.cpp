/*
 * Works the main menu through its buttons and events: the start door, giving up an old run, the
 * light for finished tasks, and windows that open behind a fade. SetUp opens the menu and waits
 * until its entrance is over, so that clicks and positions are tested at rest. The last two tests
 * use small windows of their own to follow ScreenOpener.
 */
#include "framework/data/tables/DataGenerateManager.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/flow/ScreenOpener.h"
#include "game/model/records/RunRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "tests/game/meta/menu/MenuFixture.h"

class MainMenuTest : public MenuFixture {
protected:
    void SetUp() override {
        MenuFixture::SetUp();
        menu = status->OpenUI<MainMenuWindow>();
        Run(2.5f);       // the door falls shut, unless this is the first opening of the process
        errors.clear();  // a machine without sound says so once
    }
    std::string GetLabel(const std::string& text) { return menu->GetText(text)->GetText(); }
    bool IsShown(const std::string& part) { return menu->GetGameObject(part)->IsActive(); }
    static std::string Text(const std::string& key) {
        return LanguageManager::GetContentByKey("UI/MainMenuWindow/" + key);
    }

    // Fetched again by a test after the menu has been closed and reopened.
    Ref<MainMenuWindow> menu;
};

TEST_F(MainMenuTest, TheDoorSaysWhatItDoes) {
    EXPECT_EQ(GetLabel("Text_Start"), Text("NewGame"));
    EXPECT_FALSE(IsShown("door_GiveUp"));

    StartRun();
    // The run began after the menu had opened, so the menu is told to look again.
    menu->UpdateNormalButton(false);
    EXPECT_EQ(GetLabel("Text_Start"), Text("ContinueGame"));
    EXPECT_TRUE(IsShown("door_GiveUp"));

    // At the end of a run, even while its data is still there.
    GlobalEvent::DispatchTypeEvent(MakePtr<GameOverData2Client>());
    EXPECT_EQ(GetLabel("Text_Start"), Text("NewGame"));
    EXPECT_FALSE(IsShown("door_GiveUp"));
    EXPECT_THAT(errors, testing::IsEmpty());
}

// Leaving the menu takes time, in which further taps must do nothing. Coming back must undo what
// the leaving animation has changed.
TEST_F(MainMenuTest, GoesThroughTheDoorOnceAndComesBack) {
    GamePlayerStateWindow::OpenWindow();
    Click(menu, "door_Start");
    // The second tap on the door and the one on the store fall into the animation. One window in
    // the list at the end shows that only the first tap counted.
    Click(menu, "door_Start");
    Click(menu, "Button_Store");
    EXPECT_FALSE(GamePlayerStateWindow::Instance->GetGameObject("Top_GameUI")->IsActive());
    // The change has two stages: after 0.6 seconds the shield is gone but the menu has not been
    // replaced, and after 2.1 seconds the next window is open.
    Run(0.6f);
    EXPECT_FALSE(IsShown("Shield"));
    EXPECT_FALSE(status->IsUIOpen<SelectDifficultyWindow>());
    Run(1.5f);
    EXPECT_TRUE(status->IsUIOpen<SelectDifficultyWindow>());
    EXPECT_FALSE(status->IsUIOpen<MainMenuWindow>());
    EXPECT_EQ(status->GetUIListCount(), 1);
    EXPECT_THAT(errors, testing::IsEmpty());

    status->GetUI<SelectDifficultyWindow>()->BtnReturn();
    menu = status->GetUI<MainMenuWindow>();
    Run(2);
    EXPECT_TRUE(IsShown("Shield"));
    // Scale, sword position and sword alpha are at their resting values again. A value left over
    // from the leaving animation would fail here.
    EXPECT_NEAR(menu->GetGameObject()->GetLocalScale().x, 1, 1e-4f);
    EXPECT_NEAR(menu->GetRectTransform("Sword0")->GetAnchoredPosition().x, -13.9f, 1e-3f);
    EXPECT_NEAR(menu->GetImage("Sword1")->GetColor().a, 1, 1e-3f);
    EXPECT_EQ(UIModelShowTool::GetModelShowList().size(), 5u) << "four of the menu, one of the bar";
}

TEST_F(MainMenuTest, ANewRunAsksWhetherToGiveUpTheOldOne) {
    // The template hides these two buttons, so their handlers are called directly.
    menu->GetButton("Button_ContinueStoryGame")->onClick();  // without a run: nothing
    EXPECT_THAT(errors, testing::IsEmpty());

    StartRun();
    // With a run in progress the button opens a question first. Only the dialog's second button
    // goes on to the difficulty window.
    menu->GetButton("Button_NewStoryGame")->onClick();
    const Ref<GeneralDialogWindow> dialog = status->GetUI<GeneralDialogWindow>();
    ASSERT_TRUE(dialog);
    EXPECT_FALSE(status->IsUIOpen<SelectDifficultyWindow>());
    dialog->OnButton_1();
    EXPECT_TRUE(status->IsUIOpen<SelectDifficultyWindow>());
    EXPECT_FALSE(status->IsUIOpen<MainMenuWindow>());
}

TEST_F(MainMenuTest, ALightTellsOfFinishedTasks) {
    EXPECT_FALSE(IsShown("DailyTask_Light"));
    const auto rows = DataGenerateManager<DailyTaskDataGenerate>::GetAllDataList();
    const auto task = MakePtr<DailyTaskInfo>(rows.at(0)->m_key);
    Player::GetUserData()->daiyTaskInfos = {task};
    // With one step missing the light stays off, and with the count at m_MaxCount it goes on. The
    // event is needed because the menu does not watch the task itself.
    for (int missing : {1, 0}) {
        task->currentCount = rows[0]->m_MaxCount - missing;
        GlobalEvent::DispatchEvent(MainMenuWindow::Sign_RedPointUpdate);
        EXPECT_EQ(IsShown("DailyTask_Light"), missing == 0);
    }
}

// --- Windows behind a fade

struct LateWindow : UIWindowBase {
    // Static, so it can be read before the window exists. It is true from the tap until the window
    // has opened or failed, which is how a second tap is recognised.
    inline static bool isOpen = false;
};
BOOST_DESCRIBE_STRUCT(LateWindow, (UIWindowBase), ())
struct MissingWindow : UIWindowBase {
    // This window gets no template, so opening it fails.
    inline static bool isOpen = false;
};
BOOST_DESCRIBE_STRUCT(MissingWindow, (UIWindowBase), ())

TEST_F(MainMenuTest, ASecondTapDuringTheFadeOpensNothingMore) {
    AddTemplate<LateWindow>(2);
    // The count stays the same during the fade, even after the second tap at 0.1 seconds. At 0.7
    // seconds it has grown by one, not by two.
    const int before = status->GetUIListCount();
    ScreenOpener::Open<LateWindow>();
    Run(0.1f);
    ScreenOpener::Open<LateWindow>();
    EXPECT_EQ(status->GetUIListCount(), before);
    Run(0.6f);
    EXPECT_EQ(status->GetUIListCount(), before + 1);
}

TEST_F(MainMenuTest, AWindowThatFailsToOpenLeavesItsButtonAlive) {
    watch.Allow("MissingWindow");
    ScreenOpener::Open<MissingWindow>();
    EXPECT_TRUE(MissingWindow::isOpen);
    Run(0.6f);
    // If the flag stayed true after the failure, later taps would be taken for repeated ones and
    // the button would do nothing.
    EXPECT_FALSE(MissingWindow::isOpen);
}
