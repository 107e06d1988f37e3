/*
 * Checks that nothing of one player's session reaches the next player. The tests bring up
 * something that belongs to the first session, such as a lost run, a question or an unlock, then
 * cut it off with LoseTheSession and enter with SignInAsAnother. What must be gone is looked for
 * on the login screen, after the new sign-in, or both. The last test ends the session by a logout
 * instead, while the main menu is still on its way.
 */
#include "framework/core/ApplicationStatusManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/records/LoginRecords.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/story/ShowDifficultyEffectWindow.h"
#include "localserver/account/AccountChanges.h"
#include "tests/play/support/RoomFixture.h"

// The login screen means that nobody is signed in, whatever the last session left open.
class AnotherPlayer : public RoomFixture {
protected:
    // The player signs in on another device and the line breaks here, so the relogin is refused.
    void LoseTheSession() {
        // The changed token has to be in place before the connections drop, or the relogin would
        // still match it.
        server->Change([](World& world) { GetAccount(world).token = "another device's"; });
        AllowReportsOfACut();
        errors.Allow("Login error code:");
        server->DropConnections();
        ASSERT_TRUE(Reaches("LoginStatus"));
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));  // it says why
        Run(1);
        EXPECT_FALSE(Player::user);
    }
    // Needs the login screen. The button is only checked for being reachable; the login itself is
    // called directly.
    static void SignInAsAnother() {
        const Ref<GameObject> guest = WaitFor<LoginWindow>()->GetItems().at(0)->GetGameObject();
        EXPECT_TRUE(CanTap(guest)) << "something covers the login screen";
        LoginGameController::Login(LoginPlatform::AccountLogin, "bob", "secret", "");
        ASSERT_TRUE(Reaches("MainStatus"));
        EXPECT_TRUE(Shows(GamePlayerStateWindow::Instance, "Text_PlayerName"));
    }
};

TEST_F(AnotherPlayer, FindsNoSettlementAndHearsOfNoUnlock) {
    StartRun();
    server->Change([](World& world) {
        // The unlock belongs to the first player, who loses the session before returning to the
        // menu. It must not wait in the queue for the next one.
        GameUnlockData chapter;
        chapter.chapter = 1;
        AccountChanges(*world.tables, GetAccount(world)).Unlock({chapter});
    });
    OnServer([](ServerRun& run) { run.GiveUp(); });
    WaitFor<LoseWindow>();
    Run(4);
    LoseTheSession();
    EXPECT_FALSE(UIManager::GetUI<LoseWindow>());
    SavePicture("login.png");

    SignInAsAnother();
    EXPECT_FALSE(UIManager::GetUI<UnlockHintWindowWindow>());
    EXPECT_EQ(MainStatus::GetIfCurrent()->queueData.GetCount(), 0);
    EXPECT_EQ(TextOf(WaitFor<MainMenuWindow>(), "Text_Start"), Localize("UI/MainMenuWindow/NewGame"));
    EXPECT_TRUE(IsInSync());
}

TEST_F(AnotherPlayer, FindsNoQuestionsOfTheLastRun) {
    StartRun();
    OnServer([](ServerRun& run) { run.Changes().OfferService(GameServiceType::UpgradeCard, 3); });
    // The reference is kept across the loss of the session, so this same container must be empty
    // afterwards.
    CardContainer& browser = *CardContainer::GetInstance();
    ASSERT_TRUE(RunUntil([&] { return !browser.allCardItems.empty(); }));
    server->Push(GameSelectDefficultyEffect2Client());  // shown with the next run
    NetErrorCodeWindow::OpenWindow("Which account?", "This one or that one?", {"This", "That"});
    Run(1);
    LoseTheSession();
    EXPECT_TRUE(browser.allCardItems.empty());
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
    SignInAsAnother();
    EXPECT_FALSE(Player::GetGameData());
    StartRun();
    EXPECT_FALSE(UIManager::GetUI<ShowDifficultyEffectWindow>());
}

TEST_F(AnotherPlayer, IsNotOfferedToRiseAgain) {
    // With one point of life, ending a single turn is enough to bring up the question.
    StartFight({.life = 1});
    TapEndTurn();
    WaitFor<AskResurgenceWindow>();
    LoseTheSession();
    EXPECT_FALSE(UIManager::GetUI<AskResurgenceWindow>());
    SignInAsAnother();
}

// It comes within the half second before the menu appears, as when the real-name service refuses the player.
TEST_F(AnotherPlayer, IsLetInAfterALogoutDuringTheFadeToTheMenu) {
    ASSERT_TRUE(Reaches("LoginStatus"));
    LoginGameController::Login(LoginPlatform::Tourist, "", "", "");
    // The logout has to fall between the decision for the menu and its appearance; waiting for
    // MainStatus itself would be too late.
    ASSERT_TRUE(RunUntil([] { return ApplicationStatusManager::IsHeadingTo<MainStatus>(); }));
    LoginGameController::Logout();
    ASSERT_TRUE(RunUntil([] { return !LoginGameController::IsLogin(); }));
    // Longer than the fade, so that a menu still on its way would have shown up.
    Run(3);
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), "LoginStatus");
    EXPECT_FALSE(Player::user);
    SignInAsAnother();
}
