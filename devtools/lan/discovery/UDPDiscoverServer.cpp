#include "devtools/lan/discovery/UDPDiscoverServer.h"

namespace SimpleNetManager {

void UDPDiscoverServer::Start(int port, const std::string& content) {
    Close();
    ResponseData = content;
    udpServer.emplace("0.0.0.0", port);
    worker.Start(std::chrono::milliseconds(50), [this] { Answer(); });
}

void UDPDiscoverServer::Close() {
    worker.Stop();
    udpServer.reset();
}

void UDPDiscoverServer::Answer() const {
    const int mostAtOnce = 64;  // a flood must not keep the worker from stopping
    for (int i = 0; i < mostAtOnce; ++i) {
        const std::optional<UDPPackData> request = udpServer->Receive();
        if (!request) return;
        if (request->data == DiscoverRequest) udpServer->Send(request->iPEndPoint, ResponseData);
    }
}

}  // namespace SimpleNetManager
