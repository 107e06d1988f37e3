/*
 * Checks the guides that the main menu starts for finished tasks and affordable upgrades. The test
 * changes the client's user data first and then enters the menu again, because a change made
 * afterwards would come too late for the registration.
 */
#include "game/flow/MainStatus.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "tests/play/guide/GuideFixture.h"

class MenuGuide : public GuideFixture {
protected:
    // The menu registers its guides when it is entered.
    static void EnterMenuAgain() {
        ApplicationStatusManager::ForceEnterStatus<MainStatus>();
        WaitForFade();
    }
};

TEST_F(MenuGuide, LeadsToTasksAndUpgrades) {
    SignInWithout({"GetNewTask", "GetNewTask1", "LevelUpCard"});
    // Without debris only the task guide is followed at first. The two others get their turn after
    // the debris is raised and the menu entered once more.
    Player::GetUserData()->debris = 0;
    Player::GetUserData()->daiyTaskInfos.at(0)->currentCount = 1000;
    EnterMenuAgain();
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_DailyTask"));
    Follow({"GetNewTask"});
    Player::GetUserData()->debris = 1000;
    EnterMenuAgain();
    Follow({"GetNewTask1", "LevelUpCard"});
    ExpectNothingLeft();
}
