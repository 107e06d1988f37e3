/*
 * Derives and prints figures from counters that are each read separately, so a report made while
 * other threads count may mix moments.
 */
#include "network/plugin/NetStatistics.h"

#include "base/Value.h"

uint64_t NetStatistics::GetPacketLossPercent() const {
    // Read once, so that the test for zero and the division see the same number: 1 lost of 3 sent
    // gives 33.
    const uint64_t sent = PacketsSent;
    return sent == 0 ? 0 : PacketLoss * 100 / sent;
}

void NetStatistics::Reset() {
    for (std::atomic<uint64_t>* counter :
         {&PacketsSent, &PacketsReceived, &BytesSent, &BytesReceived, &PacketLoss})
        *counter = 0;
}

std::string NetStatistics::ToString() const {
    return Concat("BytesReceived: ", BytesReceived.load(), "\nPacketsReceived: ", PacketsReceived.load(),
                  "\nBytesSent: ", BytesSent.load(), "\nPacketsSent: ", PacketsSent.load(),
                  "\nPacketLoss: ", PacketLoss.load(), "\nPacketLossPercent: ", GetPacketLossPercent(), "\n");
}
