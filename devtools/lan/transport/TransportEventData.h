#pragma once

#include <cstdint>
#include <string>

#include <boost/describe.hpp>

#include "base/Ptr.h"

namespace SimpleNetCore {

class Session;

enum class ENetworkEvent { DataEvent = 0, ConnectEvent = 1, DisconnectEvent = 2 };

BOOST_DEFINE_ENUM_CLASS(EDisconnectReason, ConnectionFailed, Timeout, HostUnreachable, NetworkUnreachable,
                        RemoteConnectionClose, DisconnectPeerCalled, ConnectionRejected, InvalidProtocol,
                        UnknownHost, Reconnect)

struct EDisconnectInfo {
    EDisconnectReason Reason = EDisconnectReason::ConnectionFailed;
    int SocketErrorCode = 0;  // the platform's; 0 is success
};

// What a transport reports: one received message, or that a connection came or went. The engine fills in the
// session.
struct TransportEventData {
    ENetworkEvent type = ENetworkEvent::DataEvent;
    int64_t connectionId = 0;
    std::string data;
    EDisconnectInfo disconnectInfo;
    Ptr<Session> session;
};

}  // namespace SimpleNetCore
