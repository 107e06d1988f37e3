#pragma once

#include <list>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "devtools/lan/discovery/RemoteDeviceInfo.h"
#include "devtools/lan/discovery/UDPDiscoverClient.h"

namespace SimpleNetManager {

// Looks for servers from every local address, and keeps a table of those that answer. Main thread only.
class DiscoveryPeerManager {
public:
    void Start(int port);
    // Takes at most one reply from each address, and drops the devices that have been silent too long.
    void Update(float deltaTime);
    // The table stays as it is.
    void Close();

    void SetTimeOut(float seconds) { timeOut = seconds; }
    std::vector<Ptr<RemoteTagetInfo>> GetDiscoverPeers() const { return discoverPeerTimeoutDic; }

    CallBack<const Ptr<RemoteTagetInfo>&> OnServerDiscover;
    CallBack<const Ptr<RemoteTagetInfo>&> OnServerLoseFind;
    std::vector<NetworkInfo> networkInfos = NetUtils::GetAllLocalNetworks();

private:
    void AddPeer(const UDPPackData& reply);
    void Age(float deltaTime);

    std::vector<Ptr<RemoteTagetInfo>> discoverPeerTimeoutDic;
    float timeOut = 3;
    std::list<UDPDiscoverClient> uDPDiscoverClients;
};

}  // namespace SimpleNetManager
