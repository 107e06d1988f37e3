#include "devtools/lan/discovery/DiscoveryPeerManager.h"

#include <algorithm>

#include "devtools/lan/services/JsonReflectUtils.h"

namespace SimpleNetManager {

void DiscoveryPeerManager::Start(int port) {
    // An interface may have gone since the list was taken.
    for (const NetworkInfo& network : networkInfos)
        Guard("", [&] { uDPDiscoverClients.emplace_back().Start(network, port); });
}

void DiscoveryPeerManager::Close() {
    for (UDPDiscoverClient& client : uDPDiscoverClients)
        client.Close();
    uDPDiscoverClients.clear();
}

void DiscoveryPeerManager::Update(float deltaTime) {
    std::vector<UDPPackData> replies;  // first, because a listener may close the discoverers
    for (const UDPDiscoverClient& client : uDPDiscoverClients)
        if (std::optional<UDPPackData> reply = client.TakeReply()) replies.push_back(std::move(*reply));
    for (const UDPPackData& reply : replies)
        AddPeer(reply);
    Age(deltaTime);
}

void DiscoveryPeerManager::AddPeer(const UDPPackData& reply) {
    const std::optional<RemoteDeviceInfo> info = JsonReflectUtils::FromJson<RemoteDeviceInfo>(reply.data);
    if (!info) return;
    for (const Ptr<RemoteTagetInfo>& known : discoverPeerTimeoutDic) {
        if (known->info != *info) continue;
        known->timeOut = timeOut;
        known->address = reply.GetAddress();
        return;
    }
    const auto found =
        MakePtr<RemoteTagetInfo>(RemoteTagetInfo{*info, reply.GetAddress(), "", reply.GetPort(), timeOut});
    discoverPeerTimeoutDic.push_back(found);
    OnServerDiscover(found);
}

void DiscoveryPeerManager::Age(float deltaTime) {
    std::vector<Ptr<RemoteTagetInfo>> discoverPeerRemoveList;
    for (const Ptr<RemoteTagetInfo>& peer : discoverPeerTimeoutDic) {
        if (peer->timeOut <= 0)
            discoverPeerRemoveList.push_back(peer);
        else
            peer->timeOut -= deltaTime;
    }
    for (const Ptr<RemoteTagetInfo>& peer : discoverPeerRemoveList) {
        std::erase(discoverPeerTimeoutDic, peer);
        OnServerLoseFind(peer);
    }
}

}  // namespace SimpleNetManager
