#include "app/Client.h"
#include "base/Logger.h"
#include "engine/input/Keyboard.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/util/WholeFile.h"
#include "game/meta/LoginWindow.h"
#include "game/model/player/Player.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "tests/Folders.h"
#include "tests/play/ClientFixture.h"

// The client as players start it, on the server of this machine: only taps and keys go in.
class FirstRoadTest : public ClientFixture {
protected:
    FirstRoadTest() {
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
    ~FirstRoadTest() override {
        Client::End();
        Logger::SetEnabled(true);  // a release build is silent
    }

    static bool Reaches(const std::string& status) {
        const bool isThere =
            RunUntil([&] { return ApplicationStatusManager::GetCurrentAppStatusName() == status; });
        Run(1.5f);  // until the fade has gone
        return isThere;
    }

    LocalServer server{{.contentFolder = ContentFolder(), .seed = 1}};
};

TEST_F(FirstRoadTest, LeadsFromTheFirstFrameToTheMainMenuAndBack) {
    EXPECT_EQ(ApplicationCallbacks::GetAppMode(), AppMode::Release);
    ASSERT_TRUE(Reaches("LoginStatus"));
    ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    const Ref<LoginWindow> login = UIManager::GetUI<LoginWindow>();
    ASSERT_TRUE(login);

    // A new account, typed by hand.
    Tap(login->GetItems().at(1)->UIBase::GetGameObject());
    for (const auto& [field, text] :
         {std::pair("InputField_Account", "wanderer"), {"InputField_Pw", "lantern"}}) {
        Tap(login->GetGameObject(field));
        Keyboard::Type(text);
        Run(0.2f);
    }
    Tap(login->GetGameObject("Button_Confirm"));
    ASSERT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(UIManager::GetUI("MainMenuWindow"));
    EXPECT_TRUE(UIManager::GetUI("GamePlayerStateWindow"));
    const std::string user = Player::user->userID;

    // The line breaks; the session goes on as soon as there is a new one.
    server.DropConnections();
    ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
    ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    Run(2);
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatusName(), "MainStatus");
    EXPECT_EQ(Player::user->userID, user);

    Keyboard::Press(Key::E);
    ASSERT_TRUE(Reaches("LoginStatus"));
    EXPECT_TRUE(UIManager::GetUI("LoginWindow"));
}
