#pragma once

#include <atomic>
#include <memory>
#include <string>

namespace SimpleNetCore::SimpleTCP {

enum class EventType { Connected = 0, Data = 1, Disconnected = 2 };
enum class DisconnectReason { None = 0, ConnectionFailed = 1, DisconnectPeerCalled = 2 };

// What a connection shares with its messages, which may outlive it in the queue.
struct ConnectionState {
    std::atomic<size_t> waitingBytes{0};  // received, and not yet taken by the owner
    std::atomic<int> ownerReason{-1};     // the owner's own code for why it disconnected
};

// What a connection tells its owner. The client's connection has the id 0, the server's count from 1.
struct Message {
    int connectionId = 0;
    EventType eventType = EventType::Connected;
    std::string data;
    DisconnectReason disconnectReason = DisconnectReason::None;
    std::shared_ptr<ConnectionState> connection;
};

}  // namespace SimpleNetCore::SimpleTCP
