/*
 * Runs the process's LAN server on one shared state. Start builds the network manager, creates and
 * starts the services on it, and opens the port last; Update drives the network before the
 * services. The discovery answer is not begun by Start, but Stop closes it.
 */
#include "devtools/lan/services/NetServer.h"

#include "devtools/lan/services/LanHost.h"
#include "devtools/lan/services/MessageDispatcher.h"
#include "devtools/lan/transport/TcpFrameTransport.h"
#include "devtools/lan/wire/NetCustomSerializer.h"

namespace SimpleNetManager {

using namespace SimpleNetCore;

namespace {

struct ServerState {
    Ptr<NetworkServerManager> netManager;
    ServiceManager serviceManager;
    UDPDiscoverServerManager discoverServer;
};

ServerState& State() {
    static ServerState state;
    return state;
}

}  // namespace

bool NetServer::Start(int port) {
    if (GetNetManager()) Stop();
    LanHost::RegisterTypes();
    LanHost::RouteLogs();
    const auto configuration = ServerConfiguration::NewDefaultConfiguration(
        MakePtr<TcpFrameTransport>(true), MakePtr<NetCustomSerializer>(), MakePtr<MessageDispatcher>(true));
    configuration->SetMsgCompress("gzip").EnableEncryption();
    State().netManager = MakePtr<NetworkServerManager>(configuration);
    GetServiceManager().Init(GetNetManager());
    // The services run before the port opens, so a peer's first message can't arrive ahead of
    // their OnInit and OnStart.
    GetServiceManager().StartAll();
    if (GetNetManager()->Start(port)) return true;
    // Without the port the services just started must be stopped again; the manager stays in the
    // state, so GetNetManager is not null after a failed start.
    Stop();
    return false;
}

void NetServer::Update(float deltaTime) {
    const Ptr<NetworkServerManager> manager = GetNetManager();  // a handler may restart the server
    if (!manager) return;
    manager->Update(deltaTime);
    GetServiceManager().Update(deltaTime);
}

void NetServer::Stop() {
    // The services go first, so their OnDisable and OnStop hooks run before the network manager is
    // stopped.
    GetServiceManager().StopAll();
    if (GetNetManager()) GetNetManager()->Stop();
    GetDiscoverServer().Close();
}

const Ptr<NetworkServerManager>& NetServer::GetNetManager() {
    return State().netManager;
}

ServiceManager& NetServer::GetServiceManager() {
    return State().serviceManager;
}

UDPDiscoverServerManager& NetServer::GetDiscoverServer() {
    return State().discoverServer;
}

}  // namespace SimpleNetManager
