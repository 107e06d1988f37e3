#pragma once

#include <string>

#include "devtools/lan/transport/TransportEventData.h"

namespace SimpleNetCore {

// Moves whole messages between the engine and its peers. All operations but Destroy may be called from any
// thread; none of them throws.
class INetworkTransport {
public:
    explicit INetworkTransport(bool isServer) : IsServer(isServer) {}
    virtual ~INetworkTransport() = default;

    // A server begins to listen; a client does nothing.
    virtual bool Start(int port) = 0;
    // True when the attempt has begun; its outcome comes as an event.
    virtual bool Connect(const std::string& address, int port) = 0;
    // The oldest event; false when there is none.
    virtual bool Receive(TransportEventData& eventData) = 0;
    virtual void Destroy() = 0;
    // A client has one connection and ignores the id.
    virtual bool Send(int64_t connectionId, std::string data) = 0;
    virtual bool Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) = 0;
    // The IP address of a server's peer; empty when it is gone.
    virtual std::string GetAddress(int64_t connectionId) = 0;

    bool IsServer;
};

}  // namespace SimpleNetCore
