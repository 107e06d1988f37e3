/*
 * Checks both ways out of a run from the options: saving returns to the menu and keeps the run on
 * the server, giving up removes it there. The test declines giving up once, saves, continues the
 * same run and then really gives it up.
 */
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "tests/play/support/RunFixture.h"

class RunOptions : public RunFixture {
protected:
    static Ref<OptionWindow> OpenOptions() {
        Tap(WaitFor<GamePlayerStateWindow>()->GetGameObject("Button_Option"));
        return WaitFor<OptionWindow>();
    }
    // Reads the server's account, since the client's own state wouldn't show whether the run was
    // kept.
    bool ServerHasRun() {
        return server->With([](World& world) { return GetAccount(world).run != nullptr; });
    }
};

TEST_F(RunOptions, SavingKeepsTheRunAndGivingUpEndsIt) {
    StartRun();
    Ref<OptionWindow> options = OpenOptions();
    SavePicture("options_run.png");
    Tap(options->GetGameObject("Btn_giveUp"));
    // Button_1 declines, so the options stay open for saving; Button_0 below confirms.
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_1"));
    Run(1);
    Tap(options->GetGameObject("Btn_save"));
    ASSERT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(ServerHasRun());
    Run(2);
    SavePicture("menu_with_run.png");

    GoToMenuAndContinue();
    Tap(OpenOptions()->GetGameObject("Btn_giveUp"));
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    EXPECT_TRUE(RunUntil([this] { return !ServerHasRun(); }));
}
