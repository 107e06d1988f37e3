#include "devtools/lan/core/NetworkCommon.h"

#include "devtools/lan/core/MsgProperty.h"
#include "devtools/lan/core/NetDebug.h"

namespace lan {

static Ptr<NetConfiguration> Require(Ptr<NetConfiguration> configuration) {
    if (!configuration) throw Error("NetConfiguration is null ! ");
    return configuration;
}

NetworkCommon::NetworkCommon(Ptr<NetConfiguration> given) : configuration(Require(std::move(given))) {
    configuration->Init(*this);
    if (!configuration->UseMultithreading()) return;
    receiveUpdateThread.Start(std::chrono::milliseconds(15), [this] { LoopDealwithReceiveData(); });
    sendUpdateThread.Start(std::chrono::milliseconds(20), [this] { Send2TransportProcess(); });
}

NetworkCommon::~NetworkCommon() {
    receiveUpdateThread.Stop();
    sendUpdateThread.Stop();
    configuration->Release();
}

bool NetworkCommon::NetStart(int port) {
    return GetTransport() && GetTransport()->Start(port);
}

void NetworkCommon::Stop() {
    if (!GetTransport()) return;
    NetDebug::Guard("", [&] { OnStopEvent(); });
    receiveUpdateThread.Stop();
    sendUpdateThread.Stop();
    configuration->Release();
}

std::pair<std::string, int> NetworkCommon::GetEndpoint() const {
    std::lock_guard guard(endpointLock);
    return {networkAddress, networkPort};
}

void NetworkCommon::SetEndpoint(const std::string& address, int port) {
    std::lock_guard guard(endpointLock);
    networkAddress = address;
    networkPort = port;
}

void NetworkCommon::LoopDealwithReceiveData() {
    TransportEventData event;
    while (GetTransport()->Receive(event)) {
        try {
            if (!OnReceive(event)) return;
        } catch (...) {
            // One peer's trouble; the others' events wait behind it.
            NetDebug::LogError("Receive error:" + CurrentErrorText());
        }
    }
}

// False ends the pass.
bool NetworkCommon::OnReceive(TransportEventData& event) {
    auto known = sessions.find(event.connectionId);
    if (known != sessions.end()) event.session = known->second;
    switch (event.type) {
        case ENetworkEvent::DataEvent:
            return OnReceiveData(event);
        case ENetworkEvent::ConnectEvent:
            event.session = MakePtr<Session>(event.connectionId, configuration->UseStatistics);
            event.session->SetConnectTimeInStatistic();
            sessions[event.connectionId] = event.session;
            for (const auto& plugin : configuration->GetNetMsgProcessPlugins())
                plugin->PeerConnectedEvent(event.session);
            break;
        case ENetworkEvent::DisconnectEvent:
            if (event.session) event.session->SetDisconnectTimeInStatistic();
            sessions.erase(event.connectionId);
            for (const auto& plugin : configuration->GetNetMsgProcessPlugins())
                plugin->DisconnectedEvent(event.session, event.disconnectInfo);
            break;
    }
    AddNetEvent(event);
    return true;
}

bool NetworkCommon::OnReceiveData(const TransportEventData& event) {
    if (!event.session) {
        NetDebug::LogError("session is null, connectionId :" + std::to_string(event.connectionId) +
                           " is not Connnected");
        return false;
    }
    MsgPackest packest;
    if (!NetDebug::Guard("Parse MsgPackest Error :",
                         [&] { packest = MsgPackest(configuration->byteOrder, event.session, event.data); }))
        return true;
    event.session->StatisticReceivePackets(packest.msgProperty, event.data.size());
    if (auto* plugin = configuration->GetPlugin(packest.msgProperty))
        plugin->ReceveProcess(packest);
    else
        NetDebug::LogError("No NetMsgProcessPluginBase By msgProperty:" +
                           std::to_string(packest.msgProperty));
    return true;
}

void NetworkCommon::Send2TransportProcess() {
    SendMsgTempData next;
    while (sendMsgLoop.TryDequeue(next)) {
        if (!next.session) continue;
        NetDebug::Guard("Send error:", [&] {
            auto* plugin = configuration->GetPlugin(MsgProperty::Data);
            if (!plugin) return NetDebug::LogError("No NetMsgProcessPluginBase:0");
            auto packet = plugin->SendProcess(*next.session, MsgProperty::Data, next.datas);
            if (!packet) return NetDebug::LogError("No Implement NetMsgProcessPluginBase.SendProcess:0");
            next.session->StatisticSendPackets(MsgProperty::Data, packet->size());
            Sendbytes(next.session, std::move(*packet));
        });
    }
}

bool NetworkCommon::Sendbytes(const Ptr<Session>& session, std::string bytes) {
    return session && GetTransport() && GetTransport()->Send(session->GetConnectionId(), std::move(bytes));
}

bool NetworkCommon::SendData(const Ptr<Session>& session, std::string msgType,
                             const INetSerializable& messageData) {
    if (!GetTransport()) return false;
    INetMsgSerializer* serializer = configuration->GetMsgSerializer();
    if (!serializer) {
        NetDebug::LogError("No INetMsgSerializer!");
        return false;
    }
    return NetDebug::Guard("INetMsgSerializer error:", [&] {
        if (msgType.empty()) msgType = serializer->GetMsgType(messageData);
        sendMsgLoop.Enqueue({session, serializer->Serialize(msgType, messageData)});
    });
}

void NetworkCommon::Update(float deltaTime) {
    if (!GetTransport()) return;
    if (!configuration->UseMultithreading()) {
        LoopDealwithReceiveData();
        Send2TransportProcess();
    }
    for (const auto& plugin : configuration->GetNetMsgProcessPlugins())
        plugin->Update(deltaTime);
    TransportEventData event;
    // Whoever hears of an event may stop the engine.
    while (GetTransport() && netEventDatas.TryDequeue(event))
        NetDebug::Guard("", [&] { OnHandleEvent(event); });
    OnHandleMsgPackests();
    OnUpdate(deltaTime);
}

void NetworkCommon::OnHandleEvent(const TransportEventData& event) {
    IMessageHandler* handler = GetMsgManager();
    if (event.type == ENetworkEvent::ConnectEvent) {
        if (handler) handler->OnConnectedEvent(event.session);
        PeerConnectedEvent(event.session);
    } else if (event.type == ENetworkEvent::DisconnectEvent) {
        if (handler) handler->OnDisconnectedEvent(event.session, event.disconnectInfo);
        OnDisconnectedEvent(event.session, event.disconnectInfo);
    }
}

void NetworkCommon::OnHandleMsgPackests() {
    MsgPackest packest;
    while (GetTransport() && netMsgPackests.TryDequeue(packest)) {
        std::string msgType;
        Ptr<INetSerializable> message;
        const bool isRead = NetDebug::Guard("消息序列化失败：", [&] {
            INetMsgSerializer* serializer = configuration->GetMsgSerializer();
            if (!serializer) throw Error("No INetMsgSerializer!");
            message = serializer->Deserialize(packest.contents, msgType);
        });
        if (!isRead) return;  // the rest waits for the next update
        if (IMessageHandler* handler = GetMsgManager())
            NetDebug::Guard("DispatchMessage error:",
                            [&] { handler->DispatchMessage(packest.session, msgType, message); });
    }
}

}  // namespace lan
