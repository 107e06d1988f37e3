/*
 * Update starts an echo to the manager's current remote address, and TakeResult keeps the time of
 * one that succeeded.
 */
#include "network/plugin/PingNetPlugin.h"

#include "base/GameTime.h"
#include "base/Logger.h"
#include "network/plugin/NetClientManager.h"

void PingNetPlugin::Update() {
    if (!s_network) return Logger::Log("s_network is null");
    if (running || GameTime::GetRealTime() < nextAt) return;
    // Set before the address is asked for, so without a connection the next try waits too.
    nextAt = GameTime::GetRealTime() + 1;
    remoteIPEndPort = s_network->GetRemoteIPEndPort();
    if (remoteIPEndPort)
        running =
            TarvoPing::CreatePing(remoteIPEndPort->address, {this, &PingNetPlugin::TakeResult}, nullptr);
}

void PingNetPlugin::TakeResult(const TarvoPing::PingResult& result) {
    if (result.isSuccess) Ping = result.pingTime;
}
