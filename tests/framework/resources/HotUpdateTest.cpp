/*
 * Plays whole updates against a local HTTP server, with small games packed on the spot as the
 * installed and the offered version. A test calls Serve to choose what is offered, Update to run
 * one update to its final status, and Start to act as a restarted process that finds the player's
 * folder as it was left. The server's handler records each requested file in asked and lets change
 * spoil the answer, so a test can check both what was fetched and what survives a bad transfer.
 * The last test kills a real client process in the middle of a download.
 */
#include <netinet/in.h>
#include <sys/socket.h>

#include <atomic>
#include <csignal>
#include <filesystem>
#include <mutex>
#include <thread>

#include "base/WholeFile.h"
#include "framework/data/tables/DataManager.h"
#include "framework/resources/HotUpdateManager.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/resources/RegisterResourceTypes.h"
#include "framework/util/Platform.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/http/HttpServer.h"
#include "tests/OwnProcess.h"
#include "tests/framework/resources/ResourceFixture.h"
#include "tools/packer/Packer.h"

namespace fs = std::filesystem;
using Status = HotUpdateStatusEnum;

namespace {

// The whole content of a game of that version: texts that tell it. Later versions have one more.
std::string PackGame(int large, int small) {
    // For 1.2 the folder is game12, Greeting says "hello 2" and News says "new in 2", so the text
    // a test reads tells which version it came from.
    const std::string name = "game" + std::to_string(large) + std::to_string(small);
    const std::string folder = FreshFolder(name), texts = folder + "/sources/texts/";
    const std::string number = std::to_string(small);
    WriteWholeFile(texts + "Version.json",
                   "{\"LargeVersion\": " + std::to_string(large) + ", \"SmallVerson\": \"" + number + "\"}");
    WriteWholeFile(texts + "Greeting.txt", "hello " + number);
    WriteWholeFile(texts + "Map.txt", "map " + number + std::string(100000, '.'));
    // The same in every version, so an update has no reason to fetch it.
    WriteWholeFile(texts + "Rules.txt", "never changed");
    if (small > 0) WriteWholeFile(texts + "News.txt", "new in " + number);
    if (Packer(folder + "/sources", folder + "/packed").Run() > 0) throw Error("the content has mistakes");
    return folder + "/packed";
}

const std::string& GetGame(int large, int small) {
    static std::map<std::pair<int, int>, std::string> games;
    // Packs a version on its first use and keeps the folder for the rest of the process. A
    // reference into a std::map stays valid when others are added, so callers may keep it. If
    // PackGame throws, the entry stays empty and the next call tries again.
    std::string& folder = games[{large, small}];
    if (folder.empty()) folder = PackGame(large, small);
    return folder;
}

}  // namespace

class HotUpdateTest : public ResourceFixture {
protected:
    // Each test begins with 1.0 installed and a fresh player's folder.
    HotUpdateTest() {
        RegisterResourceTypes();
        Start(GetGame(1, 0));
    }

    // As a new process does it: nothing is cached, then come the first two steps of AppLaunch.
    void Start(const std::string& game) {
        // Changes the installed package and forgets what is in memory. The player's folder is not
        // touched, so what an earlier update saved there is found again.
        Folders::SetDataPath(game);
        RecordManager::CleanCache();
        ResourcesConfigManager::ClearConfig();
        HotUpdateManager::CheckLocalVersion();
        ResourceManager::Initialize(AssetsLoadType::AssetBundle, true);
    }

    // The server's files, as a function may change them on their way.
    void Serve(const std::string& game) {
        // A second call puts another game behind the same address. A file the game lacks is
        // answered with 404 and an empty body.
        server.Handle("/Android/",
                      [this, game](const HttpServer::Request& request, HttpServer::Response& response) {
                          const std::string file = fs::path(request.path).filename();
                          std::optional<std::string> bytes = ReadWholeFile(game + "/StreamingAssets/" + file);
                          if (!bytes) response.status = 404;
                          response.body = bytes.value_or("");
                          // Held while change runs too, so a change that waits keeps other
                          // requests from being recorded or answered.
                          std::lock_guard lock(mutex);
                          asked.push_back(file);
                          if (change) change(file, response);
                      });
        // An empty url means that the server has not been started. A test that pointed url
        // elsewhere must clear it before it calls Serve.
        if (url.empty()) server.Start();
        url = server.GetUrl("");
    }

    // Runs frames until the update reports a final status. When that takes longer than RunUntil
    // allows, the result is Updating, which no test expects.
    Status Update() {
        std::optional<Status> outcome;
        HotUpdateManager::StartHotUpdate(url, [&](const HotUpdateStatusInfo& info) {
            progress.push_back(info.m_loadState->progress);
            // Statuses from DownLoadingVersionFile on are steps on the way; those below it are
            // final, and there may be just one of them.
            if (info.m_status >= Status::DownLoadingVersionFile) return;
            EXPECT_FALSE(outcome) << "a second final report";
            outcome = info.m_status;
        });
        EXPECT_TRUE(RunUntil([&] { return outcome.has_value(); }));
        // One more frame, in which a second final report would still be caught.
        FrameLoop::Step(0.01f, false);
        return outcome.value_or(Status::Updating);
    }

    // Eight characters are enough to tell versions apart without the padding: Map of 1.0 reads
    // "map 0..." and Rules reads "never ch". A text that cannot be loaded reads as empty.
    static std::string Read(const std::string& name) {
        return ResourceManager::LoadText(name).value_or("").substr(0, 8);
    }

    std::string url;
    std::mutex mutex;
    // Names of the requested files without their folders, in the order of the requests.
    std::vector<std::string> asked;
    // May alter the answer to a file, or delay it. Empty means that files go out as they are.
    std::function<void(const std::string& file, HttpServer::Response&)> change;
    std::vector<float> progress;
    // Declared last and so destroyed first, while the members its handler uses still exist.
    HttpServer server;
};

TEST_F(HotUpdateTest, BringsChangedBundlesAndKeepsThem) {
    Serve(GetGame(1, 2));
    EXPECT_EQ(Read("Greeting"), "hello 0");
    // Puts the table into the cache before the update, so that the same line further down shows
    // that the update replaces cached tables too.
    EXPECT_EQ(DataManager::GetData("Greeting")->TableKeys.front(), "hello 0");
    EXPECT_FALSE(ResourceManager::GetResourceIsExist("News"));
    EXPECT_EQ(Update(), Status::UpdateSuccess);
    // The version comes first, then the list, then the bundles that differ. Rules is not among
    // them.
    EXPECT_THAT(asked, testing::ElementsAre("version", "StreamingAssets", "greeting", "map", "news",
                                            "resourcesmanifest"));
    EXPECT_TRUE(std::is_sorted(progress.begin(), progress.end()));
    EXPECT_EQ(Read("Greeting"), "hello 2");
    EXPECT_EQ(DataManager::GetData("Greeting")->TableKeys.front(), "hello 2");
    EXPECT_EQ(Read("News"), "new in 2");
    EXPECT_EQ(CountLogged("未加载资源"), 0);

    // The package is still 1.0, so "hello 2" can only come from the player's folder. Rules was not
    // downloaded and is read from the package.
    Start(GetGame(1, 0));
    EXPECT_EQ(Read("Greeting"), "hello 2");
    EXPECT_EQ(Read("Rules"), "never ch");
    EXPECT_EQ(Update(), Status::NoUpdate);

    // One file is lost, then the list of names itself.
    fs::remove(Folders::GetPersistentDataPath() + "/Resources/map");
    Start(GetGame(1, 0));
    // A lost file falls back to the one in the package, while the other downloads stay in use.
    EXPECT_EQ(Read("Map"), "map 0...");
    EXPECT_EQ(Read("Greeting"), "hello 2");
    // What is lost or damaged is fetched again, and nothing else.
    const std::string news = Folders::GetPersistentDataPath() + "/Resources/news";
    std::string damaged = *ReadWholeFile(news);
    // Flips one bit and keeps the length, so comparing sizes would not find the damage.
    damaged.back() ^= 1;
    WriteWholeFile(news, damaged);
    Start(GetGame(1, 0));
    asked.clear();
    EXPECT_EQ(Update(), Status::UpdateSuccess);
    EXPECT_THAT(asked, testing::ElementsAre("version", "StreamingAssets", "map", "news"));
    EXPECT_EQ(Read("Map"), "map 2...");
    // Without a readable list of names the downloads are not used, even though greeting itself is
    // whole: the game is back at "hello 0".
    WriteWholeFile(Folders::GetPersistentDataPath() + "/Resources/resourcesmanifest", "damaged");
    Start(GetGame(1, 0));
    EXPECT_EQ(Read("Greeting"), "hello 0");

    Start(GetGame(1, 0));
    EXPECT_EQ(Update(), Status::UpdateSuccess);
    // The player's folder holds 1.2 and the package is now 1.3, so the package wins.
    Start(GetGame(1, 3));  // a newer package
    EXPECT_EQ(Read("Greeting"), "hello 3");
    EXPECT_EQ(HotUpdateManager::GetHotUpdateVersion(), "1.0");  // as last read
}

// Otherwise its bundles would stand in the way of the newer ones.
TEST_F(HotUpdateTest, ForgetsABrokenOffUpdateWhenANewPackageIsInstalled) {
    // A fresh player's folder must not be taken for an outdated one.
    EXPECT_EQ(CountLogged("Streaming版本比Persistent版本还要新"), 0);
    Serve(GetGame(1, 2));
    change = [](const std::string& file, HttpServer::Response& response) {
        // Bundles arrive in the order greeting, map, news, so greeting is already saved when map
        // fails.
        if (file == "map") response.status = 500;
    };
    EXPECT_EQ(Update(), Status::UpdateFail);
    // A bundle that arrived whole is used at once and after a restart, although the update as a
    // whole failed.
    EXPECT_EQ(Read("Greeting"), "hello 2");
    EXPECT_EQ(CountLogged("没找到依赖"), 0) << "its dependencies are known under the new path";
    Start(GetGame(1, 0));
    EXPECT_EQ(Read("Greeting"), "hello 2");
    // The saved greeting belongs to 1.2 and would hide the "hello 3" of the new package if it were
    // kept.
    Start(GetGame(1, 3));
    EXPECT_EQ(Read("Greeting"), "hello 3");
}

// A higher large version on the server calls for a new application, not for a download. In the
// last case the installed 2.0 is ahead of the offered 1.3: the large number decides before the
// small one, although 3 is more than 0.
TEST_F(HotUpdateTest, ComparesVersions) {
    Serve(GetGame(2, 0));
    EXPECT_EQ(Update(), Status::NeedUpdateApplication);
    Serve(GetGame(1, 0));
    EXPECT_EQ(Update(), Status::NoUpdate);
    Start(GetGame(2, 0));
    Serve(GetGame(1, 3));
    EXPECT_EQ(Update(), Status::NoUpdate);
}

TEST_F(HotUpdateTest, NeverLoadsWhatArrivedWrong) {
    Serve(GetGame(1, 2));
    // The inner function keeps its own copy of the bytes, as it is called long after replace has
    // returned.
    auto replace = [](const std::string& bytes) {
        return [bytes](HttpServer::Response& response) { response.body = bytes; };
    };
    auto cut = [](HttpServer::Response& response) { response.body.resize(response.body.size() / 2); };
    // Keeps the length, so a check of the size alone would let it pass.
    auto changeOne = [](HttpServer::Response& response) { response.body[response.body.size() / 2] ^= 1; };
    auto lengthen = [](HttpServer::Response& response) { response.body += "more"; };
    auto fail = [](HttpServer::Response& response) { response.status = 500; };
    // A well-formed list, but of 1.3 while the version file says 1.2. It must be refused although
    // nothing in it is damaged.
    auto otherList = *ReadWholeFile(GetGame(1, 3) + "/StreamingAssets/StreamingAssets");

    struct Case {
        const char* what;
        const char* file;
        std::function<void(HttpServer::Response&)> change;
        Status outcome;
    };
    const Case cases[] = {
        {"no version", "version", fail, Status::VersionFileDownLoadFail},
        {"a login page", "version", replace("<html>Welcome to the airport"), Status::VersionFileDownLoadFail},
        {"half a list", "StreamingAssets", cut, Status::Md5FileDownLoadFail},
        {"a changed list", "StreamingAssets", changeOne, Status::Md5FileDownLoadFail},
        {"the list of another version", "StreamingAssets", replace(otherList), Status::Md5FileDownLoadFail},
        {"no bundle", "greeting", fail, Status::UpdateFail},
        {"half a bundle", "map", cut, Status::UpdateFail},
        {"a changed bundle", "map", changeOne, Status::UpdateFail},
        {"too long a bundle", "map", lengthen, Status::UpdateFail},
    };
    // The cases share one player's folder, so each also starts from what the failures before it
    // left behind.
    for (const Case& wrong : cases) {
        // Refers to the case of this pass, so it must not be called after the loop. That is why
        // change is emptied before the last update.
        change = [&](const std::string& file, HttpServer::Response& response) {
            if (file == wrong.file) wrong.change(response);
        };
        EXPECT_EQ(Update(), wrong.outcome) << wrong.what;
        Start(GetGame(1, 0));
        // Greeting is not checked, since in the cases that spoil map it has already arrived whole
        // and is in use. Map itself does not arrive whole in any case, and News would come after
        // it.
        EXPECT_EQ(Read("Map"), "map 0...") << wrong.what;
        EXPECT_EQ(Read("Rules"), "never ch") << wrong.what;
        EXPECT_FALSE(ResourceManager::GetResourceIsExist("News")) << wrong.what;
    }
    change = nullptr;
    // Nine failures in a row must not keep a good update from succeeding.
    EXPECT_EQ(Update(), Status::UpdateSuccess);
    EXPECT_EQ(Read("Map"), "map 2...");
}

TEST_F(HotUpdateTest, ReportsDeadAndSilentServersAndFullDisks) {
    // Nothing is expected to listen on port 1, so the connection is refused at once.
    url = "http://127.0.0.1:1";
    EXPECT_EQ(Update(), Status::VersionFileDownLoadFail);

    // Connections are taken by the system; nobody ever answers them.
    int silent = socket(AF_INET, SOCK_STREAM, 0);
    // The port stays 0, which lets the system pick a free one; getsockname reads it back below.
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(silent, reinterpret_cast<sockaddr*>(&address), size), 0);
    ASSERT_EQ(listen(silent, 4), 0);
    getsockname(silent, reinterpret_cast<sockaddr*>(&address), &size);
    // Shortens the wait for a silent server. The value is static and would carry over to later
    // tests, so it is put back afterwards.
    HotUpdateManager::StallTimeout = 1;
    url = "http://127.0.0.1:" + std::to_string(ntohs(address.sin_port));
    EXPECT_EQ(Update(), Status::VersionFileDownLoadFail);
    HotUpdateManager::StallTimeout = 15;
    close(silent);

    url.clear();
    Serve(GetGame(1, 2));
    // A plain file in place of the folder makes every save fail, much as a full disk would. The
    // game must go on with what its package holds.
    WriteWholeFile(Folders::GetPersistentDataPath() + "/Resources", "a file where the folder should be");
    EXPECT_EQ(Update(), Status::UpdateFail);
    EXPECT_EQ(Read("Greeting"), "hello 0");
}

TEST_F(HotUpdateTest, FindsTheServerOfItsChannel) {
    Serve(GetGame(1, 2));
    // The step is given the address of GameServerAreaData.txt and asks for this table in the same
    // folder. The row GameCenter leads to the server; the row Other leads nowhere and would make
    // the update fail.
    server.Handle("/config/HotUpdatePathData.txt", [this](const auto&, HttpServer::Response& response) {
        response.body =
            "key\tHotupdatePath\tDescription\r\nOther\thttp://nowhere\t-\r\nGameCenter\t" + url + "\t-";
    });
    auto flow = MakePtr<SimpleFlowManager>();
    auto step = MakePtr<HotupdateFlowItem>();
    flow->AddFlowItem(step);
    step->OnHotUpdateStatus = [] { throw Error("a broken report must not keep the step from ending"); };
    std::optional<std::string> end;
    flow->OnFinished = [&](FlowItemBase&, const std::string& error) { end = error; };
    flow->SetVariable(HotupdateFlowItem::P_GameServerAreaDataConfigURL,
                      url + "/config/GameServerAreaData.txt");
    flow->RunFlowItem<HotupdateFlowItem>();
    EXPECT_TRUE(RunUntil([&] { return end.has_value(); }));
    // An empty text means an end without error; an end that did not come would fail here as well.
    EXPECT_EQ(end, "");
    EXPECT_EQ(Read("Greeting"), "hello 2");

    flow->SetVariable(HotupdateFlowItem::P_GameServerAreaDataConfigURL, std::string("nonsense"));
    // No frames run between this call and the check, so a bad address has to end the step within
    // the call.
    flow->RunFlowItem<HotupdateFlowItem>(true);
    EXPECT_TRUE(end->starts_with("Parse URL failed"));
}

// --- A client that is killed

// Runs as a process of its own, started by the test below.
class HotUpdateClient : public HotUpdateTest {};
// Disabled, so an ordinary run leaves it out, and skipped when it is run without UPDATE_SERVER. It
// has a suite of its own so that a filter can pick it alone.
TEST_F(HotUpdateClient, DISABLED_Updates) {
    const char* server = std::getenv("UPDATE_SERVER");
    if (!server) GTEST_SKIP();
    // Replaces the fresh folder of the fixture by one that both client processes share. Start must
    // follow, as the constructor has already started with the other folder.
    Folders::SetPersistentDataPath(std::getenv("UPDATE_PLAYER"));
    Start(std::getenv("UPDATE_GAME"));
    url = server;
    EXPECT_EQ(Update(), Status::UpdateSuccess);
    EXPECT_EQ(Read("Greeting"), "hello 2");
}

TEST_F(HotUpdateTest, GoesOnAfterItWasKilled) {
    Serve(GetGame(1, 2));
    // Shared between the test's loop and the server's handler, hence atomic.
    std::atomic<bool> isMapAsked = false, isKilled = false;
    change = [&](const std::string& file, HttpServer::Response&) {
        if (file != "map") return;
        isMapAsked = true;
        // Holds back the answer to map until the client is dead, so the kill is sure to fall after
        // greeting and before map is complete.
        while (!isKilled)
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
    };
    const std::string player = FreshFolder("killed");
    // The client is a separate process and learns its server, folder and game from the
    // environment, which must be set before it starts.
    setenv("UPDATE_SERVER", url.c_str(), 1);
    setenv("UPDATE_PLAYER", player.c_str(), 1);
    setenv("UPDATE_GAME", GetGame(1, 0).c_str(), 1);

    const std::string client = "HotUpdateClient.*";
    const pid_t first = StartOwnProcess(client);
    int status = 0;
    while (!isMapAsked) {
        // waitpid returns 0 while the client runs. Without this check a client that ended early
        // would leave the loop waiting forever.
        ASSERT_EQ(waitpid(first, &status, WNOHANG), 0) << "the client has ended by itself";
        std::this_thread::sleep_for(std::chrono::milliseconds(5));
    }
    kill(first, SIGKILL);
    waitpid(first, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status));
    // Lets the handler go. The flag stays set, so the second client gets map without delay.
    isKilled = true;

    // What it has so far is kept, and the old version is in force.
    Folders::SetPersistentDataPath(player);
    Start(GetGame(1, 0));
    EXPECT_EQ(Read("Map"), "map 0...");
    EXPECT_FALSE(ResourceManager::GetResourceIsExist("News"));

    EXPECT_TRUE(WaitForOwnProcess(StartOwnProcess(client)));
    // One request over both clients: the second one went on with the greeting that the first had
    // saved.
    EXPECT_EQ(std::count(asked.begin(), asked.end(), "greeting"), 1);
    Start(GetGame(1, 0));
    EXPECT_EQ(Read("Map"), "map 2...");
}
