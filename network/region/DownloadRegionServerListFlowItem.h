#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "framework/util/FlowItemBase.h"
#include "network/region/ContinentCountryTableData.h"
#include "network/region/GameServerAreaData.h"
#include "network/region/IPGeolocationManager.h"
#include "network/region/TarvoPingManager.h"

// The first step of the start-up: it finds out where the player is and chooses the region that serves him, by
// country, else by continent, else by the shortest way. The table of regions comes from the first of several
// addresses that answers. The steps that follow read the result from the flow's variables.
class DownloadRegionServerListFlowItem : public FlowItemBase {
public:
    static constexpr const char* P_IPGeolocationDetail = "IPGeolocationDetail";  // Ptr<IPGeolocationDetail>
    static constexpr const char* P_GameServerAreaData = "GameServerAreaData";    // Ptr<GameServerAreaData>
    static constexpr const char* P_GameServerAreaDataConfigURL =
        "GameServerAreaDataConfigURL";  // std::string
    // A preference that goes before the country of the device's address.
    static constexpr const char* P_Country_Code = "country_Code";

    using RegionCallBack = CallBack<const std::string&, const Ptr<GameServerAreaData>&>;

    bool IsChinaIP = false;
    Ptr<IPGeolocationDetail> iPGeolocationDetail;  // null when nobody could tell

    // In the order in which they are tried.
    void SetURLs(const std::optional<std::vector<std::string>>& urls);

    // Calls back once: with a region, or with the text of an error.
    static void DownloadRegionServerList(const std::string& url, const std::string& countryCode,
                                         const RegionCallBack& OnCompleted);
    // Empty when the table doesn't know it.
    static std::string GetContinentByCountryCode(const std::string& countryCode);

protected:
    void OnFlowStart(const Values& paras) override;

private:
    void StartLookup();
    void ReciveIPDetail(const Ptr<IPGeolocationDetail>& detail);
    void RunDownloadRegionServer();
    static void LoadContinents();
    static void ChooseRegion(const std::vector<Ptr<GameServerAreaData>>& regions,
                             const std::string& countryCode, const RegionCallBack& OnCompleted);

    std::vector<std::string> regionServerURLs;
    size_t index = 0;
    inline static int retryTimes = 0;
    inline static OrderedMap<std::string, ContinentCountryTableData> continentCountryTableDic;
};
