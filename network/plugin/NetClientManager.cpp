/*
 * Joins a connection, its socket service and a set of plug-ins. Bytes go from the socket service
 * to SpiltMessage, and messages come back through m_messageCallBack to the plug-ins, as do changes
 * of the connection state. A network must be set before NetInit, SetDomain or Connect, which use
 * it without a null test. The mutex covers s_network and plugins only while they are copied or
 * swapped, not while they are called.
 */
#include "network/plugin/NetClientManager.h"

#include "base/ClassName.h"

NetClientManager::~NetClientManager() {
    if (GetNetwork()) Dispose();
}

void NetClientManager::NetInit() {
    const Ptr<INetworkInterface> network = GetNetwork();
    SocketBase& transport = *network->m_socketService;
    // Captures a bare pointer: a Ptr stored in the network's own socket service would make the two
    // hold each other.
    transport.m_byteCallBack = [service = network.get()](int connection, std::string_view bytes) {
        service->SpiltMessage(connection, bytes);
    };
    // This callback and the one for messages keep a bare this, so the manager must outlive their
    // use.
    transport.m_connectStatusCallback = [this](NetworkState status) { ConnectStatusChange(status); };
    transport.Init();
    network->Init();
    network->m_messageCallBack = [this](NetWorkMessage& message) { ReceviceMeaasge(message); };
}

void NetClientManager::Dispose() {
    // First the plug-ins: their threads use the connection.
    CallPlugins(".OnDispose \n", [](NetPluginBase& plugin) { plugin.OnDispose(); });
    SetNetwork(nullptr);
}

Ptr<INetworkInterface> NetClientManager::GetNetwork() const {
    // The caller gets a Ptr of its own, which stays usable when SetNetwork exchanges the member
    // meanwhile.
    std::lock_guard lock(mutex);
    return s_network;
}

void NetClientManager::SetNetwork(const Ptr<INetworkInterface>& network) {
    Ptr<INetworkInterface> old = network;
    {
        std::lock_guard lock(mutex);
        std::swap(s_network, old);
    }
    // After the swap old is the previous network. It is disposed of outside the lock, since a
    // callback on the way may need the mutex again.
    if (old) old->Dispose();
}

template <class Call>
void NetClientManager::CallPlugins(const std::string& step, Call call) {
    // The calls run on a copy without the lock, so a plug-in can call back into the manager, for
    // example to send a message.
    Plugins current;
    {
        std::lock_guard lock(mutex);
        current = plugins;
    }
    for (const auto& entry : current) {
        auto& plugin = *entry.second;
        // typeid of the reference gives the actual class of the plug-in, so the text names it and
        // not NetPluginBase.
        Guard(ClassName(typeid(plugin)) + step, [&] { call(plugin); });
    }
}

void NetClientManager::SetServer(const std::string& IP, int port) {
    Logger::Log(Concat("Set IP=>", IP, ":", port));
    SetDomain(IP, port);
}

void NetClientManager::SetDomain(const std::string& url, int port) {
    GetNetwork()->SetDomain(url, port);
}

void NetClientManager::Connect() {
    GetNetwork()->Connect();
}

void NetClientManager::DisConnect() {
    Logger::Log("断开连接");
    if (const Ptr<INetworkInterface> network = GetNetwork()) network->Close();
}

bool NetClientManager::IsConnect() const {
    const Ptr<INetworkInterface> network = GetNetwork();
    return network && network->m_socketService->IsConnect();
}

std::optional<SocketBase::EndPoint> NetClientManager::GetRemoteIPEndPort() const {
    const Ptr<INetworkInterface> network = GetNetwork();
    if (!network) return std::nullopt;
    return network->GetIPAddress();
}

void NetClientManager::SendMessage(const std::string& messageType, const JsonValue& data) {
    if (!IsConnect()) return Logger::Error("socket 未连接！");
    // Plug-ins hear of the message before it goes out.
    CallPlugins(".OnSendMsg \n", [&](NetPluginBase& plugin) { plugin.OnSendMsg(messageType, data); });
    GetNetwork()->SendMessage(messageType, data);
}

// Takes the message type from the entry "MT" of the data itself. Unlike the overload above, it
// does not call OnSendMsg of the plug-ins.
void NetClientManager::SendMessage(const JsonValue& data) {
    if (!IsConnect()) return Logger::Error("socket 未连接！");
    const JsonValue* type = data.Find("MT");
    if (!type) return Logger::Error("NetworkManager SendMessage Error ：消息没有加 MT 字段！");
    Guard("SendMessage Error ", [&] { GetNetwork()->SendMessage(type->ToText(), data); });
}

// Hands the bytes to the socket service as they are, past the network's message encoding and the
// plug-ins.
void NetClientManager::SendMessage(std::string_view bytes) {
    GetNetwork()->m_socketService->Send(bytes);
}

void NetClientManager::Update(float /*deltaTime*/) {
    if (const Ptr<INetworkInterface> network = GetNetwork()) network->Update();
    // Plug-ins get their update even while no network is set.
    CallPlugins(".Update \n", [](NetPluginBase& plugin) { plugin.Update(); });
}

void NetClientManager::ConnectStatusChange(NetworkState status) {
    CallPlugins("=>" + EnumName(status) + " \n",
                [&](NetPluginBase& plugin) { plugin.OnConnectStateChange(status); });
}

void NetClientManager::ReceviceMeaasge(const NetWorkMessage& message) {
    // Plug-ins tell messages apart by type, so one without a type is logged and dropped.
    if (message.m_MessageType.empty()) return Logger::Error("ReceviceMeaasge m_MessageType is null !");
    CallPlugins(".OnReceiveMsg \n", [&](NetPluginBase& plugin) { plugin.OnReceiveMsg(message); });
}
