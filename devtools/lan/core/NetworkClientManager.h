#pragma once

#include "devtools/lan/core/ClientConfiguration.h"
#include "devtools/lan/core/ClientNetStatistics.h"
#include "devtools/lan/core/NetworkCommon.h"
#include "devtools/lan/plugins/NetPingPlugins.h"

namespace SimpleNetCore {

enum class NetConnectState { Connecting = 0, Connected = 1, DisConnected = 2 };

// A client of one server. Its state follows the connection events that Update delivers. Main thread only.
class NetworkClientManager : public NetworkCommon {
public:
    explicit NetworkClientManager(Ptr<ClientConfiguration> configuration);
    ~NetworkClientManager() override;

    void Start();
    bool Connect();
    // True when the attempt has begun.
    bool Connect(const std::string& address, int port);
    // Ends the connection, or what is being done to get one.
    void Disconnect();
    bool Send(const INetSerializable& messageData);

    std::string GetNetworkAddress() const { return GetEndpoint().first; }
    const ClientNetStatistics& GetStatistics() const { return clientNetStatistics; }
    NetConnectState GetConnectState() const { return m_connectState; }
    // Half a round trip in milliseconds, or -1.
    int GetPing() const { return pingPlugin ? pingPlugin->GetPing() : -1; }
    bool GetEnablePing() const { return pingPlugin && pingPlugin->GetEnable(); }
    void SetEnablePing(bool enable);
    // Tells the listeners every time, also when nothing changes.
    void SetNetConnectState(NetConnectState state, const EDisconnectInfo& info = {});

    Delegate<void()> OnStopClient;
    Delegate<void(NetConnectState, const EDisconnectInfo&)> OnNetConnectStateChange;
    bool IsConnected = false;
    Ptr<Session> session;  // kept after a disconnection

private:
    void OnStopEvent() override;
    void OnUpdate(float deltaTime) override;
    void PeerConnectedEvent(const Ptr<Session>& connected) override;
    void OnDisconnectedEvent(const Ptr<Session>& lost, const EDisconnectInfo& info) override;

    ClientNetStatistics clientNetStatistics;
    NetConnectState m_connectState = NetConnectState::DisConnected;
    bool isAttempting = false;  // from Connect to its first event
    int abandonedAttempts = 0;  // given up, but their events are still to come
    Ptr<NetPingPlugin> pingPlugin;
    Ptr<AutoReconnectPlugin> autoReconnectPlugin;
};

}  // namespace SimpleNetCore
