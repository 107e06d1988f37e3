#include "devtools/lan/core/TcpFrameTransport.h"

#include <utility>

namespace lan {

bool TcpFrameTransport::Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) {
    // Without a connection, or an end of one that waits to be told, the reason would stick to the next one.
    if (client && (client->IsActive() || client->ReceiveQueueCount() > 0)) {
        std::lock_guard guard(lock);
        m_disconnectInfo = {disconnectReason, 0};
    }
    return SimpleTCPTransport::Disconnect(connectionId, disconnectReason);
}

EDisconnectInfo TcpFrameTransport::TakeDisconnectInfo(const SimpleTCP::Message& message) {
    std::lock_guard guard(lock);
    if (message.eventType != SimpleTCP::EventType::Disconnected) return m_disconnectInfo;
    return std::exchange(m_disconnectInfo, {});
}

}  // namespace lan
