#pragma once

#include <deque>
#include <functional>
#include <map>
#include <mutex>

#include "devtools/lan/transport/INetworkTransport.h"

struct _ENetHost;
struct _ENetPeer;

namespace SimpleNetCore {

// The transport over ENet's reliable, ordered datagrams (IPv4 only). A client's first packet is the connect
// key, and the server's first one accepts it; neither side reports a connection before that. Nothing moves
// between calls of Receive.
class ReliableUdpTransport : public INetworkTransport {
public:
    static constexpr size_t MaxMessageSize = 64 << 10;
    // Gives the key of a new transport; the application reads it from its settings.
    inline static std::function<std::string()> GetDefaultConnectKey;

    explicit ReliableUdpTransport(bool isServer);
    ~ReliableUdpTransport() override;

    // Both fail while the connect key is empty.
    bool Start(int port) override;
    bool Connect(const std::string& address, int port) override;
    bool Receive(TransportEventData& eventData) override;
    void Destroy() override;
    bool Send(int64_t connectionId, std::string data) override;
    bool Disconnect(int64_t connectionId, EDisconnectReason disconnectReason) override;
    std::string GetAddress(int64_t connectionId) override;

    ReliableUdpTransport& SetConnectKey(const std::string& key);
    // Only stored: discovery has sockets of its own.
    ReliableUdpTransport& SetBroadcastData(const std::string& data);
    ReliableUdpTransport& SetDiscoveryServer(bool isOn, int port);

    const uint16_t broadcastKey = 1;
    std::string broadcastdata;
    bool discoveryServer = false;
    int discoveryPort = 0;

private:
    friend class ReliableUdpTransportEventListener;

    // ENet reuses its peers, so connections have ids of their own.
    struct Peer {
        _ENetPeer* link = nullptr;
        int64_t since = 0;  // ticks
        bool isAccepted = false;
        bool isLeaving = false;
    };

    int64_t AddPeer(_ENetPeer* link);
    Peer* FindConnected(int64_t connectionId);
    void DropSilentStrangers();

    std::mutex lock;  // around every use of ENet and of what follows
    _ENetHost* netManager = nullptr;
    std::string connectKey;
    std::map<int64_t, Peer> connectPeers;
    std::deque<TransportEventData> qEventQueue;
    int64_t lastId = 0;
};

}  // namespace SimpleNetCore
