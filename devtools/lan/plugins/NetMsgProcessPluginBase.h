#pragma once

#include <optional>

#include "devtools/lan/transport/TransportEventData.h"
#include "devtools/lan/wire/MsgPackest.h"
#include "framework/util/SafeQueue.h"

namespace SimpleNetCore {

class NetworkCommon;

// Takes the received packets of one property byte. The configuration owns the plug-ins; the engine calls
// ReceveProcess and the two connection hooks on its receive worker, SendProcess on its send worker and Update
// on the main thread.
class NetMsgProcessPluginBase {
public:
    virtual ~NetMsgProcessPluginBase() = default;

    void Init(NetworkCommon& owner) {
        networkCommon = &owner;
        OnInit();
    }

    virtual void OnInit() = 0;
    // Afterwards no thread of the plug-in runs any more.
    virtual void Release() = 0;
    virtual uint8_t GetNetProperty() const = 0;
    virtual void Update(float /*deltaTime*/) {}
    virtual void ReceveProcess(const MsgPackest&) {}
    // The finished packet of a message, or std::nullopt when it can't be made.
    virtual std::optional<std::string> SendProcess(Session&, uint8_t /*msgProperty*/,
                                                   std::string_view /*datas*/) {
        return std::nullopt;
    }
    virtual void PeerConnectedEvent(const Ptr<Session>&) {}
    // The session is null for a connection that never stood.
    virtual void DisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) {}

protected:
    NetworkCommon* networkCommon = nullptr;
};

// For plug-ins that look at their packets on a worker of their own.
class NetMsgProcessPackestPluginBase : public NetMsgProcessPluginBase {
public:
    void ReceveProcess(const MsgPackest& packest) override {
        msgQueue.Enqueue(packest);
        OnMsgReceve();
    }
    virtual void OnMsgReceve() {}

protected:
    SafeQueue<MsgPackest> msgQueue;
};

}  // namespace SimpleNetCore
