#pragma once

#include "devtools/lan/transport/SimpleTCPTransport.h"

namespace SimpleNetCore {

// The transport that server and client use: the same frames, but of 16 KB at the most, tight limits for peers
// that nobody knows yet, and a client's disconnection tells the reason that was given for it.
class TcpFrameTransport : public SimpleTCPTransport {
public:
    static constexpr int MaxMessageSize = 16384;
    static constexpr size_t MaxConnections = 4;
    // A client sends a heartbeat every 8 seconds.
    static constexpr int LongestSilence = 30'000;

    explicit TcpFrameTransport(bool isServer, int longestSilence = LongestSilence);

private:
    EDisconnectInfo TakeDisconnectInfo(const SimpleTCP::Message& message) override;
};

}  // namespace SimpleNetCore
