#pragma once

#include <atomic>

#include "network/NetworkInbox.h"
#include "network/plugin/NetPluginBase.h"

// Brings what its connection receives to the main thread, as the input events that NetworkManager sends too,
// and drives the connection each frame until the application quits. For NetClientManager; the game itself
// uses none.
class MessageDispatcherNetPlugin : public NetPluginBase {
public:
    std::atomic<int> msgCount = 0;  // messages since the start

    void Init(const Values& paramArray) override;
    void OnConnectStateChange(NetworkState status) override { inbox.Add(status); }
    void OnReceiveMsg(const NetWorkMessage& message) override;
    void OnDispose() override;

private:
    void TarvoUpdate();
    void OnApplicationQuit();

    NetworkInbox inbox;
};
