/*
 * Owns the service, its transport and the heartbeat, and connects them by callbacks. Received
 * bytes go from the transport to the service, which hands finished messages to ReceviceMeaasge;
 * this sorts them into the heartbeat queue or the inbox. Update empties the inbox once per frame
 * and then lets the service do its own work. NetInit has to come before SetServer and SetDomain,
 * which use the service without a check, whereas Connect and DisConnect do nothing to a network
 * that is not there.
 */
#include "network/NetworkManager.h"

#include <arpa/inet.h>

#include <utility>

#include "base/Logger.h"
#include "base/Types.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/input/InputManager.h"
#include "network/InputNetworkEvents.h"

std::unique_ptr<INetworkInterface> NetworkManager::s_network;
std::unique_ptr<HeartBeatBase> NetworkManager::s_heatBeat;
NetworkInbox NetworkManager::s_inbox;
SafeQueue<NetWorkMessage> NetworkManager::s_messageListHeartBeat;

template <class Base>
static std::unique_ptr<Base> CreateByName(const std::string& name) {
    const ClassInfo* type = Types::Find<Base>(name);
    if (!type) throw Error("There is no " + ClassName<Base>() + " named " + name);
    return std::unique_ptr<Base>(type->CreateRaw<Base>());
}

void NetworkManager::Init(const std::string& serviceName, const std::string& transportName,
                          ProtocolType protocolType) {
    // Both objects are created before NetInit runs, and thus before its Dispose. An unknown name
    // throws here while the old connection is still whole.
    NetInit(CreateByName<INetworkInterface>(serviceName), CreateByName<SocketBase>(transportName),
            protocolType, nullptr);
}

void NetworkManager::NetInit(std::unique_ptr<INetworkInterface> service, std::unique_ptr<SocketBase> socket,
                             ProtocolType protocolType, std::unique_ptr<MsgCompressBase> msgCompress) {
    // When a network exists, this drops its heartbeat too, so InitHeartBeat has to be called again
    // after a new Init.
    Dispose();
    s_network = std::move(service);
    s_network->m_socketService = std::move(socket);
    s_network->msgCompress = std::move(msgCompress);
    Logger::Log("protocolType " + EnumName(protocolType));
    InputManager::LoadDispatcher<InputNetworkConnectStatusEvent>();
    InputManager::LoadDispatcher<InputNetworkMessageEvent>();

    SocketBase& transport = *s_network->m_socketService;
    transport.m_protocolType = protocolType;
    // The transport belongs to the service, so this plain pointer is good as long as the
    // transport's threads end before s_network is reset. Dispose keeps to that order.
    transport.m_byteCallBack = [receiver = s_network.get()](int connection, std::string_view bytes) {
        receiver->SpiltMessage(connection, bytes);
    };
    transport.m_connectStatusCallback = &NetworkManager::ConnectStatusChange;
    transport.Init();
    s_network->Init();
    s_network->m_messageCallBack = &NetworkManager::ReceviceMeaasge;

    ApplicationCallbacks::s_OnApplicationUpdate += &NetworkManager::Update;
    ApplicationCallbacks::s_OnApplicationQuit += &NetworkManager::DisConnect;
    ApplicationCallbacks::s_OnApplicationQuit += &NetworkManager::Dispose;
}

void NetworkManager::Dispose() {
    if (!s_network) return;
    ApplicationCallbacks::s_OnApplicationUpdate -= &NetworkManager::Update;
    ApplicationCallbacks::s_OnApplicationQuit -= &NetworkManager::DisConnect;
    ApplicationCallbacks::s_OnApplicationQuit -= &NetworkManager::Dispose;
    InputManager::UnLoadDispatcher<InputNetworkConnectStatusEvent>();
    InputManager::UnLoadDispatcher<InputNetworkMessageEvent>();
    // All threads end before what they use.
    if (s_heatBeat) s_heatBeat->Dispose();
    s_network->Dispose();
    s_heatBeat = nullptr;
    s_network = nullptr;
    // Emptied after the threads have ended, since a running one could add messages of the old
    // connection again.
    s_inbox.Clear();
    s_messageListHeartBeat.Clear();
}

void NetworkManager::SetServer(const std::string& IP, int port) {
    Logger::Log(Concat("Set IP=>", IP, ":", port));
    in_addr parsed;
    if (inet_pton(AF_INET, IP.c_str(), &parsed) == 1)
        s_network->SetIPAddress(IP, port);
    else
        SetDomain(IP, port);
}

void NetworkManager::SetDomain(const std::string& address, int port) {
    s_network->SetDomain(address, port);
}

void NetworkManager::Connect() {
    if (s_network) s_network->Connect();
}

void NetworkManager::DisConnect() {
    Logger::Log("断开连接");
    if (s_network) s_network->Close();
}

bool NetworkManager::IsConnect() {
    return s_network && s_network->m_socketService->IsConnect();
}

void NetworkManager::SendMessage(const std::string& MessageType, JsonValue data) {
    if (IsConnect())
        s_network->SendMessage(MessageType, std::move(data));
    else
        Logger::Error("socket 未连接！");
}

void NetworkManager::SendMessage(JsonValue data) {
    const JsonValue* type = data.Find("MT");
    if (!type)
        Logger::Error("NetworkManager SendMessage Error ：消息没有加 MT 字段！");
    else
        Guard("SendMessage Error ", [&, name = type->ToText()] { SendMessage(name, std::move(data)); });
}

void NetworkManager::SendMessage(std::string_view msg) {
    if (s_network) s_network->m_socketService->Send(msg);
}

bool NetworkManager::GetHeartBeatMessage() {
    NetWorkMessage answer;
    return s_messageListHeartBeat.TryDequeue(answer);
}

void NetworkManager::ReceviceMeaasge(NetWorkMessage& message) {
    if (message.m_MessageType.empty())
        Logger::Error("ReceviceMeaasge m_MessageType is null !");
    else if (s_heatBeat && s_heatBeat->IsHeartBeatMessage(message))
        s_messageListHeartBeat.Enqueue(std::move(message));
    else
        s_inbox.Add(std::move(message));
}

void NetworkManager::ConnectStatusChange(NetworkState status) {
    // The heartbeat learns of the connection at once, on the calling thread; listeners learn of it
    // at the next Update.
    if (status == NetworkState::Connected && s_heatBeat) s_heatBeat->OnConnected();
    s_inbox.Add(status);
}

void NetworkManager::Update() {
    s_inbox.Dispatch();
    // Checked after the dispatch, because a listener may have called Dispose.
    if (s_network) s_network->Update();
}
