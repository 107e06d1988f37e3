#pragma once

#include <atomic>
#include <vector>

#include "devtools/lan/core/SimpleTCP/TCPSession.h"
#include "framework/util/SafeQueue.h"

namespace lan::SimpleTCP {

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
};

// What client and server share: the queue that their owner drains, and the work of one connection.
class Common {
public:
    explicit Common(const SocketSettings& settings) : settings(settings) {}

    // The oldest event or payload; false when there is none.
    bool GetNextMessage(Message& message) { return receiveQueue.TryDequeue(message); }
    size_t ReceiveQueueCount() const { return receiveQueue.Count(); }

protected:
    // Serves a connection until it ends: announces it, queues what it receives, and sends what is queued.
    DisconnectReason ReceiveLoop(int connectionId, ClientToken& token);
    // Too large a payload is reported and dropped.
    void Queue(ClientToken& token, std::string data) const;

    const SocketSettings settings;
    SafeQueue<Message> receiveQueue;

private:
    static void SendLoop(ClientToken& token);
    static bool SendMessagesBlocking(TCPSession& session, const std::vector<std::string>& messages);
};

}  // namespace lan::SimpleTCP
