/*
 * Fits the TCP server and client to the network transport interface, with one of the two behind
 * each object. Calls go to the side that IsServer names, and Receive turns that side's queued
 * messages into transport events one at a time. After Destroy neither side is left: Receive finds
 * nothing, and calls that need a side fail in Require.
 */
#include "devtools/lan/transport/SimpleTCPTransport.h"

#include "base/Error.h"
#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/transport/SimpleTCP/Logger.h"

namespace SimpleNetCore {

template <class T>
static T& Require(const std::unique_ptr<T>& side) {
    // Throws instead of handing out a null reference, so it is called inside the functions given
    // to Guard.
    if (!side)
        throw Error(std::is_same_v<T, SimpleTCP::Client> ? "the transport has no client"
                                                         : "the transport has no server");
    return *side;
}

SimpleTCPTransport::SimpleTCPTransport(bool isServer, const SimpleTCP::SocketSettings& settings)
    : INetworkTransport(isServer) {
    // The hooks are static and so shared by all transports in the process. They are set before a
    // side exists that could log.
    SimpleTCP::Logger::Log = [](const std::string& text) { NetDebug::Log(text); };
    SimpleTCP::Logger::LogWarning = [](const std::string& text) { NetDebug::LogWarning(text); };
    SimpleTCP::Logger::LogError = [](const std::string& text) { NetDebug::LogError(text); };
    if (isServer)
        server = std::make_unique<SimpleTCP::Server>(settings);
    else
        client = std::make_unique<SimpleTCP::Client>(settings);
}

bool SimpleTCPTransport::Start(int port) {
    // A client has nothing to listen on; its work begins with Connect.
    if (!IsServer) return true;
    return server && server->Start(port);
}

bool SimpleTCPTransport::Connect(const std::string& address, int port) {
    return NetDebug::Guard("", [&] { Require(client).Connect(address, port); });
}

bool SimpleTCPTransport::Send(int64_t connectionId, std::string data) {
    // Stays false if the call throws before it has an answer. On a server, true means that the
    // message was queued, not that it was sent.
    bool isTaken = false;
    NetDebug::Guard("", [&] {
        isTaken = IsServer ? Require(server).Send(int(connectionId), std::move(data))
                           : Require(client).Send(std::move(data));
    });
    return isTaken;
}

std::string SimpleTCPTransport::GetAddress(int64_t connectionId) {
    return server ? server->GetClientAddress(int(connectionId)) : "";
}

bool SimpleTCPTransport::Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) {
    return NetDebug::Guard("", [&] {
        // The server is not told the reason; only the client receives it, as a number.
        if (IsServer)
            Require(server).Disconnect(int(connectionId));
        else
            Require(client).Disconnect(int(disconnectReason));
    });
}

bool SimpleTCPTransport::Receive(TransportEventData& eventData) {
    eventData = {};
    SimpleTCP::Message message;
    // The owner has to call this repeatedly, as each call takes one message at most.
    if (!(server ? server->GetNextMessage(message) : client && client->GetNextMessage(message))) return false;
    switch (message.eventType) {
        case SimpleTCP::EventType::Connected:
            eventData.type = ENetworkEvent::ConnectEvent;
            break;
        case SimpleTCP::EventType::Data:
            eventData.type = ENetworkEvent::DataEvent;
            break;
        case SimpleTCP::EventType::Disconnected:
            eventData.type = ENetworkEvent::DisconnectEvent;
            break;
    }
    eventData.connectionId = message.connectionId;
    // Asked for every kind of event, and before the data is moved out, so that an override sees
    // the whole message.
    eventData.disconnectInfo = TakeDisconnectInfo(message);
    eventData.data = std::move(message.data);
    return true;
}

EDisconnectInfo SimpleTCPTransport::TakeDisconnectInfo(const SimpleTCP::Message& message) {
    if (message.disconnectReason == SimpleTCP::DisconnectReason::DisconnectPeerCalled)
        return {EDisconnectReason::DisconnectPeerCalled};
    // The default stands for ConnectionFailed with error code 0.
    return {};
}

void SimpleTCPTransport::Destroy() {
    // The server's destructor stops it and waits for its threads, so this may block for a while.
    // Messages not yet received are lost.
    server.reset();
    client.reset();
}

}  // namespace SimpleNetCore
