/*
 * Plays a session in one process and plays it back in another, then compares the accounts they
 * reached. The Session test owns the server and starts SessionClient twice as a process of its
 * own; environment variables carry the server, the folder and the mode across. The first run signs
 * in by taps, the second takes the recorded input from the replay file. Both leave the user's ID
 * in the shared folder.
 */
#include "app/Client.h"
#include "base/WholeFile.h"
#include "devtools/replay/DevelopReplayManager.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/tables/DataManager.h"
#include "game/meta/start/LoginWindow.h"
#include "game/model/player/Player.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "network/window/SelectNetworkWindow.h"
#include "tests/OwnProcess.h"
#include "tests/play/support/ClientFixture.h"

// A development build that a developer plays, or that plays back what was done.
class SessionClient : public ClientFixture {
protected:
    static bool IsShown(const std::string& window) { return bool(UIManager::GetUI(window)); }

    // A replay also shows the menu; otherwise both runs start with the same options, so that the
    // recorded taps meet the same screens.
    static void Start(bool isReplay) {
        ClientOptions options;
        options.mode = AppMode::Developing;
        options.showMenu = isReplay;
        options.serverTable = std::getenv("SESSION_SERVER");
        options.contentFolder = ContentFolder();
        options.dataFolder = std::getenv("SESSION_PLAYER");
        Client::Start(options);
        // The developers' own table names the usual port.
        (*DataManager::GetData("SelectNetworkData"))["3"].Set("port", std::getenv("SESSION_PORT"));
    }

    static void SignIn() {
        ASSERT_TRUE(RunUntil([] { return IsShown("SelectNetworkWindow"); }));
        Run(2);
        const Ref<GameObject> servers = UIManager::GetUI("SelectNetworkWindow")->GetGameObject();
        Tap(servers->GetComponentsBelow<SelectNetworkItem>(false).at(0)->GetGameObject());
        ASSERT_TRUE(RunUntil([] { return IsShown("LoginWindow") && NetworkManager::IsConnect(); }));
        Run(2);
        Tap(UIManager::GetUI<LoginWindow>()->GetItems().at(0)->GetGameObject());
    }
};

// Disabled because it needs the environment that the Session test sets up before starting it.
TEST_F(SessionClient, DISABLED_Plays) {
    // Being set is what counts, not the value.
    const bool isReplay = std::getenv("SESSION_REPLAY");
    Start(isReplay);
    if (isReplay) {
        errors.Allow("socket 未连接！");  // a replay has no connection
        DevelopReplayManager::ChoseReplayMode(true, DevelopReplayManager::GetRelpayFileNames().at(0));
        // Downloads are no input: they get more time than they had.
        EXPECT_TRUE(RunUntil([] { return IsShown("SelectNetworkWindow"); }, 20));
    } else {
        SignIn();
    }
    EXPECT_TRUE(RunUntil([] { return IsShown("MainMenuWindow"); }));
    WriteWholeFile(std::string(std::getenv("SESSION_PLAYER")) + "/user", Player::user->userID);
    Client::End();
}

TEST(Session, IsPlayedBackWithoutAHandOnTheScreen) {
    LocalServer server({.contentFolder = ContentFolder(), .seed = 1});
    server.Start();
    const std::string player = FreshFolder("session");
    setenv("SESSION_SERVER", server.GetUrl("/GameServerAreaData.txt").c_str(), 1);
    setenv("SESSION_PORT", std::to_string(server.GetGamePort()).c_str(), 1);
    setenv("SESSION_PLAYER", player.c_str(), 1);
    // SESSION_REPLAY isn't set by this test until later, so this first process is the one that is
    // played by taps.
    ASSERT_TRUE(WaitForOwnProcess(StartOwnProcess("SessionClient.*")));
    const std::optional<std::string> user = ReadWholeFile(player + "/user");
    // Otherwise the file of the first run could pass for the result of the second.
    std::filesystem::remove(player + "/user");

    setenv("SESSION_REPLAY", "yes", 1);
    EXPECT_TRUE(WaitForOwnProcess(StartOwnProcess("SessionClient.*")));
    // Equal IDs mean that the replay ended in the same account.
    EXPECT_EQ(ReadWholeFile(player + "/user"), user);
}
