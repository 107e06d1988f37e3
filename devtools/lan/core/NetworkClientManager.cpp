/*
 * Runs one client connection as a state machine. Connect asks the transport for an attempt, and
 * the outcome comes later through PeerConnectedEvent or OnDisconnectedEvent, which the engine's
 * Update calls on the main thread. isAttempting and abandonedAttempts match those events to
 * attempts, so that one given up by Disconnect can't change the state of a newer one. Start has to
 * run before the ping and reconnect calls have an effect, as it finds their plug-ins.
 */
#include "devtools/lan/core/NetworkClientManager.h"

#include "devtools/lan/core/NetDebug.h"

namespace SimpleNetCore {

NetworkClientManager::NetworkClientManager(Ptr<ClientConfiguration> configuration)
    : NetworkCommon(std::move(configuration)) {}

NetworkClientManager::~NetworkClientManager() {
    // Stop reaches OnStopEvent by a virtual call, which from the base destructor would no longer
    // find this class's override.
    Stop();
}

void NetworkClientManager::Start() {
    NetStart(0);
    for (const auto& plugin : GetConfiguration().GetNetMsgProcessPlugins()) {
        if (auto ping = CastPtr<NetPingPlugin>(plugin)) pingPlugin = ping;
        if (auto reconnect = CastPtr<AutoReconnectPlugin>(plugin)) autoReconnectPlugin = reconnect;
    }
}

bool NetworkClientManager::Connect() {
    const auto [address, port] = GetEndpoint();
    return Connect(address, port);
}

bool NetworkClientManager::Connect(const std::string& address, int port) {
    clientNetStatistics = {};
    if (IsConnected) {
        NetDebug::LogError("client is connected!");
        return false;
    }
    if (m_connectState == NetConnectState::Connecting || !GetTransport()) return false;
    // Set before the transport is asked, so when the attempt is refused at once the listeners hear
    // Connecting and then DisConnected.
    SetNetConnectState(NetConnectState::Connecting);
    SetEndpoint(address, port);
    NetDebug::Log("Client connecting to " + address + ":" + std::to_string(port));
    isAttempting = GetTransport()->Connect(address, port);
    if (isAttempting) return true;
    SetNetConnectState(NetConnectState::DisConnected);
    return false;
}

void NetworkClientManager::Disconnect() {
    if (!GetTransport()) return;
    // Also while connected: the plug-in hears of a loss before it is delivered here.
    if (autoReconnectPlugin) autoReconnectPlugin->ForceStopReconnect();
    if (IsConnected) {
        NetDebug::Log("Client Disconnect");
        // The state stays Connected until the transport's disconnect event comes through Update.
        GetTransport()->Disconnect(session->GetConnectionId(), EDisconnectReason::DisconnectPeerCalled);
        return;
    }
    if (m_connectState != NetConnectState::Connecting) return;
    // With attempt A running, this makes the count 1. If Connect then starts B, A's disconnect
    // event takes the count back to 0 and is swallowed, and B's events count again. Without a
    // running attempt there is no event to wait for, so nothing is added.
    if (isAttempting) ++abandonedAttempts;
    isAttempting = false;
    // Between two attempts no event would come to end this state, and a running one might still succeed.
    GetTransport()->Disconnect(0, EDisconnectReason::DisconnectPeerCalled);
    SetNetConnectState(NetConnectState::DisConnected, {EDisconnectReason::DisconnectPeerCalled});
}

bool NetworkClientManager::Send(const INetSerializable& messageData) {
    if (IsConnected) return SendData(session, "", messageData);
    NetDebug::LogError("Client not Connected!");
    return false;
}

void NetworkClientManager::SetEnablePing(bool enable) {
    if (pingPlugin) pingPlugin->SetEnable(enable);
}

void NetworkClientManager::SetNetConnectState(NetConnectState state, const EDisconnectInfo& info) {
    m_connectState = state;
    OnNetConnectStateChange(state, info);
}

void NetworkClientManager::OnStopEvent() {
    Disconnect();
    IsConnected = false;  // no event is delivered any more
    // Written directly, so a connection that was up ends for the listeners with OnStopClient, not
    // with a state change.
    m_connectState = NetConnectState::DisConnected;
    OnStopClient();
}

void NetworkClientManager::OnUpdate(float) {
    // The state is compared first because SetNetConnectState notifies each time, which would be
    // once a frame during a reconnection.
    if (autoReconnectPlugin && autoReconnectPlugin->GetIsReconnecting() &&
        m_connectState != NetConnectState::Connecting)
        SetNetConnectState(NetConnectState::Connecting);
}

void NetworkClientManager::PeerConnectedEvent(const Ptr<Session>& connected) {
    // The count isn't lowered here: an abandoned attempt that still got through has its disconnect
    // event to come.
    if (abandonedAttempts > 0) return;
    isAttempting = false;
    NetDebug::Log("Client Peer Connected ! connectionId :" + connected->ToString());
    if (GetConfiguration().UseStatistics) {
        clientNetStatistics.MarkConnected();
        clientNetStatistics.details.push_back(connected->GetStatistics());
    }
    // Both fields are set before the listeners hear of it, so they can already call Send from the
    // callback.
    IsConnected = true;
    session = connected;
    SetNetConnectState(NetConnectState::Connected);
}

void NetworkClientManager::OnDisconnectedEvent(const Ptr<Session>& lost, const EDisconnectInfo& info) {
    if (abandonedAttempts > 0) {
        --abandonedAttempts;
        return;
    }
    isAttempting = false;
    // An attempt that failed before it had a session isn't counted as a disconnection.
    if (lost && GetConfiguration().UseStatistics) clientNetStatistics.MarkDisconnect();
    NetDebug::Log("Client DisconnectedEvent :" + (lost ? lost->ToString() : "") +
                  " disconnectInfo:" + EnumName(info.Reason));
    IsConnected = false;
    SetNetConnectState(NetConnectState::DisConnected, info);
}

}  // namespace SimpleNetCore
