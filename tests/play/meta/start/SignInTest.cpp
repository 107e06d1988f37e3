/*
 * Runs the client's network and login layers against a local server, without windows. The fixture
 * sets up the static controllers and notes login answers and run data in heard, so that a test can
 * wait for a number of them and compare their order. FindServer goes through the region list,
 * ConnectDirectly skips it, and Reconnect breaks the line and waits for the next one. A test
 * clears heard before the part that it wants to judge.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "app/RegisterAllTypes.h"
#include "base/Folders.h"
#include "base/GlobalEvent.h"
#include "framework/data/config/TextResources.h"
#include "framework/util/SDKServices.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/files/Preferences.h"
#include "game/flow/GamePrepareFlowController.h"
#include "game/flow/LoginGameController.h"
#include "localserver/LocalServer.h"
#include "network/AutoReconnectController.h"
#include "network/JsonMessageProcessingController.h"
#include "network/region/DownloadRegionServerListFlowItem.h"
#include "network/region/SelectServerFlowItem.h"
#include "platform/sdk/SDKManager.h"
#include "tests/Folders.h"
#include "tests/network/NetworkFixture.h"

// The whole road to the game server and back to it after a break, on the server of this machine.
class SignInTest : public NetworkFixture {
protected:
    SignInTest() {
        // Types, folders and texts come before the controllers that use them, and the server has
        // to run before its address is asked for.
        RegisterAllTypes();
        Folders::SetPersistentDataPath(FreshFolder("player"));
        TextResources::SetFolder(ContentFolder() + "/Texts");
        SDKManager::Init();
        server.Start();
        // Answers any property with the caller's default, so no channel settings apply unless a
        // test puts in its own reader.
        SDKServices::SetPropertyReader(
            [](const auto&, const auto&, const std::string& standard) { return standard; });
        const std::string files = server.GetUrl("");
        IPGeolocationManager::SetServices({"", files, "", "", ""});
        JsonMessageProcessingController::Init();
        LoginGameController::Init();
        AutoReconnectController::SetOpen(true);
        LoginGameController::OnUserLogin += onLogin;
        GlobalEvent::AddTypeEvent<GameData2Client>(onGame);
    }
    // The handlers hold this fixture while the events are static, so one left behind would be
    // called after the fixture is gone. FindServer changes the mode, which is put back too.
    ~SignInTest() override {
        LoginGameController::OnUserLogin -= onLogin;
        GlobalEvent::RemoveTypeEvent<GameData2Client>(onGame);
        AutoReconnectController::SetOpen(false);
        ApplicationCallbacks::SetAppMode(AppMode::Developing);
    }

    void ConnectDirectly() {
        NetworkManager::SetServer("127.0.0.1", server.GetGamePort());
        NetworkManager::Connect();
        EXPECT_TRUE(Reports({NetworkState::Connecting, NetworkState::Connected}));
    }
    void Reconnect() {
        server.DropConnections();
        // Without this wait the old connection could pass for the new one.
        EXPECT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
        EXPECT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }, 10, 0.01f));
    }

    // Finds the region and then the server over HTTP, as a release build does.
    Ptr<SelectNetworkData> FindServer() {
        Ptr<SelectNetworkData> found;
        const auto region = MakePtr<DownloadRegionServerListFlowItem>();
        const auto choice = MakePtr<SelectServerFlowItem>();
        // Both items are added first, so that the download can start the choice by its type when
        // it's done. The result comes through the callback into found, which stays null if the
        // wait runs out.
        flow.AddFlowItems({region, choice});
        region->SetURLs(std::vector<std::string>{server.GetUrl("/GameServerAreaData.txt")});
        region->OnFinished += [this](FlowItemBase&, const std::string& error) {
            EXPECT_EQ(error, "");
            flow.RunFlowItem<SelectServerFlowItem>();
        };
        choice->OnSelectServerCompleted += [&](const Ptr<SelectNetworkData>& chosen) { found = chosen; };
        ApplicationCallbacks::SetAppMode(AppMode::Release);
        flow.RunFlowItem<DownloadRegionServerListFlowItem>();
        EXPECT_TRUE(RunUntil([&] { return found != nullptr; }));
        return found;
    }

    LocalServer server{{.contentFolder = ContentFolder(), .seed = 1}};
    SimpleFlowManager flow;
    std::vector<std::string> heard;

private:
    CallBack<const Ptr<UserLogin2Client>&> onLogin = [this](const Ptr<UserLogin2Client>& e) {
        // A first login refused with code 20000 becomes "login 20000", and a relogin that succeeds
        // becomes "again 0".
        heard.push_back(Concat(e->reloginState ? "again " : "login ", e->code));
    };
    TypeEventHandle<GameData2Client> onGame = [this](const Ptr<GameData2Client>&) {
        heard.push_back("game");
    };
};

TEST_F(SignInTest, FindsTheServerSignsInAndComesBackAfterABreak) {
    const Ptr<SelectNetworkData> found = FindServer();
    ASSERT_TRUE(found);
    EXPECT_EQ(found->m_port, server.GetGamePort());
    NetworkManager::SetServer(found->m_serverIP, found->m_port);
    NetworkManager::Connect();
    EXPECT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));

    // The first request never gets an answer: the connection is dropped instead.
    server.Script([](ServerScript& script) { script.dropAfter = 0; });
    LoginGameController::Login(LoginPlatform::Tourist, "", "", "");
    // The login is repeated on the new connection, yet it's heard once and not as a relogin, since
    // there was no session to resume.
    EXPECT_TRUE(RunUntil([&] { return heard.size() >= 2; }, 20, 0.01f));
    EXPECT_THAT(heard, testing::ElementsAre("login 0", "game"));
    EXPECT_TRUE(LoginGameController::IsLogin());

    heard.clear();
    server.DropConnections();
    EXPECT_TRUE(RunUntil([&] { return heard.size() >= 2; }, 20, 0.01f));
    // This time somebody was signed in, so the client resumes the session by itself and the answer
    // is marked as a relogin.
    EXPECT_THAT(heard, testing::ElementsAre("again 0", "game"));

    LoginGameController::Logout();
    EXPECT_TRUE(RunUntil([] { return !LoginGameController::IsLogin(); }));
    heard.clear();
    Reconnect();
    // The wait is meant to run out: with nobody signed in, a new connection must bring no answer.
    EXPECT_FALSE(RunUntil([&] { return !heard.empty(); }, 0.3)) << "whoever signed out stays out";
}

// The server has taken the key back, but its answer is lost.
TEST_F(SignInTest, ABreakDuringTheLogoutEndsIt) {
    ConnectDirectly();
    LoginGameController::Login(LoginPlatform::Tourist, "", "", "");
    // In real time, or a slow answer would be asked for twice.
    EXPECT_TRUE(RunUntil([&] { return heard.size() == 2; }, 20, 0.001f));
    heard.clear();
    // Holds the answer back long enough for the line to break before it.
    server.Script([](ServerScript& script) { script.delay = 60'000; });
    LoginGameController::Logout();
    // An empty token on the server shows that the logout was carried out there, while the client
    // still waits to hear of it.
    const auto isSignedOut = [](World& world) { return world.accounts.GetAll().at(0)->token.empty(); };
    EXPECT_TRUE(RunUntil([&] { return server.With(isSignedOut); }));
    // Taken away before the break, so that a relogin, if one were sent, would be answered in time
    // to be heard.
    server.Script([](ServerScript& script) { script.delay = 0; });
    server.DropConnections();
    EXPECT_TRUE(RunUntil([] { return !LoginGameController::IsLogin(); }, 10, 0.01f));
    EXPECT_FALSE(RunUntil([&] { return !heard.empty(); }, 0.3)) << "it has signed in again";
}

TEST_F(SignInTest, OffersTheLoginsThatThePlatformNames) {
    // Replaces the answer for LoginPlatform alone and joins the keys of the offered rows, with a
    // space behind each.
    const auto offered = [](const std::string& wanted) {
        SDKServices::SetPropertyReader([=](const auto&, const std::string& key, const std::string& standard) {
            return key == "LoginPlatform" ? wanted : standard;
        });
        std::vector<Ptr<LoginConfigData>> rows;
        EXPECT_FALSE(LoginGameController::CheckAutoLoginOrGetLoginPlatforms(rows));
        std::string keys;
        for (const auto& row : rows)
            keys += row->m_key + " ";
        return keys;
    };
    EXPECT_EQ(offered(""), "Tourist AccountLogin mVarnet ");
    // Nobody has no row, so it's left out with a line in the log, and the rest is still offered.
    EXPECT_EQ(offered("AccountLogin|Nobody"), "AccountLogin ");
    EXPECT_TRUE(Logged("获取登录配置失败：Nobody"));
}

// The password leaves the device as the digest that the server compares, without what was typed around it.
TEST_F(SignInTest, AnAccountNeedsItsPassword) {
    ConnectDirectly();
    const auto signIn = [&](const std::string& name, const std::string& password) {
        heard.clear();
        LoginGameController::Login(LoginPlatform::AccountLogin, name, password, "");
        EXPECT_TRUE(RunUntil([&] { return !heard.empty(); }));
        return heard.empty() ? "" : heard[0];
    };
    // The spaces around both words are cut off: the plain words must open the same account below.
    EXPECT_EQ(signIn(" anna ", "secret "), "login 0");
    LoginGameController::Logout();
    EXPECT_TRUE(RunUntil([] { return !LoginGameController::IsLogin(); }));
    EXPECT_EQ(signIn("anna", "wrong"), "login 20000");
    EXPECT_FALSE(LoginGameController::IsLogin());
    heard.clear();
    // A new connection is where a remembered login would be repeated, so the refused one must have
    // been forgotten.
    Reconnect();
    EXPECT_FALSE(RunUntil([&] { return !heard.empty(); }, 0.3)) << "the refused login is sent again";
    EXPECT_EQ(signIn("anna", "secret"), "login 0");
    EXPECT_FALSE(Logged("secret"));
    LoginGameController::Logout();
    EXPECT_TRUE(RunUntil([] { return !LoginGameController::IsLogin(); }));
}

TEST_F(SignInTest, TheStartUpAsksWhereADeveloperOrThePlatformSays) {
    const std::string regions = server.GetUrl("/GameServerAreaData.txt");
    // Two addresses joined by ||: the first leads nowhere, so the download has to go on to the
    // second.
    const std::string paths = server.GetUrl("/nothing") + "||" + regions;
    SDKServices::SetPropertyReader([=](const auto&, const std::string& key, const std::string& standard) {
        return key == "SelectNetworkPath" ? paths : standard;
    });
    std::vector<std::string> outcomes;
    SimpleFlowManager& steps = GamePrepareFlowController::GetFlowManager();
    // The handler refers to locals of this test while the flow manager lives on, so it's removed
    // at the end.
    steps.OnFinished = [&](FlowItemBase&, const std::string& error) { outcomes.push_back(error); };
    const auto waitFor = [&](size_t count) {
        EXPECT_TRUE(RunUntil([&] { return outcomes.size() == count; }));
    };

    GamePrepareFlowController::SetServerTestMode(true, server.GetUrl("/test"));
    GamePrepareFlowController::SetServerTestMode(true, "");  // keeps the address
    GamePrepareFlowController::Init({"unused"});
    GamePrepareFlowController::Start<DownloadRegionServerListFlowItem>();
    waitFor(1);
    EXPECT_TRUE(Logged("RunDownloadRegionServer url:" + server.GetUrl("/test")));
    // Runs the failed step again at the same test address, so a second failure follows.
    GamePrepareFlowController::RetryCurrenStatus();
    waitFor(2);
    GamePrepareFlowController::SetServerTestMode(false, "");
    steps.CurrentRunFlowItem = nullptr;
    GamePrepareFlowController::Init({"unused"});
    GamePrepareFlowController::Start<DownloadRegionServerListFlowItem>();
    waitFor(3);
    const std::string failure = "DownloadRegionServerList fail!";
    // Two failures at the test address and then an empty error, which stands for success.
    EXPECT_THAT(outcomes, testing::ElementsAre(failure, failure, ""));
    // The address that answered is the one kept, here the second of the two.
    EXPECT_EQ(steps.GetVariable<std::string>("GameServerAreaDataConfigURL"), regions);
    EXPECT_EQ(GamePrepareFlowController::iPGeolocationDetail->country_code, "LO");
    steps.OnFinished = nullptr;
}
