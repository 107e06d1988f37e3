#pragma once

#include <atomic>
#include <cstdint>
#include <string>

// What went over a connection. Any thread may count.
class NetStatistics {
public:
    std::atomic<uint64_t> PacketsSent = 0;
    std::atomic<uint64_t> PacketsReceived = 0;
    std::atomic<uint64_t> BytesSent = 0;
    std::atomic<uint64_t> BytesReceived = 0;
    std::atomic<uint64_t> PacketLoss = 0;
    std::atomic<uint64_t> SequencedPacketLoss = 0;

    uint64_t GetPacketLossPercent() const;
    // All but SequencedPacketLoss.
    void Reset();
    std::string ToString() const;
};
