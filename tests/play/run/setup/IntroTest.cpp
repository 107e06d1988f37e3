/*
 * Follows the way into the first run: the told intro, its skipping, and the picture book that
 * leads to the setup. The intro starts from the setup while the server prepares the run, so
 * skipping has two outcomes, depending on whether the run's data has arrived. The tests steer this
 * with the server's delay.
 */
#include "framework/ui/camera/CameraFade.h"
#include "framework/ui/text/TypewriteEffect.h"
#include "game/run/setup/StartAnimWindow.h"
#include "game/run/story/BookWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "tests/play/run/setup/SetupFixture.h"

class IntroTest : public SetupFixture {
protected:
    void StartIntro() {
        OpenChapter(-1);
        Press("Btn_Start");
        intro = WaitFor<StartAnimWindow>();
    }
    // Reads the window that StartIntro stored, so it may only be called after it.
    bool IsTyping() { return intro->GetPart<TypewriteEffect>("TalkText")->IsActive(); }

    Ref<StartAnimWindow> intro;
};

TEST_F(IntroTest, IsToldLineByLineAndLeadsIntoItsRun) {
    OpenSetup();
    StartIntro();
    Tap(intro->GetGameObject("PageTexture"));  // during the fade: nothing
    for (const char* line : {"1_0", "2_0", "3_0", "4_0", "4_1"}) {
        ASSERT_TRUE(RunUntil([&] { return IsTyping(); }, 0));
        EXPECT_FALSE(intro->GetGameObject("Next")->IsActive());
        // Two taps for each line: the first completes the text at once, the second goes on. The
        // checks between them rely on the text being whole.
        Tap(intro->GetGameObject("PageTexture"));
        EXPECT_EQ(intro->GetText("TalkText")->GetText(), Localize(Concat("UI/StartAnim/", line)));
        EXPECT_TRUE(intro->GetGameObject("Next")->IsActive());
        // The picture of the line before must be gone, or they would pile up.
        EXPECT_EQ(intro->GetGameObject("Anim")->GetChildCount(), 1);
        SavePicture(Concat("intro_", line, ".png"));
        Tap(intro->GetGameObject("PageTexture"));
    }
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_EQ(ClientRun().chapter, -1);
    EXPECT_EQ(ClientRun().levelDifficuly, GameDifficulty::Normal);
    EXPECT_FALSE(UIManager::GetUI<SelectDifficultyWindow>());
}

TEST_F(IntroTest, SkippingLeadsBackToTheSetupOnlyWhenNoRunHasStarted) {
    OpenSetup();
    // Holds the run back for the whole test, so the skip finds nothing to enter.
    server->Script([](ServerScript& script) { script.delay = 3'600'000; });
    StartIntro();
    Tap(intro->GetGameObject("Skip"));  // in the middle of a fade
    // It has to be the same window as before, with its choices, and not a new one.
    EXPECT_EQ(WaitFor<SelectDifficultyWindow>(), setup);
    Run(2);
    EXPECT_FALSE(IsTyping()) << "the fade has ended with the window";
}

TEST_F(IntroTest, SkippingEntersTheRunThatWaits) {
    OpenSetup();
    StartIntro();
    // The opposite case: the skip comes only after the run's data is there.
    ASSERT_TRUE(RunUntil([] { return bool(Player::GetGameData()); }));
    Tap(intro->GetGameObject("Skip"));
    ASSERT_TRUE(RunUntil([&] { return intro->windowStatus == UIWindowBase::WindowStatus::Close; }));
    EXPECT_EQ(CameraFade::GetInstance().GetAlpha(), 1) << "the menu must not flash between two black screens";
    EXPECT_FALSE(UIManager::GetUI<SelectDifficultyWindow>());
    ASSERT_TRUE(Reaches("GameStatus"));
    Tap(WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject());
    WaitFor<StoryTalkWindow>();
    SavePicture("intro_map.png");
}

TEST_F(IntroTest, TheBookTurnsItsPagesAndLeadsToTheSetup) {
    SignIn();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<BookWindow>();
    const Ref<BookWindow> window = WaitFor<BookWindow>();
    Run(3);
    Drag({1500, 500}, {400, 500});
    // Looked at right after the drag, while the page is still turning.
    EXPECT_TRUE(window->book->GetPage());
    Run(1);
    SavePicture("book.png");
    Tap(window->GetGameObject("Btn_Close"));
    WaitFor<SelectDifficultyWindow>();
    EXPECT_FALSE(window->book->GetBook());
}
