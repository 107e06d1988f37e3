#pragma once

#include <atomic>

#include "devtools/lan/plugins/NetMsgProcessPluginBase.h"
#include "devtools/lan/wire/MsgProperty.h"
#include "framework/util/Worker.h"

namespace SimpleNetCore {

// Connects a client again after every disconnection that it did not ask for itself, and keeps trying until it
// succeeds or is stopped.
class AutoReconnectPlugin : public NetMsgProcessPluginBase {
public:
    bool GetEnable() const { return enable; }
    void SetEnable(bool value);
    bool GetIsReconnecting() const { return isReconnecting; }
    void ForceStopReconnect();
    // The worker's step, in milliseconds.
    void ReconnectUpdate(int deltaTime);

    void OnInit() override { isRelease = false; }
    void Release() override;
    uint8_t GetNetProperty() const override { return MsgProperty::Reconnect; }
    void PeerConnectedEvent(const Ptr<Session>&) override { ForceStopReconnect(); }
    void DisconnectedEvent(const Ptr<Session>& session, const EDisconnectInfo& disconnectInfo) override;

private:
    std::atomic<bool> enable{true};
    std::atomic<bool> isReconnecting{false};
    std::atomic<bool> isRelease{false};
    const int updateTime = 3500;
    std::atomic<int> tempTime{0};
    Worker reconnectThread;
};

}  // namespace SimpleNetCore
