#pragma once

#include "devtools/lan/discovery/DiscoveryPeerManager.h"
#include "devtools/lan/login/PlayerManager.h"
#include "devtools/lan/services/ClientControllerManager.h"

namespace SimpleNetManager {

// The process's one LAN client: it finds servers, connects to one and runs its controllers. Main thread only.
class NetClient {
public:
    // Called at the end of Init.
    inline static CallBack<> OnInit;

    // Stops a running client first, then begins to look for servers on the port.
    static void Init(int port);
    // Begins to connect; throws before Init.
    static void Start(const std::string& ip);
    static void Update(float deltaTime);
    static void Stop();

    // Null before Init.
    static const Ptr<SimpleNetCore::NetworkClientManager>& GetNetManager();
    static DiscoveryPeerManager& GetDiscoveryServerManager();
    static ClientControllerManager& GetControllerManager();
    // Null unless logged in.
    static Ptr<Player> GetPlayer();
};

}  // namespace SimpleNetManager
