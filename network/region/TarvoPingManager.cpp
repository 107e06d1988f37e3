/*
 * Turns the single results of TarvoPing into statistics and a text report, and compares hosts by
 * them. Ping starts one TarvoPing, adds a line to the report for each result, and sums up with
 * Summarise at the end. PingGetOptimalItem calls Ping for each host and gathers the statistics;
 * the last to arrive triggers SelectPingResult. What the callbacks share lives in shared pointers
 * that they hold, so it outlasts the calls that made it.
 */
#include "network/region/TarvoPingManager.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/Value.h"
#include "network/region/TarvoPing.h"

namespace {

using PingStatistics = TarvoPingManager::PingStatistics;

std::string CountLine(const PingStatistics& s) {
    return Concat("Ping Times:", s.pingTimes, " Pass Times:", s.pingPass, "\n");
}

std::string TimeLine(const PingStatistics& s) {
    // Without a reply the minimum is still -1 and the average means nothing, so the line is left
    // out.
    if (s.pingPass == 0) return "";
    return Concat("Min Ping:", s.minPingTime, "ms Max Ping:", s.maxPingTime, "ms AVG:", s.averagePingTime,
                  "\n");
}

// Failed pings count in pingTimes but not in the times. Replies of 30 and 45 ms and one timeout
// give 3 pings, 2 passes, minimum 30, maximum 45 and, as whole numbers are divided, an average of
// 75 / 2 = 37.
PingStatistics Summarise(const std::string& host, const std::vector<TarvoPing::PingResult>& results) {
    PingStatistics s{.host = host, .pingTimes = int(results.size())};
    int sum = 0;
    for (const auto& result : results) {
        s.ip = result.ip;
        if (!result.isSuccess) continue;
        s.pingPass++;
        sum += result.pingTime;
        s.maxPingTime = std::max(s.maxPingTime, result.pingTime);
        // -1 means that no time has been seen yet; a plain std::min would keep it for good.
        s.minPingTime = s.minPingTime < 0 ? result.pingTime : std::min(s.minPingTime, result.pingTime);
    }
    if (s.pingPass > 0) s.averagePingTime = sum / s.pingPass;
    return s;
}

}  // namespace

std::string TarvoPingManager::PingStatistics::ToString() const {
    return "Ping:" + host + "\n" + CountLine(*this) + TimeLine(*this);
}

void TarvoPingManager::Ping(const std::string& host, float timeout, int runTimes,
                            const PingCallBack& callBack) {
    // Shared, because addLine and finish write to the same text after Ping has returned.
    const auto report = MakePtr<std::string>("Start Ping " + host + "\n");
    const auto finish = [host, report, callBack](const PingStatistics& statistics) {
        *report += CountLine(statistics) + TimeLine(statistics);
        if (callBack.IsEmpty())
            Logger::Log(*report);
        else
            callBack(*report, statistics);
    };
    const auto addLine = [report](const TarvoPing::PingResult& result) {
        const std::string outcome = result.isSuccess ? "Success" : EnumName(result.errorReason);
        *report += Concat("return:", outcome, " time:", result.pingTime, "\n");
    };
    const auto complete = [host, finish](const std::vector<TarvoPing::PingResult>& results) {
        finish(Summarise(host, results));
    };
    // CreatePing refuses an empty host. Finishing here with no passes makes sure that the callback
    // still comes, which PingGetOptimalItem needs to reach its count.
    if (!TarvoPing::CreatePing(host, addLine, complete, timeout, runTimes))
        finish({.host = host, .pingTimes = runTimes});
}

void TarvoPingManager::PingGetOptimalItem(const std::vector<std::string>& hostList,
                                          const OptimalCallBack& callBack, float timeout, int runTimes) {
    if (hostList.empty()) {
        Logger::Error("hostList is Empty!");
        SelectPingResult({}, callBack);
        return;
    }
    // Filled in the order in which hosts finish, not that of hostList, so of equals the one that
    // finished first wins. The count is of entries, so a host listed twice is waited for twice.
    const auto arrived = MakePtr<std::vector<PingStatistics>>();
    for (const std::string& host : hostList)
        Ping(host, timeout, runTimes,
             [arrived, callBack, count = hostList.size()](const std::string&,
                                                          const PingStatistics& statistics) {
                 arrived->push_back(statistics);
                 if (arrived->size() == count) SelectPingResult(*arrived, callBack);
             });
}

void TarvoPingManager::SelectPingResult(const std::vector<PingStatistics>& statistics,
                                        const OptimalCallBack& callBack) {
    // Lower is better. Of 4 pings, 2 replies give rank 0, one gives 1 and none gives 2. Doubling
    // avoids rounding: 2 of 5 is 4 >= 5, so rank 1, where 5 / 2 would have let it pass. Hosts
    // without replies need a rank of their own, or their average of 0 would look quickest.
    const auto rank = [](const PingStatistics& s) {
        if (s.pingPass == 0) return 2;
        return s.pingPass * 2 >= s.pingTimes ? 0 : 1;
    };
    const auto best =
        std::min_element(statistics.begin(), statistics.end(), [&](const auto& a, const auto& b) {
            return std::pair(rank(a), a.averagePingTime) < std::pair(rank(b), b.averagePingTime);
        });
    // An empty list gives default statistics with an empty host. If no host replied, one of them
    // is still passed on, so callers have to look at pingPass.
    callBack(best == statistics.end() ? PingStatistics() : *best);
}
