/*
 * Runs a worker that calls Connect at intervals after a connection is lost. A disconnection starts
 * it, and a new connection, disabling or Release stops it. The flags are atomic because the
 * worker, the event hooks and the callers may use them from different threads.
 */
#include "devtools/lan/plugins/AutoReconnectPlugin.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/core/NetworkCommon.h"

namespace SimpleNetCore {

void AutoReconnectPlugin::SetEnable(bool value) {
    enable = value;
    if (!value) ForceStopReconnect();
}

void AutoReconnectPlugin::ForceStopReconnect() {
    isReconnecting = false;
    reconnectThread.Stop();
}

void AutoReconnectPlugin::Release() {
    // Set before the worker is stopped, so that a late disconnection can't start it again.
    isRelease = true;
    ForceStopReconnect();
}

void AutoReconnectPlugin::DisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo& disconnectInfo) {
    if (isRelease) return;
    if (disconnectInfo.Reason == EDisconnectReason::DisconnectPeerCalled) {
        if (isReconnecting) ForceStopReconnect();
        return;
    }
    // A disconnection during the attempts leaves the worker and its countdown as they are.
    if (!enable || isReconnecting) return;
    NetDebug::Log("DisconnectedEvent 开始重连");
    tempTime = 0;
    isReconnecting = true;
    const int pause = 500;
    reconnectThread.Start(std::chrono::milliseconds(pause), [this] { ReconnectUpdate(pause); });
}

void AutoReconnectPlugin::ReconnectUpdate(int deltaTime) {
    // Zero still counts down, so the first attempt comes at the second step: 0, then -500. From
    // 3500 it takes eight steps to reach -500, and the ninth connects.
    if (tempTime >= 0) {
        tempTime -= deltaTime;
        return;
    }
    tempTime = updateTime;
    const auto [address, port] = networkCommon->GetEndpoint();
    NetDebug::Log("开始重新连接:" + address + ":" + std::to_string(port));
    networkCommon->GetTransport()->Connect(address, port);
}

}  // namespace SimpleNetCore
