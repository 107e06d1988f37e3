/*
 * Runs each connection on two threads and gathers the messages of all connections in one queue.
 * ReceiveLoop stays on its caller's thread and turns payloads into messages, while SendLoop writes
 * what Queue has put into the token. Both directions count the memory of what waits, and the count
 * is raised before the item is queued, so that a fast consumer can't take it below zero.
 */
#include "devtools/lan/transport/SimpleTCP/Common.h"

#include <thread>

#include "base/Error.h"
#include "devtools/lan/transport/SimpleTCP/Logger.h"
#include "devtools/lan/transport/SimpleTCP/Utils.h"

namespace SimpleNetCore::SimpleTCP {

// An empty payload takes memory too.
static size_t CostOf(const std::string& payload) {
    return payload.size() + sizeof(Message);
}

bool Common::GetNextMessage(Message& message) {
    if (!receiveQueue.TryDequeue(message)) return false;
    message.connection->waitingBytes -= CostOf(message.data);
    waitingBytes -= CostOf(message.data);
    return true;
}

void Common::Report(Message message, const ClientToken& token) {
    message.connection = token.state;
    token.state->waitingBytes += CostOf(message.data);
    waitingBytes += CostOf(message.data);
    receiveQueue.Enqueue(std::move(message));
}

DisconnectReason Common::ReceiveLoop(int connectionId, ClientToken& token) {
    Report({connectionId, EventType::Connected}, token);
    DisconnectReason reason = DisconnectReason::ConnectionFailed;
    std::thread sender;
    try {
        sender = std::thread([&token] { SendLoop(token); });
        reason = token.session.StartReceive([&](std::string payload) {
            // Checked before the new payload is counted, so the sum may pass the limit by one
            // payload. The exception leaves StartReceive, and reason stays ConnectionFailed.
            if (isLimited && token.state->waitingBytes > settings.MaxReceivedBytes)
                throw Error("the peer sends faster than it is heard");
            Report({connectionId, EventType::Data, std::move(payload)}, token);
        });
    } catch (...) {
        Logger::LogError("ReceiveLoop Exception: connectionId=" + std::to_string(connectionId) +
                         " reason: " + CurrentErrorText());
    }
    // The sender may be blocked in a send or asleep: Disconnect ends the one, WakeSender the
    // other. The join keeps the thread from outliving the token it refers to.
    token.session.Disconnect(reason);
    token.WakeSender();
    if (sender.joinable()) sender.join();
    return reason;
}

void Common::SendLoop(ClientToken& token) {
    const size_t batch = 50;
    std::vector<std::string> messages;
    while (token.session.GetConnected()) {
        // Cleared before the queue is looked at: a message that comes after a failed look sets it
        // again, and the wait returns at once.
        token.sendPending = false;
        if (!token.sendQueue.TryDequeueNum(messages, batch)) {
            // The wake-up that follows a disconnect may fall just before the flag is cleared,
            // hence the second look at the connection.
            if (token.session.GetConnected()) token.sendPending.wait(false);
            continue;
        }
        if (!SendMessagesBlocking(token.session, messages)) break;
        // Counted off only when sent, so a batch in hand still weighs against the limit in Queue.
        for (const std::string& message : messages)
            token.unsentBytes -= CostOf(message);
    }
}

bool Common::SendMessagesBlocking(TCPSession& session, const std::vector<std::string>& messages) {
    try {
        std::string frames;
        // The payload "abc" becomes seven bytes: 0, 0, 0, 3 and the three letters.
        for (const std::string& message : messages)
            frames += Utils::IntToBytesBigEndian(int(message.size())) + message;
        return session.Send(frames);
    } catch (...) {
        Logger::LogError("Send: stream.Write exception: " + CurrentErrorText());
        session.Disconnect(DisconnectReason::ConnectionFailed);
        return false;
    }
}

bool Common::Queue(ClientToken& token, std::string data) const {
    if (data.size() > size_t(settings.MaxPacketLength)) {
        Logger::LogError("Send: the message is too large: " + std::to_string(data.size()) + " of " +
                         std::to_string(settings.MaxPacketLength) + " bytes");
        return false;
    }
    if (token.session.HasEnded()) return false;
    if (isLimited && token.unsentBytes > settings.MaxUnsentBytes) {
        token.session.Disconnect(DisconnectReason::ConnectionFailed);
        Logger::LogError("Send: the peer does not take what is sent to it");
        return false;
    }
    token.unsentBytes += CostOf(data);
    token.sendQueue.Enqueue(std::move(data));
    token.WakeSender();
    return true;
}

}  // namespace SimpleNetCore::SimpleTCP
