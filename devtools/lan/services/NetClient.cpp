/*
 * Runs the process's LAN client on one shared state. Init builds the network manager, then the
 * controllers on top of it, then the search for servers; Start connects on the port that Init
 * stored, and Update drives all three in turn. Init has to come before Start, while Update does
 * nothing until a manager exists.
 */
#include "devtools/lan/services/NetClient.h"

#include "devtools/lan/services/LanHost.h"
#include "devtools/lan/services/MessageDispatcher.h"
#include "devtools/lan/transport/TcpFrameTransport.h"
#include "devtools/lan/wire/NetCustomSerializer.h"

namespace SimpleNetManager {

using namespace SimpleNetCore;

namespace {

struct ClientState {
    Ptr<NetworkClientManager> netManager;
    int m_port = 0;
    DiscoveryPeerManager discoveryServerManager;
    ClientControllerManager controllerManager;
};

// Built at the first call, so the state doesn't depend on the order in which other static objects
// are set up.
ClientState& State() {
    static ClientState state;
    return state;
}

}  // namespace

void NetClient::Init(int port) {
    // The old client is stopped while the state still holds it, because the assignment below
    // replaces it.
    if (GetNetManager()) Stop();
    State().m_port = port;
    LanHost::RegisterTypes();
    LanHost::RouteLogs();
    const auto configuration = ClientConfiguration::NewDefaultConfiguration(
        MakePtr<TcpFrameTransport>(false), MakePtr<NetCustomSerializer>(), MakePtr<MessageDispatcher>(false));
    configuration->EnablePing()
        .EnableReconnect()
        .SetMsgCompress("gzip")
        .EnableEncryption()
        .EnableStatistics();
    State().netManager = MakePtr<NetworkClientManager>(configuration);
    GetNetManager()->Start();
    GetControllerManager().Init(GetNetManager());
    GetDiscoveryServerManager().Start(port);
    OnInit();
}

void NetClient::Start(const std::string& ip) {
    if (!GetNetManager()) throw Error("no SetNetworkServerManager!");
    // The controllers start as soon as Connect returns true; if it returns false they stay
    // unstarted.
    if (GetNetManager()->Connect(ip, State().m_port)) GetControllerManager().StartAll();
}

void NetClient::Update(float deltaTime) {
    const Ptr<NetworkClientManager> manager = GetNetManager();  // a handler may replace the client
    if (!manager) return;
    manager->Update(deltaTime);
    GetControllerManager().Update(deltaTime);
    GetDiscoveryServerManager().Update(deltaTime);
}

void NetClient::Stop() {
    GetDiscoveryServerManager().Close();
    // The manager is stopped but kept, so GetNetManager is not null afterwards and a later Init
    // passes through Stop again.
    if (GetNetManager()) GetNetManager()->Stop();
    GetControllerManager().StopAll();
}

const Ptr<NetworkClientManager>& NetClient::GetNetManager() {
    return State().netManager;
}

DiscoveryPeerManager& NetClient::GetDiscoveryServerManager() {
    return State().discoveryServerManager;
}

ClientControllerManager& NetClient::GetControllerManager() {
    return State().controllerManager;
}

Ptr<Player> NetClient::GetPlayer() {
    return GetNetManager() ? PlayerManager::GetPlayer(GetNetManager()->session) : nullptr;
}

}  // namespace SimpleNetManager
