#pragma once

#include <atomic>
#include <cstdint>
#include <string>

namespace SimpleNetCore {

// What one connection has sent and received, by kind of packet. Several threads count; a text may mix values
// of slightly different moments. Sizes are those of whole packets without the transport's framing.
struct NetStatistics {
    using Counter = std::atomic<int64_t>;

    // Local date and time, in ticks as DateTime counts them; 0 until it happens.
    Counter ConnectTime{0};
    Counter DisconnectTime{0};

    Counter ReceiveAllPackets{0};
    Counter ReceiveHeatBeatPackets{0};
    Counter ReceivePingPackets{0};
    Counter ReceiveDataPackets{0};
    Counter ReceiveAllBytes{0};
    Counter ReceiveDataBytes{0};
    Counter ReceivePingBytes{0};
    Counter ReceiveHeatBeatBytes{0};

    Counter SendAllPackets{0};
    Counter SendPingPackets{0};
    Counter SendHeatBeatPackets{0};
    Counter SendDataPackets{0};
    Counter SendAllBytes{0};
    Counter SendHeatBeatBytes{0};
    Counter SendPingBytes{0};
    Counter SendDataBytes{0};

    std::string ToString() const;
};

}  // namespace SimpleNetCore
