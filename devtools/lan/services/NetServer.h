#pragma once

#include "devtools/lan/discovery/UDPDiscoverServer.h"
#include "devtools/lan/services/ServiceManager.h"

namespace SimpleNetManager {

// The process's one LAN server, with its services and its answer to discovery. Main thread only.
class NetServer {
public:
    // Stops a running server first. False when the port can't be had.
    static bool Start(int port);
    static void Update(float deltaTime);
    static void Stop();

    // Null before the first start.
    static const Ptr<SimpleNetCore::NetworkServerManager>& GetNetManager();
    static ServiceManager& GetServiceManager();
    static UDPDiscoverServerManager& GetDiscoverServer();
};

}  // namespace SimpleNetManager
