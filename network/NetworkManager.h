#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "framework/util/SafeQueue.h"
#include "network/NetworkInbox.h"
#include "network/service/HeartBeatBase.h"
#include "network/service/INetworkInterface.h"
#include "network/transport/SocketService.h"

// The one connection to the game server. What comes in from the transport's threads waits here until the next
// frame and is then dispatched as input events: all messages in the order of their arrival, then all changes
// of the connection. Records are sent through JsonMessageProcessingController.
//
//     NetworkManager::Init<JsonNetworkService, SocketService>();
//     NetworkManager::InitHeartBeat<JsonHeartBeatService>(2500);  // before the first Connect
//     NetworkManager::SetServer("127.0.0.1", 5555);
//     NetworkManager::Connect();                                  // the outcome comes as events
class NetworkManager {
public:
    template <class Service, class Transport = SocketService>
    static void Init(ProtocolType protocolType = ProtocolType::Tcp,
                     std::unique_ptr<MsgCompressBase> msgCompress = nullptr) {
        NetInit(std::make_unique<Service>(), std::make_unique<Transport>(), protocolType,
                std::move(msgCompress));
    }
    // By the names of registered classes. Throws Error for any other name, and keeps the connection then.
    static void Init(const std::string& serviceName, const std::string& transportName,
                     ProtocolType protocolType = ProtocolType::Tcp);
    // Milliseconds between heartbeats.
    template <class HeartBeat>
    static void InitHeartBeat(int spaceTime = 3000) {
        s_heatBeat = std::make_unique<HeartBeat>();
        s_heatBeat->Init(spaceTime);
    }
    // Ends every thread of the network. Runs by itself when the application quits.
    static void Dispose();

    // An address in digits or a host name.
    static void SetServer(const std::string& IP, int port);
    static void SetDomain(const std::string& address, int port);

    // Connects anew, also from a connection that stands.
    static void Connect();
    // From any thread.
    static void DisConnect();
    static bool IsConnect();

    // Refused with an error line while there is no connection.
    static void SendMessage(const std::string& MessageType, JsonValue data);
    // An envelope that names its type itself.
    static void SendMessage(JsonValue data);
    // Bytes as they are.
    static void SendMessage(std::string_view msg);

    // Takes one answer to a heartbeat, if there is any.
    static bool GetHeartBeatMessage();

private:
    static void NetInit(std::unique_ptr<INetworkInterface> service, std::unique_ptr<SocketBase> socket,
                        ProtocolType protocolType, std::unique_ptr<MsgCompressBase> msgCompress);
    static void Update();
    static void ReceviceMeaasge(NetWorkMessage& message);
    static void ConnectStatusChange(NetworkState status);

    static std::unique_ptr<INetworkInterface> s_network;
    static std::unique_ptr<HeartBeatBase> s_heatBeat;
    static NetworkInbox s_inbox;
    static SafeQueue<NetWorkMessage> s_messageListHeartBeat;
};
