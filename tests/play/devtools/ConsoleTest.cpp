/*
 * Plays the developer console end to end: the game client runs with its console module turned on,
 * and a viewer in the same process finds it, connects over loopback and logs in. Handlers
 * registered in SetUp append each answer to a vector, and the tests send a request, step frames
 * until the matching vector or state changes, and then compare. Settings, players and the viewer's
 * connection are static, so the order of calls matters: connect, log in against credentials set
 * beforehand, and only then call functions. The last test needs no client and covers how the
 * settings are saved and parsed.
 */
#include "app/RegisterAllTypes.h"
#include "base/Encoding.h"
#include "base/GameTime.h"
#include "base/WholeFile.h"
#include "devtools/lan/login/LoginController.h"
#include "devtools/lan/services/NetClient.h"
#include "devtools/lan/services/NetServer.h"
#include "devtools/remote/ConsoleMessages.h"
#include "devtools/remote/SimplePlayerLoginHandler.h"
#include "devtools/remote/TRCSettingData.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"
#include "framework/core/GameBootConfig.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/core/SystemInfoManager.h"
#include "framework/util/crypto/MD5Tool.h"
#include "framework/util/crypto/RandomBytes.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/json/JsonUtils.h"
#include "tests/Folders.h"
#include "tests/devtools/lan/Peers.h"
#include "tests/play/support/PlayFixture.h"

using namespace SimpleNetManager;
using namespace TarvoRemoteConsole;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

namespace {

// The real client with its console turned on, and a viewer in the same process.
class Console : public PlayFixture {
protected:
    void SetUp() override {
        clientOptions.isAuthoring = false;  // so that the device's copy of the boot configuration counts
        RegisterAllTypes();
        Folders::SetDataPath(ContentFolder());
        GameBootConfig boot = *JsonUtils::FromJson<GameBootConfig>(*GameBootConfig::ResourcesLoadConfig());
        // Both checks are preconditions: the console and its credentials may come only from what
        // the tests set themselves.
        ASSERT_TRUE(boot.allAppModuleSetting.IsEmpty()) << "the console is shipped off";
        ASSERT_FALSE(TRCSettingData::GetCofig().HasCredentials()) << "and without credentials";
        boot.allAppModuleSetting["TRCModuleAdapter"].ScriptName = "TRCModuleAdapter";
        // Has to be on disk before the base SetUp, which starts the client that reads it.
        WriteWholeFile(clientOptions.dataFolder + "/Configs/GameBootConfig.txt", JsonUtils::ToJson(boot));
        // The server's port comes from these settings and the viewer gets the same number below,
        // so both sides meet on the port picked for this test.
        TRCSettingData::configData->netPort = port;
        PlayFixture::SetUp();

        // Discovery is limited to loopback, so a console elsewhere on the network can't turn up as
        // the first peer.
        NetClient::GetDiscoveryServerManager().networkInfos =
            NetUtils::GetAllLocalNetworks(NetworkInterfaceType::Loopback);
        NetClient::Init(port);
        login = NetClient::GetControllerManager().Get<LoginController>();
        // Registered before any connection exists, so that nothing the server sends is missed.
        Keep(answers);
        Keep(switches);
        Keep(rows);
        Keep(methods);
        Keep(lines);
        Keep(results);
    }
    // Goes in the reverse order of SetUp: the viewer stops before the client that it talks to.
    void TearDown() override {
        NetClient::Stop();
        PlayFixture::TearDown();
    }

    // Copies each arriving T to the end of the vector, so positions are the order of arrival. The
    // handler holds a reference, so the vector must live as long as messages can still be
    // delivered.
    template <class T>
    static void Keep(std::vector<T>& kept) {
        NetClient::GetNetManager()->GetMsgManager()->RegisterMsgEvent<T>(
            [&kept](const NetMessageData& message) { kept.push_back(*message.GetMessage<T>()); });
    }
    // Gives the viewer an update before each check, while RunUntil steps the client. It throws on
    // a timeout, so that a caller never goes on to read element 0 of an empty vector.
    static void Until(const std::function<bool()>& condition) {
        if (!RunUntil([&] {
                NetClient::Update(0.001f);
                return condition();
            }))
            throw Error("the viewer waits in vain");
    }
    // The settings hold the MD5 digest, whereas LogIn takes the plain password. The running server
    // sees the change at once, which lets a test call this after connecting.
    static void SetCredentials() {
        TRCSettingData::configData->loginKey = "424242";
        TRCSettingData::configData->loginPassword = MD5Tool::GetObjectMD5("open up");
    }
    static void Connect(const std::string& address = "127.0.0.1") {
        NetClient::Start(address);
        Until([] { return NetClient::GetNetManager()->IsConnected; });
    }
    // Old answers are dropped first, so the code returned belongs to this attempt. The wait
    // includes the time for which the server holds a login back.
    uint32_t LogIn(const std::string& key = "424242", const std::string& password = "open up") {
        answers.clear();
        login->LoginByAccount(key, password);
        Until([&] { return !answers.empty(); });
        return answers[0].code;
    }
    // Values are JSON text, so a string carries its own quotes, as in R"("DE")". Any method but
    // Log is addressed to the panel class, which is also where the made-up name Missing is looked
    // for.
    static UseMethod2Server Request(const std::string& method,
                                    const OrderedMap<std::string, std::string>& values) {
        UseMethod2Server request;
        request.classFullName = method == "Log" ? "TarvoRemoteConsole.RemoteInvoking_SystemFunction"
                                                : "ConsolePanelFunction_Interaction";
        request.methodName = method;
        request.paramNameValues = values;
        return request;
    }
    // Needs a login, because a stranger's request gets no result and the wait would throw. In
    // these tests 0 means done, 254 a method that doesn't exist and 255 a call that failed.
    int Call(const std::string& method, const OrderedMap<std::string, std::string>& values) {
        results.clear();
        NetClient::GetNetManager()->Send(Request(method, values));
        Until([&] { return !results.empty(); });
        return results[0].code;
    }
    void WaitForLine(const std::string& text) {
        Until([&] { return CountLines(text) > 0; });
    }
    // Compares whole lines, so "early 7" doesn't count "early 70".
    long CountLines(const std::string& text) const {
        return std::ranges::count(lines, text,
                                  [](const LogData2Client& line) { return line.logData.condition; });
    }
    // An update arrives as a further row with the same path, so the last match is the current
    // value; without a match the result is empty. Values are JSON text: a string comes back with
    // its quotes.
    std::string Row(const std::string& path) const {
        std::string value;
        for (const AppInfoData2Client& row : rows)
            if (row.data.GetPath() == path) value = row.data.value;
        return value;
    }

    const int port = FreePort();
    Ptr<LoginController> login;
    std::vector<Login2Client> answers;
    // Unlike answers and results, this and the next three are never cleared, so indexes and counts
    // run from the start of the test.
    std::vector<FunctionSwitch2Client> switches;
    std::vector<AppInfoData2Client> rows;
    std::vector<MethodData2Client> methods;
    std::vector<LogData2Client> lines;
    std::vector<UseMethod2Client> results;
};

TEST_F(Console, IsFoundAndGivesAStrangerNothing) {
    errors.Allow("No Login cant use msg:UseMethod2Server");
    DiscoveryPeerManager& discovery = NetClient::GetDiscoveryServerManager();
    Until([&] { return !discovery.GetDiscoverPeers().empty(); });
    const Ptr<RemoteTagetInfo> device = discovery.GetDiscoverPeers()[0];
    EXPECT_EQ(device->info.otherData.At("ServerVersion"), "0.3.0");
    Connect(device->GetIPAddress());

    // Sent without a login. Once the login attempts have been answered, the checks look for its
    // traces: one logged error, an untouched preference and no result.
    NetClient::GetNetManager()->Send(Request("SetHotUpdateTestPath", {{"testPath", R"("http://evil")"}}));
    EXPECT_EQ(LogIn("", ""), LoginCode::Refused) << "unset credentials let nobody in";
    SetCredentials();
    EXPECT_EQ(LogIn("424242", "wrong"), LoginCode::Refused);
    // With the two refusals above these make five; the one after the checks is the sixth, and the
    // next login has to wait for it.
    for (int i = 0; i < 3; ++i)
        EXPECT_EQ(LogIn("wrong"), LoginCode::Refused);
    EXPECT_EQ(errors.Count("No Login"), 1);
    EXPECT_EQ(Preferences::GetString("SelectHotUpdateTestPath"), "");
    EXPECT_TRUE(switches.empty() && rows.empty() && methods.empty() && lines.empty() && results.empty());

    EXPECT_EQ(LogIn("wrong"), LoginCode::Refused);
    // Taken after the sixth refusal has arrived, so the difference covers the successful attempt
    // alone.
    const double refusedAt = GameTime::GetUnscaledTime();
    EXPECT_EQ(LogIn(), LoginCode::Success);
    EXPECT_GT(GameTime::GetUnscaledTime() - refusedAt, 5) << "held back after six failures";
    EXPECT_EQ(LogIn(), LoginCode::AlreadyLoggedIn);

    login->Logout();
    Until([&] { return !login->IsLogin(); });
    EXPECT_TRUE(PlayerManager::GetAllPlayers().empty());

    NetServer::Stop();
    // The viewer isn't updated as a whole here, only its discovery, which has to drop a server
    // that has stopped.
    EXPECT_TRUE(RunUntil([&] {
        discovery.Update(0.1f);
        return discovery.GetDiscoverPeers().empty();
    }));
}

TEST_F(Console, ShowsLogAndFactsAndRunsFunctions) {
    SignIn();
    SetCredentials();
    Logger::SetTerminal(false);
    // Logged before the viewer connects, so the login has to hand over a backlog.
    for (int i = 0; i < 3000; ++i)
        Logger::Log(Concat("early ", i));
    // 100,000 bytes become 133,336 characters of Base64.
    Logger::Log(Encoding::ToBase64(RandomBytes(100'000)));  // larger than a frame
    Connect();
    ASSERT_EQ(LogIn(), LoginCode::Success);
    Logger::Log("live");
    // Logged after the login, so it follows the backlog. Once it is here, a single "early 7" shows
    // that the backlog was neither lost nor sent twice.
    WaitForLine("live");
    EXPECT_EQ(CountLines("early 7"), 1);

    EXPECT_EQ(Call("Log", {{"content", R"("remote")"}, {"logType", R"("Warning")"}}), 0);
    WaitForLine("remote");
    for (size_t i = 0; i < lines.size(); ++i) {
        // The index must equal the place of arrival from 0 on, which rules out gaps, repeats and
        // swapped lines, the oversized one included.
        ASSERT_EQ(lines[i].logData.index, int(i));
        if (lines[i].logData.condition == "remote") {
            EXPECT_EQ(lines[i].logData.logType, LogKind::Warning);
        }
    }

    EXPECT_EQ(Row("Custom Info/Player/IsLogin"), "true");
    EXPECT_EQ(Row("Custom Info/App/Build App Mode"), R"("Release")");
    // Only the first eight characters may be shown; the whole identifier may appear in no row and
    // no log line.
    const std::string credential = SystemInfoManager::GetDeviceUniqueIdentifier();
    EXPECT_EQ(Row("System Info/Device/UniqueIdentifier"), '"' + credential.substr(0, 8) + '"');
    for (const AppInfoData2Client& row : rows)
        EXPECT_THAT(row.data.ToString(), Not(HasSubstr(credential)));
    for (const LogData2Client& line : lines)
        EXPECT_THAT(line.logData.condition, Not(HasSubstr(credential)));
    errors.Allow("already have value Type");
    GameInfoCollecter::AddAppInfoValue("Score", 1);
    // A value of the same type replaces the old one, while the text after it is refused with the
    // allowed error. The row therefore has to end at 2, which is checked after a further call has
    // been answered.
    GameInfoCollecter::AddAppInfoValue("Score", 2);
    GameInfoCollecter::AddAppInfoValue("Score", "three");

    // Methods are picked by position below, so a change in their number stops the test here.
    ASSERT_EQ(methods.size(), 6u);
    EXPECT_EQ(methods[3].data.paramsDatas.at(0).defaultValueStr, R"("")");
    EXPECT_THAT(methods[4].data.paramsDatas.at(1).selectItemValues,
                ElementsAre("Error", "Assert", "Warning", "Log", "Exception"));
    EXPECT_EQ(Call("SetDeviceLoginCountryCode", {{"countryCode", R"("DE")"}}), 0);
    EXPECT_EQ(Preferences::GetString("country_Code"), "DE");
    EXPECT_EQ(Row("Custom Info/App/Score"), "2");
    EXPECT_EQ(Call("Missing", {}), 254);
    for (const char* text : {"Staging", "testNetAreaURL", "by name"})
        errors.Allow(text);
    EXPECT_EQ(Call("SetServerTestMode", {{"isTestMode", "true"}}), 255);
    // An enumeration has to be given by name: a number is refused both bare and in quotes.
    for (const char* number : {"2", R"("2")"})
        EXPECT_EQ(Call("Log", {{"content", R"("x")"}, {"logType", number}}), 255);
    EXPECT_THAT(results[0].error, testing::MatchesRegex("Error: an enumeration[^\n]*\n.+"));
    EXPECT_EQ(Call("SetAppMode", {{"m_AppMode", R"("Staging")"}}), 255);
    EXPECT_EQ(Preferences::GetString("AppMode"), "Developing");

    // Only the name is filled in, and the flag left at its default switches the function off.
    // Three switches came with the login, so the answer is the fourth.
    FunctionSwitch2Server off;
    off.functionName = "Log";
    NetClient::GetNetManager()->Send(off);
    Until([&] { return switches.size() == 4; });
    EXPECT_FALSE(switches[3].isOpenFunction || Logger::GetEnabled());
    // The default of -1 tells a stored 0 from a missing entry.
    EXPECT_EQ(Preferences::GetInt("Log", -1), 0);
}

// Lets everybody in and makes the key the player's ID, so a test can bring about a clash of IDs.
struct KeyIsTheId : PlayerLoginHandlerBase {
    uint32_t LoginLogic(const Login2Server& msg, const Ptr<SimpleNetCore::Session>& session,
                        Ptr<SimpleNetManager::Player>& player) override {
        player = MakePtr<SimpleNetManager::Player>(session, msg.key);
        return LoginCode::Success;
    }
};

TEST_F(Console, RefusesAnUnreadablePasswordAndAnIdInUse) {
    errors.Allow("password Decrypt error:");
    Connect();
    // Built by hand, because the login controller would prepare the password itself.
    Login2Server garbled;
    garbled.key = "424242";
    garbled.password = "not sealed";
    NetClient::GetNetManager()->Send(garbled);
    Until([&] { return !answers.empty(); });
    EXPECT_EQ(answers[0].code, LoginCode::UnreadablePassword);

    NetServer::GetServiceManager().Get<LoginService>()->SetPlayerLoginHandler(MakePtr<KeyIsTheId>());
    // Takes the ID that LogIn sends by default, under a session that belongs to no connection.
    const auto other = MakePtr<SimpleNetManager::Player>(MakePtr<SimpleNetCore::Session>(999), "424242");
    PlayerManager::AddPlayer(other);
    EXPECT_EQ(LogIn(), LoginCode::PlayerIdInUse);
    EXPECT_THAT(PlayerManager::GetAllPlayers(), ElementsAre(other));
    // The list of players is static and would carry this one into the next test.
    PlayerManager::RemovePlayer(other);
}

TEST_F(Console, ARestartedServerKnowsNobody) {
    SetCredentials();
    Connect();
    ASSERT_EQ(LogIn(), LoginCode::Success);
    Logger::Log("cleared");
    WaitForLine("cleared");
    NetClient::GetNetManager()->Send(ClearLog2Server());
    // Serves as a barrier: it is sent after the request to clear the log, so its answer shows that
    // the log has been cleared.
    ASSERT_EQ(Call("Missing", {}), 254);

    ASSERT_TRUE(NetServer::Start(port));
    EXPECT_TRUE(PlayerManager::GetAllPlayers().empty());
    Logger::Log("after the restart");
    // The viewer has to notice the loss of its login and connect again by itself; Connect isn't
    // called a second time.
    Until([&] { return !login->IsLogin(); });
    Until([] { return NetClient::GetNetManager()->IsConnected; });
    // Eight attempts are more than the six failures that bring on a delay, but an absent handler
    // must not count as the viewer's failure.
    for (int i = 0; i < 8; ++i)
        EXPECT_EQ(LogIn(), LoginCode::NoHandler);
    EXPECT_EQ(CountLines("after the restart"), 0);

    NetServer::GetServiceManager().Get<LoginService>()->SetPlayerLoginHandler(
        MakePtr<SimplePlayerLoginHandler>());
    const double start = GameTime::GetUnscaledTime();
    ASSERT_EQ(LogIn(), LoginCode::Success);
    EXPECT_LT(GameTime::GetUnscaledTime() - start, 20) << "held back for what was not the viewer's fault";
    WaitForLine("after the restart");
    // The one copy arrived before the log was cleared. A second would mean that the new login was
    // sent a line already removed.
    EXPECT_EQ(CountLines("cleared"), 1);
}

TEST(ConsoleSettings, AreReadEncryptedOrPlainAndNeverLogged) {
    ErrorWatch errors;
    errors.Allow(TRCSettingData::FileName);
    TRCSettingData::KeyBase64 = Encoding::ToBase64("settings key");
    const std::string folder = FreshFolder("settings");
    TRCSettingData::SaveConfig({9200, "424242", "digest"}, folder);
    const std::string saved = *ReadWholeFile(Concat(folder, "/", TRCSettingData::FileName, ".txt"));
    EXPECT_THAT(saved, Not(HasSubstr("424242")));
    EXPECT_EQ(TRCSettingData::Parse(saved).loginKey, "424242");
    EXPECT_EQ(TRCSettingData::Parse(R"({"netPort":9200})").netPort, 9200);
    // One unreadable field discards the whole text, so even the valid key falls back to its
    // default. The bad port contains the same digits, so an error that quoted it would be counted
    // below.
    EXPECT_EQ(TRCSettingData::Parse(R"({"loginKey":"424242","netPort":"424242x"})").loginKey, "");
    // Text saved under one key can't be read with another, and the default port 9123 appears
    // instead of the saved 9200.
    TRCSettingData::KeyBase64 = Encoding::ToBase64("another key");
    EXPECT_EQ(TRCSettingData::Parse(saved).netPort, 9123);
    EXPECT_EQ(errors.Count("424242"), 0);

    TRCSettingData::KeyBase64 = "";
    TRCSettingData::SaveConfig({.netPort = 9200}, folder);
    // Changes the login in the saved file and keeps its port; the password is stored as a digest.
    TRCSettingData::SaveLogin("424242", "open up", folder);
    const TRCSettingData plain =
        TRCSettingData::Parse(*ReadWholeFile(Concat(folder, "/", TRCSettingData::FileName, ".txt")));
    EXPECT_EQ(plain.netPort, 9200);
    EXPECT_EQ(plain.loginPassword, MD5Tool::GetObjectMD5("open up"));
}

}  // namespace
