#pragma once

#include <atomic>
#include <vector>

#include "devtools/lan/transport/SimpleTCP/TCPSession.h"
#include "framework/util/SafeQueue.h"

namespace SimpleNetCore::SimpleTCP {

// One connection with the frames that wait to be sent on it.
struct ClientToken {
    explicit ClientToken(const SocketSettings& settings, int acceptedSocket = -1)
        : session(settings, acceptedSocket) {}

    void WakeSender() {
        sendPending = true;
        sendPending.notify_all();
    }

    TCPSession session;
    SafeQueue<std::string> sendQueue;
    std::atomic<bool> sendPending{false};
    std::atomic<size_t> unsentBytes{0};
    const std::shared_ptr<ConnectionState> state = std::make_shared<ConnectionState>();
};

// What client and server share: the queue that their owner drains, and the work of one connection.
class Common {
public:
    Common(const SocketSettings& settings, bool isLimited) : settings(settings), isLimited(isLimited) {}

    // The oldest event or payload; false when there is none.
    bool GetNextMessage(Message& message);
    size_t ReceiveQueueCount() const { return receiveQueue.Count(); }

protected:
    // Serves a connection until it ends: announces it, queues what it receives, and sends what is queued.
    DisconnectReason ReceiveLoop(int connectionId, ClientToken& token);
    void Report(Message message, const ClientToken& token);
    // False for a payload that is too large, and for a connection that has ended or is too far behind.
    bool Queue(ClientToken& token, std::string data) const;

    const SocketSettings settings;
    std::atomic<size_t> waitingBytes{0};  // of all connections, also those that have ended

private:
    static void SendLoop(ClientToken& token);
    static bool SendMessagesBlocking(TCPSession& session, const std::vector<std::string>& messages);

    const bool isLimited;
    SafeQueue<Message> receiveQueue;
};

}  // namespace SimpleNetCore::SimpleTCP
