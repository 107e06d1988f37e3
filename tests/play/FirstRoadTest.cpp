#include <gtest/gtest.h>

#include <chrono>
#include <thread>

#include "app/Client.h"
#include "base/Logger.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "engine/scene/FrameLoop.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/Window.h"
#include "game/meta/LoginWindow.h"
#include "game/model/player/Player.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "tests/Folders.h"

// The client as players start it, on the server of this machine: only taps and keys go in.
class FirstRoadTest : public testing::Test {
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
        Client::Start(options);
    }
    ~FirstRoadTest() override {
        Client::End();
        Logger::SetEnabled(true);  // a release build is silent
    }

    // Frames of the test clock until the condition holds, with some real time for the network.
    static bool RunUntil(const std::function<bool()>& condition, int seconds = 60) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(seconds);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            FrameLoop::Step(1 / 30.0f, false);
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return true;
    }
    static void Run(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 30.0f)
            FrameLoop::Step(1 / 30.0f, false);
    }
    static bool Reaches(const std::string& status) {
        const bool isThere =
            RunUntil([&] { return ApplicationStatusManager::GetCurrentAppStatusName() == status; });
        Run(1.5f);  // until the fade has gone
        return isThere;
    }
    static void Tap(const Ref<GameObject>& object) {
        const Vector3 point = UIManager::GetCamera()->WorldToScreenPoint(object->GetPosition());
        PointerInput::Tap({point.x, point.y});
        Run(0.2f);
    }

    LocalServer server{{.contentFolder = ContentFolder(), .seed = 1}};
};

TEST_F(FirstRoadTest, LeadsFromTheFirstFrameToTheMainMenuAndBack) {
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
