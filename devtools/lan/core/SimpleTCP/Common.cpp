#include "devtools/lan/core/SimpleTCP/Common.h"

#include <thread>

#include "base/Error.h"
#include "devtools/lan/core/EndianBitConverter.h"
#include "devtools/lan/core/SimpleTCP/Logger.h"

namespace lan::SimpleTCP {

DisconnectReason Common::ReceiveLoop(int connectionId, ClientToken& token) {
    receiveQueue.Enqueue({connectionId, EventType::Connected});
    DisconnectReason reason = DisconnectReason::ConnectionFailed;
    std::thread sender;
    try {
        sender = std::thread([&token] { SendLoop(token); });
        reason = token.session.Receive([&](std::string payload) {
            receiveQueue.Enqueue({connectionId, EventType::Data, std::move(payload)});
        });
    } catch (...) {
        Logger::LogError("ReceiveLoop Exception: connectionId=" + std::to_string(connectionId) +
                         " reason: " + CurrentErrorText());
    }
    token.session.Disconnect(reason);
    token.WakeSender();
    if (sender.joinable()) sender.join();
    return reason;
}

void Common::SendLoop(ClientToken& token) {
    const size_t batch = 50;
    std::vector<std::string> messages;
    while (token.session.GetConnected()) {
        token.sendPending = false;
        if (!token.sendQueue.TryDequeueNum(messages, batch)) {
            if (token.session.GetConnected()) token.sendPending.wait(false);
        } else if (!SendMessagesBlocking(token.session, messages)) {
            break;
        }
    }
}

bool Common::SendMessagesBlocking(TCPSession& session, const std::vector<std::string>& messages) {
    try {
        const EndianBitConverter bigEndian(ByteOrder::BigEndian);
        std::string frames;
        for (const std::string& message : messages)
            frames += bigEndian.GetBytes(int(message.size())) + message;
        return session.Send(frames);
    } catch (...) {
        Logger::LogError("Send: stream.Write exception: " + CurrentErrorText());
        session.Disconnect(DisconnectReason::ConnectionFailed);
        return false;
    }
}

void Common::Queue(ClientToken& token, std::string data) const {
    if (data.size() > size_t(settings.MaxPacketLength)) {
        Logger::LogError("Send: the message is too large: " + std::to_string(data.size()) + " of " +
                         std::to_string(settings.MaxPacketLength) + " bytes");
        return;
    }
    token.sendQueue.Enqueue(std::move(data));
    token.WakeSender();
}

}  // namespace lan::SimpleTCP
