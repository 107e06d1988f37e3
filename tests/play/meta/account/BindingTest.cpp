/*
 * Tests how guest, password and platform logins are joined to one account, and how the client
 * recovers when a step fails. Failures are staged in three places: a host that swallows logins, a
 * property that makes the platform login fail, and a server script that refuses or ignores a
 * request. After each the cover over the screen must be gone and the same button must work again.
 * Success is checked by signing out, coming back through the other login and comparing the user
 * ID.
 */
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/flow/services/AccountMergeController.h"
#include "game/meta/start/LoginWindow.h"
#include "network/NetworkManager.h"
#include "platform/sdk/DesktopHost.h"
#include "platform/sdk/SDKManagerNew.h"
#include "tests/play/meta/account/AccountFixture.h"

class Binding : public AccountFixture {
protected:
    // Waits for the connection as well as the status before it taps. In the login list item 0 is
    // the guest, 1 the account with a password and 2 the platform.
    static void SignInOnPlatform() {
        ASSERT_TRUE(Reaches("LoginStatus") && RunUntil([] { return NetworkManager::IsConnect(); }));
        const Ref<LoginWindow> login = WaitFor<LoginWindow>();
        SavePicture("login.png");
        Tap(login->GetItems().at(2)->GetGameObject());
        ASSERT_TRUE(Reaches("MainStatus"));
        CloseDailyTasks();
    }
    static void EnterAccount(const Ref<LoginWindow>& login, const std::string& name,
                             const std::string& password = "secret") {
        TypeInto(login->GetInputField("InputField_Account"), name);
        TypeInto(login->GetInputField("InputField_Pw"), password);
        Tap(login->GetGameObject("Button_Confirm"));
    }
    static bool IsCovered() { return bool(UIManager::GetUI<WaitingAnimWindowWindow>()); }
};

// A platform that takes a login and never answers.
class SilentHost : public DesktopHost {
public:
    using DesktopHost::DesktopHost;
    // Only login requests are swallowed. Others go on to the desktop host, so the rest of the
    // platform behaves as usual.
    void TarvoRequestFunction(const std::string& request) override {
        if (request.find(R"("ModuleName":"Login")") == std::string::npos)
            DesktopHost::TarvoRequestFunction(request);
    }
};

TEST_F(Binding, APlatformThatNeverAnswersCanBeTriedAgain) {
    const auto setHost = [](bool isSilent) {
        // The flag is captured by value, since the factory can run after setHost has returned. The
        // return type is spelled out because the two branches create different types.
        SDKManagerNew::SetHostFactory([=]() -> std::unique_ptr<SDKHost> {
            if (isSilent) return std::make_unique<SilentHost>([] {});
            return std::make_unique<DesktopHost>([] {});
        });
    };
    ASSERT_TRUE(Reaches("LoginStatus") && RunUntil([] { return NetworkManager::IsConnect(); }));
    setHost(true);
    const Ref<LoginWindow> login = WaitFor<LoginWindow>();
    Tap(login->GetItems().at(2)->GetGameObject());
    Run(1);
    // While the platform is being asked, the other logins are blocked too.
    EXPECT_FALSE(CanTap(login->GetItems().at(0)->GetGameObject()));
    // With the second above this makes 31 since the tap, enough for the client to give up. The
    // guest login that follows proves that the list can be used again.
    Run(30);
    setHost(false);
    SignIn();

    const Ref<GameObject> bind = OpenBinding()->GetItems().back()->GetGameObject("Button_Bind");
    setHost(true);
    Tap(bind);
    Run(31);
    EXPECT_FALSE(IsCovered());
    setHost(false);
    Run(4);
    Tap(bind);
    // The bind button disappears once the platform is bound, which serves as the sign of success
    // in these tests.
    EXPECT_TRUE(RunUntil([&] { return !bind->IsActiveSelf(); }));
}

TEST_F(Binding, AGuestBindsAPlatformAfterItHasFailedAndBeenRefused) {
    SignIn();
    const std::string guest = Player::user->userID;
    const Ref<BindLoginPlatformWindow> window = OpenBinding();
    ASSERT_EQ(window->GetItems().size(), 1u) << "neither the guest login nor one that needs a password";
    SavePicture("binding_guest.png");
    const Ref<GameObject> bind = window->GetItems().back()->GetGameObject("Button_Bind");

    SetProperties({{"DesktopLoginSucceeds", "false"}});
    Tap(bind);
    EXPECT_TRUE(
        Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("UI/BindLoginPlatformWindow/Error")));
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());

    // Removes the failing login, so that the next attempt gets past the platform and fails at the
    // server instead.
    SetProperties({});
    server->Script([](ServerScript& script) { script.refuse = "AccountMergeInfo2Server"; });
    Tap(bind);
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());

    // An ignored request brings no dialog. The cover has to go by itself, and a hint tells the
    // player why.
    server->Script([](ServerScript& script) { script.ignore = "AccountMergeInfo2Server"; });
    Tap(bind);
    Run(1);
    SavePicture("binding_waits.png");
    ASSERT_TRUE(RunUntil([] { return !IsCovered(); }));
    EXPECT_TRUE(ShowsHint("UI/Tips/NoAnswer"));
    Run(4);

    // The script isn't reset before this tap, so a refusal or an ignored request holds for one
    // request only.
    Tap(bind);
    ASSERT_TRUE(RunUntil([&] { return !bind->IsActiveSelf(); }));
    Run(1);
    SavePicture("binding.png");
    Tap(window->GetGameObject("Button_Logout"));
    SignInOnPlatform();
    // The platform login now leads to the guest's account, not to a new one.
    EXPECT_EQ(Player::user->userID, guest);
    const Ref<UIBase> row = OpenBinding()->GetItems().at(0);
    EXPECT_EQ(row->GetText("Text_PlatformName")->GetText(), Localize("UI/LoginWindow/Tourist"));
    EXPECT_TRUE(row->GetGameObject("Button_AreadyBind")->IsActive());
}

TEST_F(Binding, AGuestMergesWithTheAccountThatThePlatformAlreadyHas) {
    SignInOnPlatform();
    const std::string kept = Player::user->userID;
    // As if it had begun as a guest on another device.
    server->With(
        [](World& world) { world.accounts.GetAll().front()->user->loginType = LoginPlatform::Tourist; });
    SignOut();
    SignIn();
    ASSERT_NE(Player::user->userID, kept);

    const Ref<GameObject> bind = OpenBinding()->GetItems().back()->GetGameObject("Button_Bind");
    Tap(bind);
    const Ref<NetErrorCodeWindow> question = WaitFor<NetErrorCodeWindow>();
    EXPECT_TRUE(Shows(question->GetGameObject("Button_1"), Localize("UI/LoginWindow/Tourist")));
    EXPECT_TRUE(Shows(question->GetGameObject("Button_2"), Localize("UI/LoginWindow/Platform")));
    SavePicture("merge.png");
    // Closing the question must leave both accounts alone, so no confirmation may appear in the
    // log.
    AnswerDialog(0);
    EXPECT_FALSE(IsCovered());
    EXPECT_EQ(CountLines("MT:ConfirmMergeExistAccount2Server"), 0);

    Tap(bind);
    // Button_2 keeps the platform's account. The guest that is signed in gives way, so the client
    // is sent back to the login.
    AnswerDialog(2);
    ASSERT_TRUE(Reaches("LoginStatus"));
    EXPECT_TRUE(
        Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("UI/BindLoginPlatformWindow/Merged")));
    SavePicture("merged.png");
    AnswerDialog(0);
    SignIn();
    // The guest login was moved along with the merge and now opens the account that was kept.
    EXPECT_EQ(Player::user->userID, kept);
    EXPECT_TRUE(RunUntil([] { return AccountMergeController::GetAreadyBindPlatform().size() == 2; }));
}

TEST_F(Binding, AnAccountTakesOverTheGuestLoginAndKeepsItsOwnProgress) {
    SignIn();
    const std::string guest = Player::user->userID;
    SignOut();
    ASSERT_TRUE(Reaches("LoginStatus"));
    const Ref<LoginWindow> login = WaitFor<LoginWindow>();
    Tap(login->GetItems().at(1)->GetGameObject());
    SavePicture("account.png");
    // A name with a bar is turned down with a hint and the login window stays, so the proper name
    // can be entered in the same fields.
    EnterAccount(login, "ger|da");
    EXPECT_TRUE(ShowsHint("UI/Tips/AccountHasBar"));
    EnterAccount(login, "gerda");
    ASSERT_TRUE(Reaches("MainStatus"));
    CloseDailyTasks();
    const std::string kept = Player::user->userID;
    ASSERT_NE(kept, guest);

    const Ref<BindLoginPlatformWindow> window = OpenBinding();
    const Ref<GameObject> bind = window->GetItems().at(0)->GetGameObject("Button_Bind");
    Tap(bind);
    // Button_1 keeps the account that is signed in, here the one with the password. The player
    // therefore stays in the window and isn't sent to the login as in the merge above.
    AnswerDialog(1);
    ASSERT_TRUE(RunUntil([&] { return !bind->IsActiveSelf() && !IsCovered(); }));
    Run(1);  // the cover fades out
    SavePicture("binding_account.png");
    Tap(window->GetGameObject("Button_Logout"));
    SignIn();
    EXPECT_EQ(Player::user->userID, kept);
}

TEST_F(Binding, AWrongPasswordCanBePutRight) {
    errors.Allow("Login error code:20000");
    ASSERT_TRUE(Reaches("LoginStatus") && RunUntil([] { return NetworkManager::IsConnect(); }));
    Tap(WaitFor<LoginWindow>()->GetItems().at(1)->GetGameObject());
    // The first visit signs in with the default password, which makes "wrong" a wrong one later.
    EnterAccount(WaitFor<LoginWindow>(), "gerda");
    ASSERT_TRUE(Reaches("MainStatus"));
    CloseDailyTasks();
    SignOut();

    ASSERT_TRUE(Reaches("LoginStatus"));
    const Ref<LoginWindow> login = WaitFor<LoginWindow>();
    Tap(login->GetItems().at(1)->GetGameObject());
    EnterAccount(login, "gerda", "wrong");
    AnswerDialog(0);
    SavePicture("wrong_password.png");
    // The name survives the refusal.
    EXPECT_EQ(login->GetInputField("InputField_Account")->GetText(), "gerda");
    EnterAccount(login, "gerda");
    EXPECT_TRUE(Reaches("MainStatus"));
}
