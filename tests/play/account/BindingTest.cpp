/*
 * Plays the binding of a guest account to a login platform through the real windows, including
 * failure, refusal and a merge with an existing account. The proof is the user ID: after signing
 * out and in by the other way, the player must be the expected one.
 */
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/flow/services/AccountMergeController.h"
#include "game/meta/account/BindLoginPlatformWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/account/AccountFixture.h"

class Binding : public AccountFixture {
protected:
    static void SignInOnPlatform() {
        ASSERT_TRUE(Reaches("LoginStatus") && RunUntil([] { return NetworkManager::IsConnect(); }));
        const Ref<LoginWindow> login = WaitFor<LoginWindow>();
        SavePicture("login.png");
        Tap(login->GetItems().at(2)->GetGameObject());
        ASSERT_TRUE(Reaches("MainStatus"));
        CloseDailyTasks();
    }
    static Ref<BindLoginPlatformWindow> OpenBinding() {
        Tap(OpenOptions()->GetGameObject("Button_AccountBind"));
        return WaitFor<BindLoginPlatformWindow>();
    }
    // The waiting window lies over the others, so one left behind after a failure would block
    // further taps.
    static bool IsCovered() { return static_cast<bool>(UIManager::GetUI<WaitingAnimWindowWindow>()); }
};

TEST_F(Binding, AGuestBindsAPlatformAfterItHasFailedAndBeenRefused) {
    SignIn();
    const std::string guest = Player::user->userID;
    const Ref<BindLoginPlatformWindow> window = OpenBinding();
    ASSERT_EQ(window->GetItems().size(), 2u) << "all but the guest login";
    const Ref<GameObject> bind = window->GetItems().back()->GetGameObject("Button_Bind");

    SetProperties({{"DesktopLoginSucceeds", "false"}});
    Tap(bind);
    EXPECT_TRUE(
        Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("UI/BindLoginPlatformWindow/Error")));
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());

    // The platform login works again, so the attempt now gets as far as the server, which refuses
    // it.
    SetProperties({});
    server->Script([](ServerScript& script) { script.refuse = "AccountMergeInfo2Server"; });
    Tap(bind);
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());

    // The script is not reset, so this attempt relies on the refusal having been used up.
    Tap(bind);
    ASSERT_TRUE(RunUntil([&] { return !bind->IsActiveSelf(); }));
    Run(1);
    SavePicture("binding.png");
    Tap(window->GetGameObject("Button_Logout"));
    SignInOnPlatform();
    EXPECT_EQ(Player::user->userID, guest);
}

TEST_F(Binding, AGuestMergesWithTheAccountThatThePlatformAlreadyHas) {
    SignInOnPlatform();
    const std::string kept = Player::user->userID;
    Tap(OpenBinding()->GetGameObject("Button_Logout"));
    SignIn();
    ASSERT_NE(Player::user->userID, kept);

    const Ref<GameObject> bind = OpenBinding()->GetItems().back()->GetGameObject("Button_Bind");
    Tap(bind);
    WaitFor<NetErrorCodeWindow>();
    SavePicture("merge.png");
    // This answer declines: no confirmation may have been sent, and the bind button must still
    // work for the next try.
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CountLines("MT:ConfirmMergeExistAccount2Server"), 0);

    Tap(bind);
    AnswerDialog(2);
    // After the merge, the guest login leads to the platform's account, and the guest's own ID is
    // given up.
    SignIn();
    EXPECT_EQ(Player::user->userID, kept);
    EXPECT_TRUE(RunUntil([] { return AccountMergeController::GetAreadyBindPlatform().size() == 2; }));
}
