#pragma once

#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <typeindex>

#include "base/Logger.h"
#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "network/plugin/NetPluginBase.h"
#include "network/service/INetworkInterface.h"

// A connection to a server beside that of NetworkManager; there may be several, but the game has none. All
// that goes beyond sending and receiving is done by plug-ins, one of each class, which are called in the
// order in which they were added.
//
//     NetClientManager client;
//     client.Init<JsonNetworkService, SocketService>(ProtocolType::Tcp);
//     client.AddPlugin<MessageDispatcherNetPlugin>();  // messages and changes become input events
//     client.AddPlugin<HeartBeatNetPlugin>(2500);
//     client.SetServer("127.0.0.1", 5555);
//     client.Connect();
class NetClientManager {
public:
    NetClientManager() = default;
    NetClientManager(const NetClientManager&) = delete;
    ~NetClientManager();

    template <class Service, class Transport>
    void Init(ProtocolType protocolType) {
        const Ptr<INetworkInterface> network = MakePtr<Service>();
        network->m_socketService = std::make_unique<Transport>();
        Logger::Log("protocolType " + EnumName(network->m_socketService->m_protocolType));
        network->m_socketService->m_protocolType = protocolType;
        SetNetwork(network);
        NetInit();
    }
    void Dispose();

    // The plug-in of that class, made if there is none yet. It belongs to this manager.
    template <class T, class... A>
    T* AddPlugin(const A&... parameters) {
        if (T* plugin = GetPlugin<T>()) return plugin;
        const Ptr<T> plugin = MakePtr<T>();
        plugin->s_network = this;
        plugin->Init(Values{Value(parameters)...});
        std::lock_guard lock(mutex);
        plugins[typeid(T)] = plugin;
        return plugin.get();
    }
    // Null when there is none.
    template <class T>
    T* GetPlugin() {
        std::lock_guard lock(mutex);
        const Ptr<NetPluginBase>* plugin = plugins.Find(typeid(T));
        return plugin ? static_cast<T*>(plugin->get()) : nullptr;
    }

    // An address in digits or a host name.
    void SetServer(const std::string& IP, int port);
    void SetDomain(const std::string& url, int port);
    void Connect();
    void DisConnect();
    bool IsConnect() const;
    std::optional<SocketBase::EndPoint> GetRemoteIPEndPort() const;

    // Refused with an error line while there is no connection. Only the first one tells the plug-ins.
    void SendMessage(const std::string& messageType, const JsonValue& data);
    // An envelope that names its type itself.
    void SendMessage(const JsonValue& data);
    // Bytes as they are.
    void SendMessage(std::string_view bytes);

    // Once a frame.
    void Update(float deltaTime);

private:
    using Plugins = OrderedMap<std::type_index, Ptr<NetPluginBase>>;

    void NetInit();
    void ConnectStatusChange(NetworkState status);
    void ReceviceMeaasge(const NetWorkMessage& message);
    // An error of one plug-in is logged behind its name and the step; the next ones still run.
    template <class Call>
    void CallPlugins(const std::string& step, Call call);

    Ptr<INetworkInterface> GetNetwork() const;
    void SetNetwork(const Ptr<INetworkInterface>& network);

    mutable std::mutex mutex;  // of the two below: threads of the network and of plug-ins ask for them
    Ptr<INetworkInterface> s_network;
    Plugins plugins;
};
