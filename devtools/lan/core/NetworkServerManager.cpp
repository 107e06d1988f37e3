/*
 * Ends the server side of the engine: Stop reaches the OnStopServer listeners before the workers
 * and the configuration go down.
 */
#include "devtools/lan/core/NetworkServerManager.h"

#include "devtools/lan/core/NetDebug.h"

namespace SimpleNetCore {

NetworkServerManager::NetworkServerManager(Ptr<ServerConfiguration> configuration)
    : NetworkCommon(std::move(configuration)) {}

NetworkServerManager::~NetworkServerManager() {
    Stop();
}

void NetworkServerManager::OnStopEvent() {
    NetDebug::Log(" SimpleNetManager::OnStopServer");
    OnStopServer();
}

}  // namespace SimpleNetCore
