#include "devtools/lan/discovery/UDPDiscoverClient.h"

#include "devtools/lan/core/NetDebug.h"

namespace SimpleNetManager {

void UDPDiscoverClient::Start(const NetworkInfo& network, int port) {
    sendThread.Stop();
    client.emplace(network.IPAddress, 0);
    const sockaddr_in broadcastIP = UdpSocket::EndPoint("255.255.255.255", port);
    sendThread.Start(std::chrono::milliseconds(700),
                     [this, broadcastIP] { client->Send(broadcastIP, DiscoverRequest); });
}

void UDPDiscoverClient::Close() {
    SimpleNetCore::NetDebug::Log("UDPDiscoverClient.Close");
    sendThread.Stop();
    client.reset();
}

}  // namespace SimpleNetManager
