#pragma once

#include "devtools/lan/discovery/NetUtils.h"
#include "devtools/lan/discovery/UdpSocket.h"
#include "framework/util/Worker.h"

namespace SimpleNetManager {

// Broadcasts the discovery request from one local address, again and again. Replies wait in the socket's own
// buffer, which the system bounds.
class UDPDiscoverClient {
public:
    void Start(const NetworkInfo& network, int port);
    void Close();
    // The oldest reply, or null.
    std::optional<UDPPackData> TakeReply() const { return client ? client->Receive() : std::nullopt; }

private:
    std::optional<UdpSocket> client;
    Worker sendThread;
};

}  // namespace SimpleNetManager
