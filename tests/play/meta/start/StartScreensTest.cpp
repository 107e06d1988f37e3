#include "engine/input/Keyboard.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/start/HealthyWindow.h"
#include "game/meta/start/HotUpdateWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "game/meta/start/LogoVarnetWindow.h"
#include "network/NetworkManager.h"
#include "network/window/NetworkWaitConnetWindow.h"
#include "network/window/SelectNetworkWindow.h"
#include "tests/play/support/PlayFixture.h"

// What the player sees before the main menu, and the covers that stand in for a missing server.
class StartScreens : public PlayFixture {};

TEST_F(StartScreens, LeadFromTheLogosThroughTheAccountSheetToTheMenu) {
    Run(2.8f);
    SavePicture("logo_company.png");
    WaitFor<LogoVarnetWindow>();
    SavePicture("logo_publisher.png");
    WaitFor<HealthyWindow>();
    EXPECT_FALSE(UIManager::GetUI<LogoVarnetWindow>());

    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    const Ref<LoginWindow> login = WaitFor<LoginWindow>();
    Tap(login->GetItems().at(1)->GetGameObject());
    Tap(login->GetGameObject("InputField_Account"));
    Keyboard::Type("wanderer");
    Run(0.2f);
    SavePicture("login_account.png");
    Tap(login->GetGameObject("Button_Confirm"));
    Run(0.4f);
    SavePicture("login_hint.png");
    ASSERT_TRUE(login->GetGameObject("InputPWPanal")->IsActive()) << "the password is missing";
    Tap(login->GetGameObject("Button_Cancel"));
    Run(3);

    server->Script([](ServerScript& script) { script.delay = 1500; });
    Tap(login->GetItems().at(0)->GetGameObject());
    EXPECT_FALSE(CanTap(login->GetItems().at(0)->GetGameObject())) << "no second sign-in meanwhile";
    SavePicture("login_waiting.png");
    server->Script([](ServerScript& script) { script.delay = 0; });
    EXPECT_TRUE(Reaches("MainStatus"));
}

TEST_F(StartScreens, TheCoversKeepTapsFromTheMenu) {
    SignIn();
    const Ref<GameObject> door = WaitFor<MainMenuWindow>()->GetGameObject("door_Start");
    WaitingAnimWindowWindow::Open("");
    WaitFor<WaitingAnimWindowWindow>();
    SavePicture("waiting.png");
    EXPECT_FALSE(CanTap(door));

    for (const char* failure : {"Connection refused", "Send Error", "Receive Error"})
        errors.Allow(failure);
    server->Stop();
    const Ref<GameObject> exit = WaitFor<NetworkWaitConnetWindow>()->GetGameObject("Button_ExitGame");
    ASSERT_TRUE(RunUntil([&] { return exit->IsActive(); }));
    SavePicture("reconnecting.png");
    EXPECT_FALSE(UIManager::GetUI<WaitingAnimWindowWindow>());
    EXPECT_FALSE(CanTap(door));
    EXPECT_TRUE(CanTap(exit));
}

TEST_F(StartScreens, AStartWithoutTheFileServerOffersToTryAgain) {
    errors.Allow("Failed to connect");
    errors.Allow("DownloadRegionServerList");
    server->Stop();
    const Ref<HotUpdateWindow> update = WaitFor<HotUpdateWindow>();
    ASSERT_TRUE(RunUntil([&] { return update->GetGameObject("Button_Retry")->IsActive(); }));
    Run(3);
    SavePicture("update_no_server.png");
    EXPECT_EQ(update->GetText("Text_Connecting")->GetText(), Localize("UI/HotUpdateWindow/NoConnection"));
    EXPECT_TRUE(CanTap(update->GetGameObject("Button_Retry")));

    update->UpdatePreloadState(3, 7);
    SavePicture("update_progress.png");
    EXPECT_EQ(update->GetText("Text_Progress")->GetText(), "42.9%");
    EXPECT_FALSE(update->GetGameObject("Button_Retry")->IsActive());
}

class DeveloperStart : public PlayFixture {
protected:
    DeveloperStart() { clientOptions.mode = AppMode::Developing; }
};

TEST_F(DeveloperStart, AsksForTheServerBeforeTheLogin) {
    const Ref<SelectNetworkWindow> choice = WaitFor<SelectNetworkWindow>();
    Run(2);
    SavePicture("servers.png");
    EXPECT_FALSE(UIManager::GetUI<LoginWindow>());
    EXPECT_TRUE(CanTap(choice->GetGameObject("Content")->FindBelow("Text_Title")->GetParent()));
}
