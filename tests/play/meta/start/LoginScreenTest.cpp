/*
 * Checks that the login screen offers a way on in different build modes and with the channel's
 * automatic login switched on. The derived fixtures choose the mode in their constructors, before
 * the client starts, and the tests set the channel properties before they wait for the login
 * screen. Where the mode asks for a server, PickServer has to come before the sign-in.
 */
#include "engine/scene/Scene.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/records/LoginRecords.h"
#include "network/NetworkManager.h"
#include "network/window/SelectNetworkWindow.h"
#include "platform/sdk/SDKInterfaceDefine.h"
#include "tests/play/support/PlayFixture.h"

// Whatever the build mode and the channel, the login screen never leaves the player without a way on.
class LoginScreen : public PlayFixture {
protected:
    static void SetProperty(const std::string& key, const std::string& value) {
        IniConfigToolManager::SetString(SDKInterfaceDefine::FileName_ChannelProperties, key, value);
    }
    static bool CanTapFirstButton() {
        return CanTap(WaitFor<LoginWindow>()->GetItems().at(0)->GetGameObject());
    }

    void PickServer() {
        const Ref<GameObject> list = WaitFor<SelectNetworkWindow>()->GetGameObject();
        // The developers' own table names the usual port.
        DataGenerateManager<SelectNetworkData>::GetData("3")->m_port = server->GetGamePort();
        // The port has to be in the table by now, since the pick connects with it.
        Tap(list->GetComponentsBelow<SelectNetworkItem>(false).at(0)->GetGameObject());
        ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
        Run(1);
    }
};

struct QALoginScreen : LoginScreen {
    QALoginScreen() { clientOptions.mode = AppMode::QA; }
};
struct DevelopersLoginScreen : LoginScreen {
    DevelopersLoginScreen() { clientOptions.mode = AppMode::Developing; }
};

TEST_F(QALoginScreen, IsNotOpenedAgainByThePickOfAServer) {
    PickServer();
    // The pick leads on to the login screen, which must not end up there twice.
    EXPECT_EQ(Scene::FindComponents<LoginWindow>().size(), 1u);
    EXPECT_TRUE(CanTapFirstButton());
}

TEST_F(DevelopersLoginScreen, ComesBackAfterALogout) {
    PickServer();
    SignIn();
    LoginGameController::Logout();
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(UIManager::GetUI<LoginWindow>());
    EXPECT_TRUE(CanTapFirstButton());
}

TEST_F(LoginScreen, AnAutomaticLoginNeedsAButton) {
    errors.Allow("获取登录配置失败：Nobody");
    SetProperty("DirectlyLogin", "true");
    SetProperty("LoginPlatform", "Nobody");
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil(&NetworkManager::IsConnect));
    // With no such platform no login starts, so no answer would come to take the waiting sign
    // away.
    EXPECT_FALSE(WaitFor<LoginWindow>()->GetGameObject("Waiting")->IsActive());
}

TEST_F(LoginScreen, ARefusedAutomaticLoginBringsTheButtonsBack) {
    errors.Allow("Login error code:3");
    // The server swallows the login, so that the test can give the refusal itself.
    server->Script([](ServerScript& script) { script.ignore = "UserLogin2Server"; });
    SetProperty("DirectlyLogin", "true");
    ASSERT_TRUE(RunUntil(&LoginGameController::IsAwaitingLogin));
    // The emptied entry tells that the request has come in and been ignored. Later requests are
    // answered again, which SignIn below needs.
    ASSERT_TRUE(
        RunUntil([&] { return server->With([](World& world) { return world.script.ignore.empty(); }); }));
    const auto refusal = MakePtr<UserLogin2Client>();
    refusal->code = 3;
    refusal->DispatchMessage();
    ASSERT_TRUE(CanTapFirstButton());
    SignIn();
}

TEST_F(LoginScreen, AnAutomaticAccountLoginOpensItsPanel) {
    SetProperty("DirectlyLogin", "true");
    // An account login can't go on without a name and a password, so the first platform in the
    // list opens the panel for them.
    SetProperty("LoginPlatform", "AccountLogin|Tourist");
    const Ref<LoginWindow> window = WaitFor<LoginWindow>();
    ASSERT_TRUE(RunUntil([&] { return window->GetGameObject("InputPWPanal")->IsActive(); }));
    Run(1);
    // Cancelling must lead to the buttons and not into the automatic login again.
    Tap(window->GetGameObject("Button_Cancel"));
    EXPECT_TRUE(CanTapFirstButton());
}
