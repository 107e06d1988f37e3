/*
 * Offers the engine's connection events to a server application as delegates. Update calls the
 * private overrides on the main thread, after the message handler has heard of the same event.
 */
#pragma once

#include "devtools/lan/core/NetworkCommon.h"
#include "devtools/lan/core/ServerConfiguration.h"

namespace SimpleNetCore {

// A server of many clients. Main thread only.
class NetworkServerManager : public NetworkCommon {
public:
    explicit NetworkServerManager(Ptr<ServerConfiguration> configuration);
    ~NetworkServerManager() override;

    // False when the port can't be had.
    bool Start(int port) { return NetStart(port); }
    // The result of SendData isn't passed on; a caller that must know whether the message was
    // queued calls SendData itself.
    void Send(const Ptr<Session>& session, const INetSerializable& messageData) {
        SendData(session, "", messageData);
    }

    Delegate<void(const Ptr<Session>&)> OnPeerConnected;
    Delegate<void(const Ptr<Session>&, const EDisconnectInfo&)> OnPeerDisconnected;
    Delegate<void()> OnStopServer;

private:
    void OnStopEvent() override;
    void PeerConnectedEvent(const Ptr<Session>& session) override { OnPeerConnected(session); }
    void OnDisconnectedEvent(const Ptr<Session>& session, const EDisconnectInfo& info) override {
        OnPeerDisconnected(session, info);
    }
};

}  // namespace SimpleNetCore
