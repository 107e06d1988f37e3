/*
 * Declares a transport that owns either a TCP server or a TCP client and offers both through one
 * interface; subclasses adjust its limits and how an end is explained.
 */
#pragma once

#include <memory>

#include "devtools/lan/transport/INetworkTransport.h"
#include "devtools/lan/transport/SimpleTCP/Client.h"
#include "devtools/lan/transport/SimpleTCP/Server.h"

namespace SimpleNetCore {

// The transport over length-prefixed TCP frames of up to 50 MB.
class SimpleTCPTransport : public INetworkTransport {
public:
    // Uses the default settings.
    explicit SimpleTCPTransport(bool isServer) : SimpleTCPTransport(isServer, {}) {}

    bool Start(int port) override;
    bool Connect(const std::string& address, int port) override;
    bool Receive(TransportEventData& eventData) override;
    void Destroy() override;
    bool Send(int64_t connectionId, std::string data) override;
    bool Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) override;
    std::string GetAddress(int64_t connectionId) override;

protected:
    // For subclasses that need other limits.
    SimpleTCPTransport(bool isServer, const SimpleTCP::SocketSettings& settings);

    // Receive calls this for connects and payloads too, so an override has to check the event
    // type.
    virtual EDisconnectInfo TakeDisconnectInfo(const SimpleTCP::Message& message);

    // Only the side chosen at construction is set, and Destroy empties both.
    std::unique_ptr<SimpleTCP::Server> server;
    std::unique_ptr<SimpleTCP::Client> client;
};

}  // namespace SimpleNetCore
