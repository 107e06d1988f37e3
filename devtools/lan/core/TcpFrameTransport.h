#pragma once

#include <mutex>

#include "devtools/lan/core/SimpleTCPTransport.h"

namespace lan {

// The transport that server and client use: the same frames, but of 16 KB at the most, and a client's
// disconnection tells the reason that was given for it.
class TcpFrameTransport : public SimpleTCPTransport {
public:
    static constexpr int MaxMessageSize = 16384;

    explicit TcpFrameTransport(bool isServer)
        : SimpleTCPTransport(isServer, {.MaxPacketLength = MaxMessageSize}) {}

    bool Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) override;

private:
    EDisconnectInfo TakeDisconnectInfo(const SimpleTCP::Message& message) override;

    std::mutex lock;
    EDisconnectInfo m_disconnectInfo;
};

}  // namespace lan
