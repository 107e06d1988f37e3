/*
 * Turns the location of the device into a region for the flow. OnFlowStart asks for the location,
 * ReciveIPDetail stores it, and RunDownloadRegionServer then goes through the addresses one at a
 * time, moving on whenever the download or the choice fails. ChooseRegion may call back at once or
 * only after pings, so the flow goes on from callbacks. It finishes with the region and the
 * address of its table in the flow's variables, or with an error when the addresses are used up.
 */
#include "network/region/DownloadRegionServerListFlowItem.h"

#include <algorithm>

#include "base/Logger.h"
#include "framework/core/GameInfoCollecter.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/tables/DataTableExtend.h"
#include "framework/util/OtherUtils.h"
#include "framework/util/SimpleFlowManager.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/json/JsonUtils.h"

void DownloadRegionServerListFlowItem::SetURLs(const std::optional<std::vector<std::string>>& urls) {
    if (!urls) Logger::Error("DownloadRegionServerListFlowItem.regionServerURLs is null!");
    // A missing list becomes an empty one, so the flow still starts and ends with the error in
    // RunDownloadRegionServer.
    regionServerURLs = urls.value_or(std::vector<std::string>());
}

void DownloadRegionServerListFlowItem::OnFlowStart(const Values&) {
    index = 0;
    StartLookup();
}

void DownloadRegionServerListFlowItem::StartLookup() {
    IPGeolocationManager::GetIPGeolocation({this, &DownloadRegionServerListFlowItem::ReciveIPDetail});
}

void DownloadRegionServerListFlowItem::ReciveIPDetail(const Ptr<IPGeolocationDetail>& detail) {
    if (!detail) {
        // Counting from 0, the first null asks once more and the second goes on without a
        // location. The choice then rests on the stored preference or on pings.
        if (++retryTimes < 2) {
            StartLookup();
            return;
        }
        retryTimes = 0;
        RunDownloadRegionServer();
        return;
    }
    iPGeolocationDetail = detail;
    if (detail->country_code == "CN") IsChinaIP = true;
    Logger::Log("IP地区：" + detail->ipv4 + " 国家:" + detail->country);
    GameInfoCollecter::AddNetworkStateInfoValue("Device IP", detail->ipv4);
    GameInfoCollecter::AddNetworkStateInfoValue("Device IP Country", detail->country);
    GameInfoCollecter::AddNetworkStateInfoValue("Device IP Country Code", detail->country_code);
    flowManager->SetVariable(P_IPGeolocationDetail, detail);
    RunDownloadRegionServer();
}

void DownloadRegionServerListFlowItem::RunDownloadRegionServer() {
    // Reached at once when the list is empty, otherwise after the last address has failed.
    if (index >= regionServerURLs.size()) {
        Finish("DownloadRegionServerList fail!");
        return;
    }
    // The stored preference wins over the looked-up country. With neither, the code stays empty
    // and ChooseRegion goes straight to the pings.
    std::string code = Preferences::GetString(P_Country_Code);
    if (code.empty() && iPGeolocationDetail) code = iPGeolocationDetail->country_code;
    Logger::Log("使用Country code:" + code);
    // Moved on before the request, so that a failure only has to call this method again. With two
    // addresses the third call ends the flow.
    const std::string url = regionServerURLs[index++];
    DownloadRegionServerList(
        url, code,
        RegionCallBack::Owned(
            this, [this, url](const std::string& error, const Ptr<GameServerAreaData>& region) {
                if (!error.empty()) {
                    Logger::Error("RunDownloadRegionServer url:" + url + "\n error:" + error);
                    // Errors of the choice come here as well as those of the download, so a table
                    // without a usable region also leads to the next address.
                    RunDownloadRegionServer();
                    return;
                }
                flowManager->SetVariable(P_GameServerAreaData, region);
                flowManager->SetVariable(P_GameServerAreaDataConfigURL, url);
                Finish();
            }));
}

void DownloadRegionServerListFlowItem::DownloadRegionServerList(const std::string& url,
                                                                const std::string& countryCode,
                                                                const RegionCallBack& OnCompleted) {
    // The code and the callback are captured by copy because the answer may come after this method
    // has returned.
    DataTableExtend::DownLoadTableConfig<GameServerAreaData>(
        url, [countryCode, OnCompleted](const auto& regions, const auto& error) {
            if (error) {
                Logger::Error("DownloadRegionServerList download fail!");
                OnCompleted("download fail! " + *error, nullptr);
            } else if (!regions || regions->empty()) {
                Logger::Error("DownloadRegionServerList GameServerAreaData is Empty!");
                OnCompleted("GameServerAreaData is Empty!", nullptr);
            } else {
                ChooseRegion(*regions, countryCode, OnCompleted);
            }
        });
}

void DownloadRegionServerListFlowItem::ChooseRegion(const std::vector<Ptr<GameServerAreaData>>& regions,
                                                    const std::string& countryCode,
                                                    const RegionCallBack& OnCompleted) {
    // The first match in the order of the table wins. True means that OnCompleted has already been
    // called, so the caller must return at once or it would be called twice.
    const auto choose = [&](const char* reason, const auto& serves) {
        const auto region = std::find_if(regions.begin(), regions.end(), serves);
        if (region == regions.end()) return false;
        Logger::Log(reason + (*region)->m_key);
        GameInfoCollecter::AddNetworkStateInfoValue("选定大区", (*region)->m_key);
        OnCompleted("", *region);
        return true;
    };
    if (!countryCode.empty() && choose("国家选定大区key：", [&](const Ptr<GameServerAreaData>& region) {
            return OtherUtils::ArrayContains(region->m_CountryCode, countryCode);
        }))
        return;
    // Also reached when the country is known but no region lists it. An empty code gives an empty
    // continent, which skips this step.
    const std::string continent = GetContinentByCountryCode(countryCode);
    if (!continent.empty() && choose("根据大洲选定大区key：", [&](const Ptr<GameServerAreaData>& region) {
            return region->m_ContinentName && OtherUtils::ArrayContains(*region->m_ContinentName, continent);
        }))
        return;

    Logger::Log(Concat("使用ping选择大区：", regions.size()));
    std::vector<std::string> hosts;
    for (const auto& region : regions)
        hosts.push_back(region->m_SpecialServerHost);
    // The result names only a host, so the region is looked up again by it; of two regions with
    // the same host the earlier is taken. The lambda holds its own copy of the regions because the
    // pings end later.
    TarvoPingManager::PingGetOptimalItem(
        hosts,
        [regions, OnCompleted](const TarvoPingManager::PingStatistics& best) {
            Logger::Log("选出最优Ping:" + best.ToString());
            for (const auto& region : regions)
                if (region->m_SpecialServerHost == best.host) return OnCompleted("", region);
            OnCompleted("Select Ping Result Error!", nullptr);
        },
        4, 4);
}

void DownloadRegionServerListFlowItem::LoadContinents() {
    Guard("ContinentCountryTable ", [] {
        const std::string text = TextResources::Read("ContinentCountryTable");
        const auto countries = JsonUtils::FromJson<std::vector<ContinentCountryTableData>>(text);
        if (!countries) throw Error("no table of countries");
        for (const ContinentCountryTableData& country : *countries) {
            // The first row of a country stays; a later one with the same code is logged and
            // dropped.
            if (continentCountryTableDic.Contains(country.country_code))
                Logger::Error("ContinentCountryTable has twice: " + country.country_code);
            else
                continentCountryTableDic[country.country_code] = country;
        }
    });
}

std::string DownloadRegionServerListFlowItem::GetContinentByCountryCode(const std::string& countryCode) {
    // Read at the first need and then shared by all objects. If reading fails the table stays
    // empty, and the next call tries again.
    if (continentCountryTableDic.IsEmpty()) LoadContinents();
    if (countryCode.empty()) return "";
    if (const auto* country = continentCountryTableDic.Find(countryCode)) return country->continent_name;
    Logger::Error("数据缺失，没有找到对应的大洲 countryCode：" + countryCode);
    // The same result as for an empty code, so ChooseRegion falls back to the pings.
    return "";
}
