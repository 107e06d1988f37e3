#pragma once

#include <functional>
#include <future>
#include <memory>
#include <string>
#include <vector>

#include "base/Types.h"
#include "engine/scene/Component.h"
#include "network/region/PlatformPing.h"

// Pings one host some times and reports each result, then all of them. It runs on an object of its own, in
// real time, and looks the host up without holding up a frame.
class TarvoPing : public Component {
public:
    enum class ErrorReason { None = 0, NetNotReachable = 1, UnreachableAddress = 2, TimeOut = 3 };
    BOOST_DESCRIBE_NESTED_ENUM(ErrorReason, None, NetNotReachable, UnreachableAddress, TimeOut)

    struct PingResult {
        bool isSuccess = false;
        ErrorReason errorReason = ErrorReason::None;
        std::string host;
        std::string ip;
        int pingTime = -1;  // milliseconds; -1: none was measured
    };
    struct Address {
        std::string ip;  // empty: there is none
        int family = -1;
    };
    using ResultCallBack = CallBack<const PingResult&>;
    using CompleteCallBack = CallBack<const std::vector<PingResult>&>;

    // Null, and no ping, without a host or the first callback.
    static Ref<TarvoPing> CreatePing(const std::string& host, const ResultCallBack& resultCallBack,
                                     const CompleteCallBack& onComplete, float timeout = 2, int runTimes = 1);
    // May take seconds. Throws Error for an unknown host.
    static Address ResolveHostNameToIP(const std::string& host);

    // 0: no network, 1: over the carrier, 2: over a local network.
    static int GetReachability();
    static void SetReachability(std::function<int()> ask);

private:
    struct PingRuntimeData {
        float currentUseTime = 0;
        float delayStartTime = 0;  // seconds until it is sent
        bool isFinish = false;
        ErrorReason errorReason = ErrorReason::None;
        std::unique_ptr<PlatformPing> ping;
    };

    void StartRun(const std::string& host, float timeout, int runTimes);
    void EachFrame() override;
    void WhenDestroyed() override;
    void StartPings();
    void RunPingAction(PingRuntimeData& run);
    void CallResult(PingRuntimeData& run);

    ResultCallBack s_pingResultCallback;
    CompleteCallBack s_OnComplete;
    std::string host;
    float timeout = 2;
    int runTimes = 0;
    std::future<Address> lookup;
    Address address;
    int network = 0;
    std::vector<PingRuntimeData> pingRuntimeDatas;
    std::vector<PingResult> pingResults;
};
