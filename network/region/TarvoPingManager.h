#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"

// Measures how near hosts are and finds the best of several.
class TarvoPingManager {
public:
    struct PingStatistics {
        std::string host;
        std::string ip;
        int pingTimes = 0;
        int pingPass = 0;     // so many came back
        int maxPingTime = 0;  // milliseconds, of those
        int minPingTime = -1;
        int averagePingTime = 0;

        std::string ToString() const;
    };
    // The report as text, and the same in numbers.
    using PingCallBack = CallBack<const std::string&, const PingStatistics&>;
    using OptimalCallBack = CallBack<const PingStatistics&>;

    // Without a callback the report is logged. The number of pings is at least 1.
    static void Ping(const std::string& host, float timeout, int runTimes, const PingCallBack& callBack = {});
    // Several choices may run at once.
    static void PingGetOptimalItem(const std::vector<std::string>& hostList, const OptimalCallBack& callBack,
                                   float timeout = 2, int runTimes = 4);
    // The quickest of those that answered at least half of the pings; else of those that answered at all. The
    // earlier one of equals.
    static void SelectPingResult(const std::vector<PingStatistics>& statistics,
                                 const OptimalCallBack& callBack);
};
