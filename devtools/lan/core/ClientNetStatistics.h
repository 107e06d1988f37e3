#pragma once

#include <string>
#include <vector>

#include "base/Ptr.h"
#include "devtools/lan/core/NetStatistics.h"

namespace SimpleNetCore {

// The history of a client's connections since it was last told to connect. Main thread only.
class ClientNetStatistics {
public:
    void MarkConnected();
    void MarkDisconnect();

    int64_t GetReceiveDataPackets() const { return Sum(&NetStatistics::ReceiveDataPackets); }
    int64_t GetSendDataPackets() const { return Sum(&NetStatistics::SendDataPackets); }
    int64_t GetReceiveHeatBeatPackets() const { return Sum(&NetStatistics::ReceiveHeatBeatPackets); }
    int64_t GetSendHeatBeatPackets() const { return Sum(&NetStatistics::SendHeatBeatPackets); }
    std::string ToString() const;

    int ConnectTimes = 0;
    int DisconnectTimes = 0;
    // Between a disconnection and the next connection, in ticks of 100 ns.
    int64_t AllNoConnnectTime = 0;
    std::vector<Ptr<NetStatistics>> details;  // one a connection

private:
    int64_t Sum(NetStatistics::Counter NetStatistics::*counter) const;

    int64_t lastDisconnectTime = -1;
};

}  // namespace SimpleNetCore
