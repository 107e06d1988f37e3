#include <gtest/gtest.h>
#include <sys/stat.h>

#include "base/WholeFile.h"
#include "framework/data/tables/DataTable.h"
#include "framework/util/http/HttpClient.h"
#include "game/model/records/ResultCodes.h"
#include "localserver/LocalServer.h"
#include "localserver/session/Answers.h"
#include "tests/Folders.h"
#include "tests/localserver/TestClient.h"

namespace {

UserLogin2Server Login(const std::string& name, const std::string& password, bool isRelogin = false) {
    UserLogin2Server login;
    login.typeKey = name;
    login.pw = password;
    login.reloginState = isRelogin;
    return login;
}

HttpResponse Get(const std::string& url) {
    std::optional<HttpResponse> response;
    HttpClient::Get(url, [&](const HttpResponse& answer) { response = answer; });
    while (!response)
        HttpClient::WaitAndUpdate(0.1);
    return *response;
}

struct Server : testing::Test {
    LocalServer::Options options{.contentFolder = ContentFolder(), .seed = 1};
    std::unique_ptr<LocalServer> server;

    void Start() {
        server = nullptr;
        server = std::make_unique<LocalServer>(options);
        server->Start();
    }
    UserLogin2Client SignIn(TestClient& client, const UserLogin2Server& login) {
        client.Send(login);
        return client.Wait<UserLogin2Client>();
    }
};

}  // namespace

TEST_F(Server, KnowsPlayersByNamePasswordAndKey) {
    Start();
    TestClient first(server->GetGamePort());
    UserLogin2Client made = SignIn(first, Login(" anna ", "secret"));
    EXPECT_EQ(made.code, 0);
    EXPECT_FALSE(made.user->nickName.empty());
    EXPECT_GT(first.Wait<UserData2Client>().userData->cards.size(), 20u);
    EXPECT_FALSE(first.Wait<GameData2Client>().gameData);

    TestClient second(server->GetGamePort());
    EXPECT_EQ(SignIn(second, Login("anna", "wrong")).code, ErrorCodeDefine::Login_WrongAccountOrPassword);
    EXPECT_EQ(SignIn(second, Login("", "")).code, ErrorCodeDefine::Login_WrongAccountOrPassword);
    UserLogin2Client back = SignIn(second, Login(made.user->typeKey, "secret", true));
    EXPECT_EQ(back.code, 0);
    EXPECT_TRUE(back.reloginState);
    EXPECT_EQ(back.user->userID, made.user->userID);

    // Signing in anew takes the account over from the other device.
    UserLogin2Client taken = SignIn(first, Login("anna", "secret"));
    EXPECT_EQ(taken.user->userID, made.user->userID);
    second.Wait<GameData2Client>();
    second.SendRaw("{\"MT\":\"HB\"}&");
    EXPECT_FALSE(second.Next());
    TestClient returned(server->GetGamePort());
    EXPECT_EQ(SignIn(returned, Login(made.user->typeKey, "secret", true)).code,
              ErrorCodeDefine::Login_OtherPlaceLogin);
    first.Send(RemeedCodeUse2Server{"WELCOME"});
    EXPECT_EQ(first.Wait<UserCoinChange2Client>().changeValue, 200);

    first.Send(UserLogout2Server());
    first.Wait<UserLogout2Client>();
    EXPECT_NE(SignIn(first, Login(taken.user->typeKey, "secret", true)).code, 0);
}

TEST_F(Server, KeepsAccountsAndTheirRunsButNoSecrets) {
    options.statePath = FreshFolder("state") + "/accounts.json";
    Start();
    UserLogin2Client made;
    {
        TestClient client(server->GetGamePort());
        made = SignIn(client, Login("bert", "bert's password"));
        client.Send(NewGameStart2Server());
        EXPECT_EQ(client.Wait<NewGameStart2Client>().code, 0);
    }
    Start();
    struct stat file {};
    ASSERT_EQ(stat(options.statePath.c_str(), &file), 0);
    EXPECT_EQ(file.st_mode & 0777, 0600u);
    std::string text = ReadWholeFile(options.statePath).value();
    EXPECT_EQ(text.find("bert's password"), std::string::npos);
    EXPECT_EQ(text.find(made.user->typeKey), std::string::npos);

    TestClient client(server->GetGamePort());
    EXPECT_EQ(SignIn(client, Login(made.user->typeKey, "", true)).user->userID, made.user->userID);
    EXPECT_TRUE(client.Wait<GameData2Client>().gameData);
}

TEST_F(Server, KeepsAnOpenRunForItsPlayerAndNoneThatIsOver) {
    options.statePath = FreshFolder("runs") + "/accounts.json";
    Start();
    {
        TestClient client(server->GetGamePort());
        SignIn(client, Login("ida", "x"));
        client.Send(NewGameStart2Server());
        client.Wait<NewGameStart2Client>();
    }
    // Somebody else plays, and the accounts are saved without her.
    Start();
    {
        TestClient other(server->GetGamePort());
        SignIn(other, Login("otto", "x"));
    }
    Start();
    TestClient client(server->GetGamePort());
    SignIn(client, Login("ida", "x"));
    EXPECT_TRUE(client.Wait<GameData2Client>().gameData);
    client.Send(PlayerGiveUpGame2Server());
    client.Wait<GameOverData2Client>();
    SignIn(client, Login("ida", "x"));
    EXPECT_FALSE(client.Wait<GameData2Client>().gameData);
}

TEST_F(Server, TellsClientsWhereToGo) {
    Start();
    auto table = [](const std::string& url) {
        HttpResponse answer = Get(url);
        EXPECT_EQ(answer.error, "");
        return DataTable::Analysis(answer.body);
    };
    Ptr<DataTable> regions = table(server->GetUrl("/GameServerAreaData.txt"));
    Ptr<DataTable> games = table((*regions)["Local"].GetString("SelectServerURL").value());
    EXPECT_EQ((*games)["Local"].GetInt("port"), server->GetGamePort());
    EXPECT_EQ((*games)["Local"].GetStringArray("channel"), std::vector<std::string>{"GameCenter"});
    EXPECT_TRUE(table(server->GetUrl("/HotUpdatePathData.txt"))->ContainsKey("GameCenter"));
}

TEST_F(Server, SurvivesWhatItDoesNotUnderstand) {
    Start();
    TestClient client(server->GetGamePort());
    client.SendRaw("&&nonsense&{\"MT\":5}&{\"MT\":\"Run\",\"Content\":\"{}\"}&{\"MT\":\"GameData2Client\"}&");
    client.SendRaw("{\"MT\":\"UserLogin2Server\",\"Content\":\"{\\\"typeKey\\\":[]}\"}&");
    client.Send(GameEnterMapNode2Server{-5});  // without having signed in
    client.SendRaw("{\"MT\":\"HB\"}&");
    EXPECT_EQ(client.Next()->type, "HB");
    EXPECT_EQ(SignIn(client, Login("carl", "x")).code, 0);

    TestClient endless(server->GetGamePort());
    const std::string part(100'000, 'x');
    size_t sent = 0;
    while (sent < 50'000'000 && endless.TrySend(part))
        sent += part.size();
    EXPECT_LT(sent, 50'000'000u);
}

TEST_F(Server, AnswersTheOthersWhileOneSendsWithoutAPause) {
    Start();
    TestClient patient(server->GetGamePort()), busy(server->GetGamePort());
    std::atomic<bool> isOver = false;
    std::thread flood([&] {
        std::string requests;
        while (requests.size() < 60'000)
            requests += "{\"MT\":\"HB\"}&";
        while (!isOver && busy.TrySend(requests)) {
        }
    });
    for (int i = 0; i < 10; ++i) {
        patient.SendRaw("{\"MT\":\"HB\"}&");
        EXPECT_TRUE(patient.Next());
    }
    isOver = true;
    server->DropConnections();
    flood.join();
}

// The answers find nobody any more, but what was asked for counts.
TEST_F(Server, DoesTheLastRequestsOfAPlayerWhoLeavesAtOnce) {
    Start();
    std::string requests;  // ten times what the server reads at once, but few enough to be on their way
    while (requests.size() < 40'000)
        requests += "{\"MT\":\"HB\"}&";
    requests += R"({"MT":"RemeedCodeUse2Server","Content":"{\"code\":\"WELCOME\"}"}&)";
    {
        TestClient client(server->GetGamePort());
        SignIn(client, Login("emil", "x"));
        client.SendRaw(requests);
    }
    const auto hasUsedCode = [&] {
        return server->With([](World& world) { return !world.accounts.GetAll().front()->usedCodes.empty(); });
    };
    for (int i = 0; i < 500 && !hasUsedCode(); ++i)
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
    EXPECT_TRUE(hasUsedCode());
}

TEST_F(Server, DoesWhatAScriptSays) {
    Start();
    TestClient client(server->GetGamePort());
    SignIn(client, Login("dora", "x"));
    EXPECT_EQ(Get(server->GetUrl("/script?nextRoom=Shop&refuse=PetUse2Server&refuseCode=10")).error, "");
    for (const char* wrong : {"nextRoom=Cellar", "nextEvent=Teacher", "nextMonsters=Wolf", "festival=Easter"})
        EXPECT_NE(Get(server->GetUrl("/script?") + wrong).error, "") << wrong;
    client.Send(PetUse2Server{"Pet_01"});
    EXPECT_EQ(client.Wait<ErrorMessage>().code, 10);
    client.Send(NewGameStart2Server());
    client.Send(StartPresentSelectItem2Server{0});
    client.Send(GameEnterMapNode2Server{0});
    EXPECT_FALSE(client.Wait<ShopStart2Client>().shopInfo->shopList.empty());

    server->Script([](ServerScript& script) { script.seed = 5; });
    auto mapSeed = [&] {
        client.Send(NewGameStart2Server());
        return client.Wait<NewGameStart2Client>().gameData->mapRuntimeData->randomSeed;
    };
    EXPECT_EQ(mapSeed(), mapSeed());

    server->Script([](ServerScript& script) { script.delay = 100; });
    auto asked = std::chrono::steady_clock::now();
    client.Send(RequestModifyName2Server());
    client.Wait<RequestModifyName2Client>();
    EXPECT_GE(std::chrono::steady_clock::now() - asked, std::chrono::milliseconds(100));

    server->Script([](ServerScript& script) { script.dropAfter = 1; });
    client.Send(RequestModifyName2Server());
    client.Wait<RequestModifyName2Client>();
    client.Send(RequestModifyName2Server());
    EXPECT_FALSE(client.Next());
}
