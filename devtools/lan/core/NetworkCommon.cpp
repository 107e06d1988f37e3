/*
 * Carries packets between a transport and the application. Inward, the receive pass keeps the
 * session map and gives data to the plug-in for the packet's property, while connection events and
 * unpacked messages wait in queues that Update empties on the main thread. Outward, SendData
 * serializes and queues, and the send pass packs and transmits. The two passes run on workers, or
 * inside Update when multithreading is off. Byte and error counts in each session decide when a
 * server ends a connection.
 */
#include "devtools/lan/core/NetworkCommon.h"

#include "devtools/lan/core/NetDebug.h"
#include "devtools/lan/wire/MsgProperty.h"

namespace SimpleNetCore {

// What may wait for the main thread, which stands still while the application is paused.
static constexpr size_t c_maxWaitingBytesOfOne = 1 << 20;
// Three connections that each hold their full 1048576 bytes reach this limit of 3145728.
static constexpr size_t c_maxWaitingBytesOfAll = 3 << 20;
static constexpr size_t c_maxWaitingEvents = 256;
static constexpr int c_maxUnreadable = 20;  // packets of one connection

// The fixed part makes even empty messages cost something, so a flood of tiny ones reaches the
// limits too. Adding and subtracting use this same sum, so contents must not change while a
// message waits.
static size_t CostOf(const MsgPackest& packest) {
    return packest.contents.size() + sizeof packest;
}

// Called from the initializer list, so a null configuration is refused before the constructor's
// body uses it.
static Ptr<NetConfiguration> Require(Ptr<NetConfiguration> configuration) {
    if (!configuration) throw Error("NetConfiguration is null ! ");
    return configuration;
}

NetworkCommon::NetworkCommon(Ptr<NetConfiguration> given) : configuration(Require(std::move(given))) {
    // Must come before the workers start, since their first pass already uses the transport and
    // the plug-ins.
    configuration->Init(*this);
    if (!configuration->UseMultithreading()) return;
    ReceiveEventInit();
    SendEventInit();
}

NetworkCommon::~NetworkCommon() {
    // The workers end before the configuration is released, because their passes go through its
    // transport.
    ReceiveEventStop();
    SendEventStop();
    configuration->Release();
}

void NetworkCommon::ReceiveEventInit() {
    // Cleared before the worker starts, or the first pass would find the flag set and do nothing.
    isReceiveStopped = false;
    receiveUpdateThread.Start(std::chrono::milliseconds(15), [this] { LoopDealwithReceiveData(); });
}

void NetworkCommon::SendEventInit() {
    isSendStopped = false;
    sendUpdateThread.Start(std::chrono::milliseconds(20), [this] { Send2TransportProcess(); });
}

void NetworkCommon::ReceiveEventStop() {
    // Lets a pass that is under way end after its current event instead of draining the transport.
    isReceiveStopped = true;
    receiveUpdateThread.Stop();
}

void NetworkCommon::SendEventStop() {
    isSendStopped = true;
    sendUpdateThread.Stop();
}

bool NetworkCommon::NetStart(int port) {
    return GetTransport() && GetTransport()->Start(port);
}

void NetworkCommon::Stop() {
    if (!GetTransport()) return;
    // Comes first, while the transport can still be told to disconnect. The guard keeps an
    // exception from a listener from skipping the shutdown below.
    NetDebug::Guard("", [&] { OnStopEvent(); });
    ReceiveEventStop();
    SendEventStop();
    configuration->Release();
}

std::pair<std::string, int> NetworkCommon::GetEndpoint() const {
    // Address and port are read under one lock, so a caller can't get the address of one
    // SetEndpoint call with the port of another.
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
    // Room is checked before Receive, so no event is taken out that can't be queued. With 256
    // waiting the pass ends, and the rest stays in the transport until Update has made room.
    while (!isReceiveStopped && netEventDatas.Count() < c_maxWaitingEvents &&
           GetTransport()->Receive(event)) {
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
            event.session->address = GetTransport()->GetAddress(event.connectionId);
            event.session->SetConnectTimeInStatistic();
            sessions[event.connectionId] = event.session;
            // The plug-ins hear of the connection here, in the receive pass; the handler and the
            // subclass hear of it later, from the queue.
            for (const auto& plugin : configuration->GetNetMsgProcessPlugins())
                plugin->PeerConnectedEvent(event.session);
            break;
        case ENetworkEvent::DisconnectEvent:
            if (event.session) {
                // Whoever still holds the session can see that it has ended. Its waiting messages
                // are still delivered, because OnHandleMsgPackests looks at isGivenUp instead.
                event.session->isClosed = true;
                event.session->SetDisconnectTimeInStatistic();
            }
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
    // After EndConnection the session stays in the map until its disconnect event, and data that
    // arrives in between is dropped here.
    if (event.session->isClosed) return true;
    MsgPackest packest;
    // A packet that can't be parsed counts against its sender and doesn't end the pass.
    const bool isRead = NetDebug::Guard("Parse MsgPackest Error :", [&] {
        packest = MsgPackest(configuration->byteOrder, event.session, event.data);
    });
    if (!isRead) {
        CountUnreadable(*event.session);
        return true;
    }
    event.session->StatisticReceivePackets(packest.msgProperty, event.data.size());
    if (auto* plugin = configuration->GetPlugin(packest.msgProperty))
        plugin->ReceveProcess(packest);
    else
        NetDebug::LogError("No NetMsgProcessPluginBase By msgProperty:" +
                           std::to_string(packest.msgProperty));
    return true;
}

void NetworkCommon::ReceiveMsgPackest(MsgPackest packest) {
    Session& session = *packest.session;
    const size_t cost = CostOf(packest);
    const bool isTooMuch =
        session.waitingBytes + cost > c_maxWaitingBytesOfOne || waitingBytes + cost > c_maxWaitingBytesOfAll;
    // With 1000000 bytes waiting, a message that costs 50000 would make 1050000, above 1048576, so
    // a server ends the connection. A client queues the message all the same.
    if (isTooMuch && GetTransport()->IsServer) {
        NetDebug::LogError("Too many messages are waiting, " + session.ToString());
        return EndConnection(session, EDisconnectReason::InvalidProtocol);
    }
    // Counted before the message is queued. Otherwise the main thread could take it out and
    // subtract first, and the unsigned counters would wrap below zero.
    session.waitingBytes += cost;
    waitingBytes += cost;
    netMsgPackests.Enqueue(std::move(packest));
}

void NetworkCommon::CountUnreadable(Session& session) {
    // The increment comes first, so 19 unreadable packets are tolerated and the 20th ends the
    // connection. The isClosed test keeps it from being ended twice.
    if (++session.unreadablePackets < c_maxUnreadable || session.isClosed || !GetTransport()->IsServer)
        return;
    NetDebug::LogError("Too many packets can't be read, " + session.ToString());
    EndConnection(session, EDisconnectReason::InvalidProtocol);
}

void NetworkCommon::EndConnection(Session& session, EDisconnectReason reason) {
    // This flag drops what already waits for the main thread; isClosed stops what arrives from now
    // on.
    session.isGivenUp = true;
    session.isClosed = true;
    GetTransport()->Disconnect(session.GetConnectionId(), reason);
}

void NetworkCommon::Send2TransportProcess() {
    SendMsgTempData next;
    while (!isSendStopped && sendMsgLoop.TryDequeue(next)) {
        if (!next.session) continue;
        // One guard for each message, so a failure costs only that message and the queue goes on.
        NetDebug::Guard("Send error:", [&] {
            auto* plugin = configuration->GetPlugin(MsgProperty::Data);
            if (!plugin) return NetDebug::LogError("No NetMsgProcessPluginBase:0");
            auto packet = plugin->SendProcess(*next.session, MsgProperty::Data, next.datas);
            if (!packet) return NetDebug::LogError("No Implement NetMsgProcessPluginBase.SendProcess:0");
            // The size is taken before the packet is moved into Sendbytes.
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
    // Serialized at once on the caller's thread, so the message need not outlive the call and a
    // failure can be returned. True means queued, not sent.
    return NetDebug::Guard("INetMsgSerializer error:", [&] {
        if (msgType.empty()) msgType = serializer->GetMsgType(messageData);
        sendMsgLoop.Enqueue({session, serializer->Serialize(msgType, messageData)});
    });
}

void NetworkCommon::Update(float deltaTime) {
    if (!GetTransport()) return;
    // Without workers the passes run here, receiving first, so that what has arrived is delivered
    // in this same call. What the handlers send below goes out with the next Update.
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
    // After the events, so the handler knows a connection before its first message. It may also
    // hear of a disconnection before that session's last messages.
    OnHandleMsgPackests();
    OnUpdate(deltaTime);
}

void NetworkCommon::OnHandleEvent(const TransportEventData& event) {
    IMessageHandler* handler = GetMsgManager();
    if (event.type == ENetworkEvent::ConnectEvent) {
        // The handler is told before the subclass, so during this call a client's IsConnected and
        // state are still the old ones.
        if (handler) handler->OnConnectedEvent(event.session);
        PeerConnectedEvent(event.session);
    } else if (event.type == ENetworkEvent::DisconnectEvent) {
        if (handler) handler->OnDisconnectedEvent(event.session, event.disconnectInfo);
        OnDisconnectedEvent(event.session, event.disconnectInfo);
    }
}

void NetworkCommon::OnHandleMsgPackests() {
    MsgPackest packest;
    // Only what is there now, or a busy peer would never let the frame end.
    for (size_t left = netMsgPackests.Count();
         left > 0 && GetTransport() && netMsgPackests.TryDequeue(packest); --left) {
        // Taken off before the message is handled, and also when it is dropped, or the share of a
        // session would never shrink again.
        packest.session->waitingBytes -= CostOf(packest);
        waitingBytes -= CostOf(packest);
        if (!packest.session->isGivenUp) OnHandleMsgPackest(packest);
    }
}

void NetworkCommon::OnHandleMsgPackest(const MsgPackest& packest) {
    IMessageHandler* handler = GetMsgManager();
    bool isWanted = false;
    std::string msgType;
    Ptr<INetSerializable> message;
    const bool isRead = NetDebug::Guard("消息序列化失败：", [&] {
        const INetMsgSerializer* serializer = configuration->GetMsgSerializer();
        if (!serializer) throw Error("No INetMsgSerializer!");
        // A large message takes long to build, which a stranger must not make this thread do.
        isWanted = handler && handler->MayUse(packest.session, serializer->ReadMsgType(packest.contents));
        if (isWanted) message = serializer->Deserialize(packest.contents, msgType);
    });
    // Only an exception while reading counts against the peer. A message that the handler doesn't
    // want is dropped without a count.
    if (!isRead) return CountUnreadable(*packest.session);
    if (isWanted)
        NetDebug::Guard("DispatchMessage error:",
                        [&] { handler->DispatchMessage(packest.session, msgType, message); });
}

}  // namespace SimpleNetCore
