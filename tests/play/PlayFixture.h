#pragma once

#include "app/Client.h"
#include "base/Logger.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/util/WholeFile.h"
#include "game/meta/LoginWindow.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "tests/play/ClientFixture.h"

// The client as players start it, on the server of this machine: only taps and keys go in.
//
//     SignIn();
//     Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Store"));
//     const Ref<StoreWindow> store = WaitFor<StoreWindow>();
//     SavePicture("store.png");
class PlayFixture : public ClientFixture {
protected:
    PlayFixture() {
        server.Start();
        ClientOptions options;
        options.mode = AppMode::Release;
        options.isAuthoring = true;  // key E signs out
        options.openLog = true;
        options.language = AppLanguage::English;
        options.serverTable = server.GetUrl("/GameServerAreaData.txt");
        options.contentFolder = ContentFolder();
        options.dataFolder = FreshFolder("player");
        WriteWholeFile(options.dataFolder + "/Preferences.json", R"({"AppMode": "Developing"})");
        Client::Start(options);
    }
    ~PlayFixture() override {
        Client::End();
        Logger::SetEnabled(true);  // a release build is silent
    }

    static bool Reaches(const std::string& status) {
        const bool isThere =
            RunUntil([&] { return ApplicationStatusManager::GetCurrentAppStatusName() == status; });
        Run(1.5f);  // until the fade has gone
        return isThere;
    }

    // As a guest, to the main menu.
    static void SignIn() {
        if (!Reaches("LoginStatus") || !RunUntil([] { return NetworkManager::IsConnect(); }))
            throw Error("the client does not reach the server");
        Tap(WaitFor<LoginWindow>()->GetItems().at(0)->GetGameObject());
        if (!Reaches("MainStatus")) throw Error("the guest is not let in");
    }

    LocalServer server{{.contentFolder = ContentFolder(), .seed = 1}};
};
