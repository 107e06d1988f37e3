#pragma once

#include <string>

#include "base/Ref.h"
#include "base/Value.h"
#include "network/NetWorkMessage.h"
#include "network/transport/SocketBase.h"

class NetClientManager;

// Sees everything that happens to the connection of one NetClientManager. Changes of the connection and
// received messages come on the transport's threads and must not connect or disconnect there; sent messages
// come on the thread that sends them; the rest on the main thread.
class NetPluginBase : public Referable {
public:
    NetClientManager* s_network = nullptr;  // its owner

    // With what AddPlugin was given.
    virtual void Init(const Values& /*paramArray*/) {}
    virtual void Update() {}
    virtual void OnConnectStateChange(NetworkState /*status*/) {}
    virtual void OnReceiveMsg(const NetWorkMessage& /*message*/) {}
    virtual void OnSendMsg(const std::string& /*messageType*/, const JsonValue& /*data*/) {}
    virtual void OnDispose() {}
};
