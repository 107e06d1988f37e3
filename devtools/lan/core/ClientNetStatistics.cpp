#include "devtools/lan/core/ClientNetStatistics.h"

#include "base/Value.h"
#include "devtools/lan/core/Ticks.h"
#include "framework/util/time/DateTime.h"

namespace SimpleNetCore {

void ClientNetStatistics::MarkConnected() {
    if (lastDisconnectTime != -1) AllNoConnnectTime += GetTicks() - lastDisconnectTime;
    ++ConnectTimes;
}

void ClientNetStatistics::MarkDisconnect() {
    lastDisconnectTime = GetTicks();
    ++DisconnectTimes;
}

int64_t ClientNetStatistics::Sum(NetStatistics::Counter NetStatistics::*counter) const {
    int64_t sum = 0;
    for (const auto& connection : details)
        sum += (*connection).*counter;
    return sum;
}

std::string ClientNetStatistics::ToString() const {
    return Concat("ConnectTimes:", ConnectTimes, "\nDisconnectTimes:", DisconnectTimes,
                  "\nReceiveDataPackets:", GetReceiveDataPackets(),
                  "\nSendDataPackets:", GetSendDataPackets(),
                  "\nReceiveHeatBeatPackets:", GetReceiveHeatBeatPackets(),
                  "\nSendHeatBeatPackets:", GetSendHeatBeatPackets(),
                  "\nAllNoConnnectTime(s):", AllNoConnnectTime / DateTime::TicksPerSecond);
}

}  // namespace SimpleNetCore
