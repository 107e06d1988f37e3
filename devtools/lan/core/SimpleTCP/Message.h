#pragma once

#include <string>

namespace lan::SimpleTCP {

enum class EventType { Connected = 0, Data = 1, Disconnected = 2 };
enum class DisconnectReason { None = 0, ConnectionFailed = 1, DisconnectPeerCalled = 2 };

// What a connection tells its owner. The client's connection has the id 0, the server's count from 1.
struct Message {
    int connectionId = 0;
    EventType eventType = EventType::Connected;
    std::string data;
    DisconnectReason disconnectReason = DisconnectReason::None;
};

}  // namespace lan::SimpleTCP
