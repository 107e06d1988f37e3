/*
 * Narrows the general TCP transport to small frames and tight limits, and reports the owner's
 * reason for a disconnection.
 */
#include "devtools/lan/transport/TcpFrameTransport.h"

namespace SimpleNetCore {

TcpFrameTransport::TcpFrameTransport(bool isServer, int longestSilence)
    : SimpleTCPTransport(isServer, {.ReceiveTimeout = longestSilence,
                                    .MaxPacketLength = MaxMessageSize,
                                    .MaxReceivedBytes = 256 << 10,
                                    .MaxUnsentBytes = 512 << 10,
                                    .MaxConnections = MaxConnections}) {}

EDisconnectInfo TcpFrameTransport::TakeDisconnectInfo(const SimpleTCP::Message& message) {
    const int reason = message.connection->ownerReason;
    // The state is shared by all messages of a connection, so payloads still queued would show the
    // reason too. -1 means that none was given.
    if (message.eventType != SimpleTCP::EventType::Disconnected || reason < 0) return {};
    return {EDisconnectReason(reason)};
}

}  // namespace SimpleNetCore
