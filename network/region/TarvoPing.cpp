/*
 * Pings a host several times without blocking a frame. CreatePing puts the component on a new
 * object, and StartRun begins the name lookup in the background. EachFrame polls that lookup, lets
 * StartPings create one run per ping, and then moves the runs on through RunPingAction. Finished
 * runs are reported by CallResult, which also collects the results. After the last one the
 * completion callback gets them all and the object destroys itself.
 */
#include "network/region/TarvoPing.h"

#include <arpa/inet.h>
#include <netdb.h>

#include <chrono>
#include <cstdio>
#include <utility>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/scene/GameObject.h"
#include "framework/core/SystemFacts.h"
#include "framework/util/RunDetached.h"

namespace {

// While this is empty, GetReachability asks SystemFacts.
std::function<int()> s_askReachability;

// Full length: eight groups of four digits.
std::string AddressText(const sockaddr& address) {
    if (address.sa_family == AF_INET) {
        char text[INET_ADDRSTRLEN] = "";
        inet_ntop(AF_INET, &reinterpret_cast<const sockaddr_in&>(address).sin_addr, text, sizeof text);
        return text;
    }
    const uint8_t* bytes = reinterpret_cast<const sockaddr_in6&>(address).sin6_addr.s6_addr;
    std::string text;
    for (int i = 0; i < 16; i++) {
        // Room for two hex digits and the terminator. A colon goes before each even byte but the
        // first, so ::1 becomes 0000:0000:0000:0000:0000:0000:0000:0001.
        char digits[4];
        std::snprintf(digits, sizeof digits, "%02x", bytes[i]);
        text += (i > 0 && i % 2 == 0 ? ":" : "") + std::string(digits);
    }
    return text;
}

}  // namespace

Ref<TarvoPing> TarvoPing::CreatePing(const std::string& host, const ResultCallBack& resultCallBack,
                                     const CompleteCallBack& onComplete, float timeout, int runTimes) {
    if (host.empty() || resultCallBack.IsEmpty()) return nullptr;
    Ref<TarvoPing> ping = GameObject::Create("[TarvoPing]")->AddComponent<TarvoPing>();
    ping->s_pingResultCallback = resultCallBack;
    ping->s_OnComplete = onComplete;
    ping->StartRun(host, timeout, runTimes);
    return ping;
}

TarvoPing::Address TarvoPing::ResolveHostNameToIP(const std::string& host) {
    addrinfo* found = nullptr;
    const int problem = getaddrinfo(host.c_str(), nullptr, nullptr, &found);
    if (problem != 0) throw Error(gai_strerror(problem));
    Address address;
    // Takes the first IPv4 or IPv6 entry, the two families that AddressText can read. With
    // neither, ip stays empty and family -1.
    for (const addrinfo* entry = found; entry && address.ip.empty(); entry = entry->ai_next)
        if (entry->ai_family == AF_INET || entry->ai_family == AF_INET6)
            address = {AddressText(*entry->ai_addr), entry->ai_family};
    freeaddrinfo(found);
    return address;
}

int TarvoPing::GetReachability() {
    return s_askReachability ? s_askReachability() : SystemFacts::GetReachability();
}

void TarvoPing::SetReachability(std::function<int()> ask) {
    s_askReachability = std::move(ask);
}

void TarvoPing::StartRun(const std::string& hostName, float seconds, int times) {
    // With no run to make, lookup stays invalid, so EachFrame finds nothing to do and no callback
    // comes before the object goes.
    if (times < 1) {
        Logger::Error(Concat("Ping runTimes cant < 1, now:", times));
        GetGameObject()->DestroyAfter(1);
        return;
    }
    host = hostName;
    timeout = seconds;
    runTimes = times;
    // The lambda copies host, so the lookup needs nothing of this component, which may be
    // destroyed first.
    lookup = RunDetached([host = host] { return ResolveHostNameToIP(host); });
}

void TarvoPing::StartPings() {
    try {
        // Rethrows what the lookup threw, and leaves the future invalid, so EachFrame gets here
        // just once.
        address = lookup.get();
    } catch (...) {
        Logger::Error(host + " Dns.GetHostAddresses:" + CurrentErrorText());
    }
    Logger::Log(Concat("host :", host, " to ip :", address.ip, " AddressFamily:", address.family));
    network = GetReachability();
    for (int i = 1; i <= runTimes; i++) {
        PingRuntimeData& run = pingRuntimeDatas.emplace_back();
        // Spaces the pings out: three runs wait 0.05, 0.10 and 0.15 seconds. Without an address
        // they start out finished, so each still gives a result and the completion callback still
        // comes.
        run.delayStartTime = float(i) * 0.05f;
        run.isFinish = address.ip.empty();
        if (run.isFinish) run.errorReason = ErrorReason::UnreachableAddress;
    }
}

void TarvoPing::EachFrame() {
    if (lookup.valid() && lookup.wait_for(std::chrono::seconds(0)) == std::future_status::ready) StartPings();

    std::vector<PingRuntimeData> finished, running;
    // The list is moved out and rebuilt before the callbacks run, so they never meet it half
    // sorted. A run that RunPingAction finishes now is reported on the next frame.
    for (PingRuntimeData& run : std::exchange(pingRuntimeDatas, {})) {
        if (run.isFinish) {
            finished.push_back(std::move(run));
            continue;
        }
        if (run.delayStartTime > 0)
            run.delayStartTime -= GameTime::GetUnscaledDeltaTime();
        else
            RunPingAction(run);
        running.push_back(std::move(run));
    }
    pingRuntimeDatas = std::move(running);
    for (PingRuntimeData& run : finished)
        CallResult(run);
    // Passes on the frame that reports the last run and not again, since there are no runs left to
    // finish.
    if (finished.empty() || !pingRuntimeDatas.empty()) return;
    s_OnComplete(pingResults);
    GetGameObject()->DestroyAfter(0.5f);
}

void TarvoPing::RunPingAction(PingRuntimeData& run) {
    if (!run.ping) run.ping = PlatformPing::Create(address.ip);
    // The order decides the outcome: a missing network ends the run first, and a reply is looked
    // for before the timeout, so one that arrives on the last frame still counts. With frames of
    // 0.5 seconds and a timeout of 2, four calls without a reply bring currentUseTime to 2.0 and
    // the fifth gives up. Asking for the network again lets the other runs use the new state.
    if (network != 1 && network != 2) {
        run.errorReason = ErrorReason::NetNotReachable;
        network = GetReachability();
    } else if (run.ping->IsDone()) {
        if (run.ping->GetTime() < 0) run.errorReason = ErrorReason::TimeOut;
    } else if (run.currentUseTime < timeout) {
        run.currentUseTime += GameTime::GetUnscaledDeltaTime();
        return;
    } else {
        network = GetReachability();
        run.errorReason = network == 0 ? ErrorReason::NetNotReachable : ErrorReason::TimeOut;
    }
    run.isFinish = true;
}

void TarvoPing::CallResult(PingRuntimeData& run) {
    // The time is -1 for a run that never got a ping, as after a failed lookup.
    const PingResult result{run.errorReason == ErrorReason::None, run.errorReason, host, address.ip,
                            run.ping ? run.ping->GetTime() : -1};
    pingResults.push_back(result);
    run.ping = nullptr;
    s_pingResultCallback(result);
}

void TarvoPing::WhenDestroyed() {
    // Runs still open are dropped without a result, and their pings go with them, since each run
    // owns its own.
    s_pingResultCallback = nullptr;
    pingRuntimeDatas.clear();
    pingResults.clear();
}
