/*
 * Checks how a region and then a server are chosen from downloaded tables. A local HttpServer
 * plays the sites that deliver the tables and tell the country, and FakePing replaces real echoes,
 * so distances follow from the addresses. ChooseRegion and ChooseServer each run one flow step
 * until it reports, and return the chosen key or the error. Much of this is set in global places,
 * which the fixture's destructor clears again.
 */
#include "base/Folders.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/tables/DataManager.h"
#include "framework/data/tables/DataTableExtend.h"
#include "framework/util/Platform.h"
#include "framework/util/SDKServices.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/http/HttpServer.h"
#include "network/region/DownloadRegionServerListFlowItem.h"
#include "network/region/SelectServerFlowItem.h"
#include "network/region/TarvoPing.h"
#include "tests/Folders.h"
#include "tests/network/NetworkFixture.h"

namespace {

// A ping that takes as many milliseconds as the last number of the address says; those above 200 never come
// back.
class FakePing : public PlatformPing {
public:
    explicit FakePing(const std::string& ip) : time(std::stoi(ip.substr(ip.rfind('.') + 1))) {}
    // Above 200 it is never done, so whoever waits needs a limit of their own.
    bool IsDone() override { return time <= 200; }
    int GetTime() const override { return time <= 200 ? time : -1; }

private:
    int time;
};

std::string Table(std::initializer_list<const char*> lines) {
    std::string table;
    for (const char* line : lines)
        table += std::string(line) + "\r\n";
    return table;
}

}  // namespace

class RegionTest : public NetworkFixture {
protected:
    RegionTest() {
        Folders::SetPersistentDataPath(FreshFolder("region"));
        // A country stored by an earlier test would otherwise decide the region.
        Preferences::DeleteAll();
        PlatformPing::SetFactory([](const std::string& ip) { return std::make_unique<FakePing>(ip); });
        TarvoPing::SetReachability([] { return 2; });
        // Looks into texts at the time of the call, so a test can add a table after the fixture is
        // built.
        TextResources::SetSource({[this](const std::string& name) { return texts.contains(name); },
                                  [this](const std::string& name) { return texts.at(name); },
                                  [](const std::string&, int) {}});
        // FR stands under two continents; the tests expect Europe, the first row.
        texts["ContinentCountryTable"] =
            R"([{"continent_name":"Europe","country_code":"FR"},{"continent_name":"Asia","country_code":"FR"},)"
            R"({"continent_name":"Asia","country_code":"CN"}])";
        server.Start();
    }
    // The text source refers to this object and has to be replaced before the members are gone.
    ~RegionTest() override {
        PlatformPing::SetFactory(nullptr);
        TarvoPing::SetReachability(nullptr);
        IPGeolocationManager::SetServices({});
        SDKServices::SetPropertyReader(nullptr);
        ApplicationCallbacks::SetAppMode(AppMode::Developing);
        DataManager::CleanCache();
        TextResources::SetSource({});
    }

    void Serve(const std::string& path, const std::string& text) {
        server.Handle(path, [text](const HttpServer::Request&, HttpServer::Response& response) {
            response.body = text;
        });
    }
    // The device is in that country; an empty one: nobody can tell.
    void SetCountry(const std::string& code) {
        // The lookups go to the local server. With an empty code nothing is served under /json
        // here, so no country comes from there.
        const std::string host = server.GetUrl("");
        if (!code.empty())
            Serve("/json", R"({"status":"success","query":"1.2.3.4","countryCode":")" + code + "\"}");
        IPGeolocationManager::SetServices({host, host, host, "", host});
    }
    // The key of the region, or the error.
    std::string ChooseRegion(const std::vector<std::string>& urls) {
        // The flow keeps its step between calls, so a test can choose several times in a row.
        if (!flow.CurrentRunFlowItem) flow.AddFlowItem(MakePtr<DownloadRegionServerListFlowItem>());
        const auto step = flow.GetFlowItem<DownloadRegionServerListFlowItem>();
        step->SetURLs(urls);
        // Success is reported as an empty error, so an optional is needed to tell it from not
        // having finished.
        std::optional<std::string> outcome;
        // Assigned and not added: the handler of an earlier call refers to an outcome that no
        // longer exists.
        step->OnFinished = [&](FlowItemBase&, const std::string& error) { outcome = error; };
        flow.RunFlowItem<DownloadRegionServerListFlowItem>(true);
        EXPECT_TRUE(RunUntil([&] { return outcome.has_value(); }));
        if (!outcome->empty()) return *outcome;
        return flow.GetVariable<Ptr<GameServerAreaData>>("GameServerAreaData").value()->m_key;
    }
    // The key of the server, or the error.
    std::string ChooseServer(const std::string& tableUrl) {
        const auto region = MakePtr<GameServerAreaData>();
        region->m_SelectServerURL = tableUrl;
        const auto step = MakePtr<SelectServerFlowItem>();
        std::string outcome;
        step->OnSelectServerCompleted +=
            [&](const Ptr<SelectNetworkData>& chosen) { outcome = chosen->m_key; };
        step->OnFinished += [&](FlowItemBase&, const std::string& error) {
            // A step that ends well reports an empty error, which must not wipe out the key.
            if (!error.empty()) outcome = error;
        };
        ApplicationCallbacks::SetAppMode(AppMode::Release);
        step->StartSelectServer(region);
        EXPECT_TRUE(RunUntil([&] { return !outcome.empty(); }));
        return outcome;
    }

    std::map<std::string, std::string> texts;
    HttpServer server;
    SimpleFlowManager flow;
};

TEST_F(RegionTest, TheCountryGoesBeforeTheContinentAndThatBeforeTheShortestWay) {
    Serve("/regions",
          Table({"key\tDescription\tClientHotUpdateURL\tSelectServerURL\tCountryCode\tSpecialServerHost\t"
                 "ContinentName",
                 "far\td\tu\ts\tUS|CA\t10.0.0.90\tAmerica", "china\td\tu\ts\tCN\t10.0.0.80\tnull",
                 "asia\td\tu\ts\tJP\t10.0.0.250\tAsia", "near\td\tu\ts\tnull\t10.0.0.7\tnull",
                 "europe\td\tu\ts\tDE\t10.0.0.70\tEurope"}));
    // An empty address and one that fails come first; the list is tried on until the third
    // delivers, and that address is remembered.
    const std::vector<std::string> urls = {"", server.GetUrl("/nothing"), server.GetUrl("/regions")};
    SetCountry("CN");
    // Near answers in 7 ms and china in 80, yet the country decides.
    EXPECT_EQ(ChooseRegion(urls), "china");
    EXPECT_EQ(flow.GetVariable<std::string>("GameServerAreaDataConfigURL"), urls[2]);
    EXPECT_TRUE(flow.GetFlowItem<DownloadRegionServerListFlowItem>()->IsChinaIP);
    Preferences::SetString("country_Code", "FR");
    // No region lists FR, so its continent counts: europe with 70 ms goes before near with 7.
    EXPECT_EQ(ChooseRegion(urls), "europe") << "the stored country goes first";
    Preferences::SetString("country_Code", "XX");
    // XX matches neither a country nor a continent, which leaves the shortest time.
    EXPECT_EQ(ChooseRegion(urls), "near");
    EXPECT_EQ(ChooseRegion({server.GetUrl("/nothing")}), "DownloadRegionServerList fail!");
}

TEST_F(RegionTest, WithoutAnyServiceTheShortestWayDecides) {
    // An older table without the column of the continents.
    Serve("/regions",
          Table({"key\tDescription\tClientHotUpdateURL\tSelectServerURL\tCountryCode\tSpecialServerHost",
                 "dead\td\tu\ts\tCN\t10.0.0.251", "near\td\tu\ts\tCN\t10.0.0.7"}));
    Serve("/geoip", R"({"ip":"1.2.3.4","country_code":"CN"})");    // lacks the country
    Serve("/me.json", R"({"ip":"1.2.3.4","country_code":"CN"})");  // not in its place
    SetCountry("");
    // Both regions list CN, so choosing by country could give dead, the first row. By time it is
    // near, since 251 never answers.
    EXPECT_EQ(ChooseRegion({server.GetUrl("/regions")}), "near");
}

// As on a system that lets nobody send echoes.
class RefusedPing : public PlatformPing {
public:
    // Unlike a FakePing that stays silent, this one is done at once and has no time to offer.
    bool IsDone() override { return true; }
    int GetTime() const override { return -1; }
};

TEST_F(RegionTest, WithoutTheRightToPingThereIsStillARegion) {
    PlatformPing::SetFactory([](const std::string&) { return std::make_unique<RefusedPing>(); });
    Serve("/regions",
          Table({"key\tDescription\tClientHotUpdateURL\tSelectServerURL\tCountryCode\tSpecialServerHost",
                 "one\td\tu\ts\tCN\t10.0.0.1", "other\td\tu\ts\tCN\t10.0.0.2"}));
    SetCountry("");
    // Without times there is nothing to rank by, so either region will do.
    EXPECT_THAT(ChooseRegion({server.GetUrl("/regions")}), testing::AnyOf("one", "other"));
}

TEST_F(RegionTest, AnyHostThatAnswersBeatsOneThatDoesNot) {
    std::vector<std::string> best;
    const auto note = [&](const TarvoPingManager::PingStatistics& result) { best.push_back(result.host); };
    // Two at once, each with an answer of its own.
    TarvoPingManager::PingGetOptimalItem({"", "10.0.0.255", "10.0.0.100"}, note, 1, 2);
    TarvoPingManager::PingGetOptimalItem({"10.0.0.9"}, note, 1, 2);
    // The frames claim 0.1 s each, so that waiting for the silent host takes little real time. The
    // two searches may end in either order.
    EXPECT_TRUE(RunUntil([&] { return best.size() == 2; }, 10, 0.1f));
    EXPECT_THAT(best, testing::UnorderedElementsAre("10.0.0.100", "10.0.0.9"));

    best.clear();
    const auto measured = [](const char* host, int pass, int average) {
        return TarvoPingManager::PingStatistics{
            .host = host, .pingTimes = 4, .pingPass = pass, .averagePingTime = average};
    };
    // More answers go before a shorter time: 4 of 4 at 80 ms beats 1 of 4 at 20 ms. Equal results
    // leave the first in front, and an average of 0 without a single answer is no good time. The
    // results are there when the call returns, with no frames run.
    TarvoPingManager::SelectPingResult({measured("steady", 4, 80), measured("quick", 1, 20)}, note);
    TarvoPingManager::SelectPingResult({measured("first", 2, 120), measured("second", 2, 120)}, note);
    TarvoPingManager::SelectPingResult({measured("none", 0, 0), measured("some", 1, 300)}, note);
    EXPECT_THAT(best, testing::ElementsAre("steady", "first", "some"));
}

TEST_F(RegionTest, AServerMustServeThisVersionAndChannel) {
    const char* columns =
        "key\tserverIP\tdescription\tport\tandroidVersion\tiosVersion\tchannel\tstandaloneVersion";
    const std::string version = Platform::GetApplicationVersion();
    // A cell can list several values between bars, and one that matches is enough.
    const std::string fits = "fits\th\td\t1\t9.9|" + version + "\tnull\tOther|Mine\tnull";
    // Version ".1" merely begins like ours and must not pass for it, although other columns name
    // our version exactly.
    const std::string older = "older\th\td\t1\t" + version + ".1\t" + version + "\tMine\t" + version;
    // The version fits, but the channel is null, which does not stand for every channel.
    const std::string foreign = "foreign\th\td\t1\t" + version + "\tnull\tnull\tnull";
    SDKServices::SetPropertyReader([](const auto&, const std::string& key, const std::string& standard) {
        return key == "ChannelName" ? "Mine" : standard;
    });
    // The two that do not fit stand first, so simply taking the first row would be noticed.
    Serve("/servers", Table({columns, older.c_str(), foreign.c_str(), fits.c_str()}));
    EXPECT_EQ(ChooseServer(server.GetUrl("/servers")), "fits");

    Serve("/others", Table({columns, older.c_str(), foreign.c_str()}));
    // The local table is what remains when the downloaded one has no fitting server.
    texts["SelectNetworkData"] = Table({columns, "3\th\td\t1\tnull\tnull\tnull\tnull"});
    EXPECT_EQ(ChooseServer(server.GetUrl("/others")), "3");
    Serve("/endless",
          Table({columns, fits.c_str(), std::string(DataTableExtend::LongestTable, 'x').c_str()}));
    EXPECT_EQ(ChooseServer(server.GetUrl("/endless")), "3");
    // This reader replaces the first one. The local table is searched for the key given as
    // NetworkID, and as it has just "3", asking for "4" ends in an error.
    SDKServices::SetPropertyReader([](const auto&, const std::string& key, const std::string& standard) {
        return key == "NetworkID" ? "4" : standard;
    });
    EXPECT_THAT(ChooseServer(server.GetUrl("/others")), testing::HasSubstr("Not Fond key ->4<-"));
}
