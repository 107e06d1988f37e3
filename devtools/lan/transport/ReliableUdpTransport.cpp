/*
 * Carries messages over one ENet host that Start creates and Connect needs. Receive polls the
 * host, the listener turns what ENet reports into changes of connectPeers and entries of
 * qEventQueue, and Receive hands out the oldest entry. A link enters the map unaccepted and counts
 * as a connection only after the key exchange; Send and GetAddress refuse it until then. The lock
 * covers the host, the map and the queue together, so they change in step.
 */
#include "devtools/lan/transport/ReliableUdpTransport.h"

#include <enet/enet.h>
#include <algorithm>

#include "base/Logger.h"
#include "base/Value.h"
#include "devtools/lan/core/Ticks.h"
#include "framework/util/time/DateTime.h"

namespace SimpleNetCore {

static constexpr size_t c_maxPeers = 4;
// 512 << 10 is 524288 bytes, room for eight messages of MaxMessageSize.
static constexpr size_t c_maxWaitingBytes = 512 << 10;  // of one peer, received
static constexpr size_t c_maxUnsentPackets = 4096;      // to one peer
static constexpr int64_t c_timeForKey = 5 * DateTime::TicksPerSecond;

// A disconnection's datum is the reason + 1; ENet gives 0 for a time-out.
static enet_uint32 DatumOf(EDisconnectReason reason) {
    return enet_uint32(reason) + 1;
}

static bool SendReliably(ENetPeer* link, std::string_view data) {
    ENetPacket* packet = enet_packet_create(data.data(), data.size(), ENET_PACKET_FLAG_RELIABLE);
    if (!packet) return false;
    if (enet_peer_send(link, 0, packet) == 0) return true;
    // ENet takes over a packet only when the send succeeds; after a failure it is still ours to
    // free.
    enet_packet_destroy(packet);
    return false;
}

static std::string AddressOf(const ENetPeer& link) {
    char text[64] = "";
    enet_address_get_host_ip(&link.address, text, sizeof text);
    return text;
}

// Turns ENet's events into the transport's, under the transport's lock.
class ReliableUdpTransportEventListener {
public:
    // Holds only references into the transport, so it is made afresh for each use and must not
    // outlive the lock held by its caller.
    explicit ReliableUdpTransportEventListener(ReliableUdpTransport& transport)
        : transport(transport), eventQueue(transport.qEventQueue), peersDict(transport.connectPeers) {}

    void Handle(const ENetEvent& event) {
        // ENet names a link by its pointer, so the id is found by search. There may be none, as
        // for a caller that has just linked to a server.
        const auto known =
            std::ranges::find(peersDict, event.peer, [](const auto& entry) { return entry.second.link; });
        if (event.type == ENET_EVENT_TYPE_CONNECT) {
            OnLinked(event.peer);
        } else if (event.type == ENET_EVENT_TYPE_DISCONNECT) {
            if (known != peersDict.end()) OnPeerDisconnected(known->first, event.data);
        } else {
            // The packet belongs to whoever takes the event. It is copied and freed even when the
            // link is unknown, or it would leak.
            std::string data(event.packet->data, event.packet->data + event.packet->dataLength);
            enet_packet_destroy(event.packet);
            if (known != peersDict.end()) OnNetworkReceive(known->first, std::move(data));
        }
    }

    void Reject(int64_t id) {
        // This call resets the link at once and raises no event of its own, so the entry has to be
        // erased here. No event is queued either, since a rejected link was never reported as
        // connected.
        enet_peer_disconnect_now(peersDict.at(id).link, DatumOf(EDisconnectReason::ConnectionRejected));
        peersDict.erase(id);
    }

    void OnPeerDisconnected(int64_t id, enet_uint32 datum) {
        // A copy, because the erase destroys the entry. The link it points to belongs to the ENet
        // host and can still be read for the log.
        const ReliableUdpTransport::Peer peer = peersDict.at(id);
        peersDict.erase(id);
        // A server never announced this link, so its end is not announced either. A client does
        // report it, as the outcome of its attempt.
        if (transport.IsServer && !peer.isAccepted) return;
        Logger::Log(Concat("OnPeerDisconnected:", AddressOf(*peer.link), ":", peer.link->address.port));
        eventQueue.push_back({ENetworkEvent::DisconnectEvent, id, "", {ReasonOf(peer, datum)}});
    }

private:
    static EDisconnectReason ReasonOf(const ReliableUdpTransport::Peer& peer, enet_uint32 datum) {
        // The order matters: our own Disconnect passes datum 0, which would otherwise read as a
        // time-out. For a link that isn't leaving, 0 means Timeout once accepted and
        // ConnectionFailed before that.
        if (peer.isLeaving) return EDisconnectReason::DisconnectPeerCalled;
        if (datum == DatumOf(EDisconnectReason::ConnectionRejected))
            return EDisconnectReason::ConnectionRejected;
        if (datum != 0) return EDisconnectReason::RemoteConnectionClose;
        return peer.isAccepted ? EDisconnectReason::Timeout : EDisconnectReason::ConnectionFailed;
    }

    void OnLinked(ENetPeer* link) {
        // A server gives the link an id and waits for the key. A client answers only the link it
        // opened itself, and sends the key as its first packet.
        if (transport.IsServer)
            transport.AddPeer(link);
        else if (std::ranges::any_of(peersDict, [&](const auto& entry) { return entry.second.link == link; }))
            SendReliably(link, transport.connectKey);
        else
            enet_peer_reset(link);  // a client takes no callers
    }

    void OnNetworkReceive(int64_t id, std::string data) {
        ReliableUdpTransport::Peer& peer = peersDict.at(id);
        if (peer.isAccepted) return eventQueue.push_back({ENetworkEvent::DataEvent, id, std::move(data)});
        if (transport.IsServer) {
            // Reject erases the entry that peer refers to, so nothing may touch peer afterwards.
            if (data != transport.connectKey) return Reject(id);
            // Sent before ConnectEvent is queued, so that on the ordered channel it precedes any
            // message the engine sends in answer to that event.
            SendReliably(peer.link, "accepted");
        }
        // Both sides arrive here with their first packet, which is used up by the exchange. The
        // second packet is the first to become a DataEvent.
        peer.isAccepted = true;
        eventQueue.push_back({ENetworkEvent::ConnectEvent, id});
    }

    ReliableUdpTransport& transport;
    std::deque<TransportEventData>& eventQueue;
    std::map<int64_t, ReliableUdpTransport::Peer>& peersDict;
};

ReliableUdpTransport::ReliableUdpTransport(bool isServer)
    : INetworkTransport(isServer), connectKey(GetDefaultConnectKey ? GetDefaultConnectKey() : "") {}

ReliableUdpTransport::~ReliableUdpTransport() {
    ReliableUdpTransport::Destroy();
}

bool ReliableUdpTransport::Start(int port) {
    // ENet is initialised once per process, at the first Start, and a failure then holds for every
    // later transport.
    static const bool isReady = enet_initialize() == 0;
    std::lock_guard guard(lock);
    // A second Start while the host exists fails and leaves that host as it is.
    if (!isReady || netManager || connectKey.empty()) return false;
    const ENetAddress address{ENET_HOST_ANY, enet_uint16(port)};
    netManager = enet_host_create(&address, c_maxPeers, 1, 0, 0);
    if (!netManager) return false;
    // ENet applies this limit to outgoing packets too, so Send returns false for a message over
    // 65536 bytes.
    netManager->maximumPacketSize = MaxMessageSize;
    netManager->maximumWaitingData = c_maxWaitingBytes;
    Logger::Log("NetManager start!");
    return true;
}

bool ReliableUdpTransport::Connect(const std::string& address, int port) {
    ENetAddress target{0, enet_uint16(port)};
    // Resolving a name can block, so it is done before the lock is taken and other threads can go
    // on using the transport.
    if (enet_address_set_host(&target, address.c_str()) != 0) return false;
    std::lock_guard guard(lock);
    if (!netManager || IsServer || connectKey.empty()) return false;
    // A further call counts as begun even for a different address; the existing link is kept.
    if (!connectPeers.empty()) return true;  // one connection at a time
    ENetPeer* link = enet_host_connect(netManager, &target, 1, 0);
    // The entry must exist before ENet reports the link, because OnLinked resets a link that isn't
    // in the map.
    if (link) AddPeer(link);
    return link != nullptr;
}

int64_t ReliableUdpTransport::AddPeer(ENetPeer* link) {
    // Ids count up from 1 and aren't reused, so a late Send with an old id can't reach a newer
    // peer on the same ENet link.
    connectPeers[++lastId] = {link, GetTicks()};
    return lastId;
}

ReliableUdpTransport::Peer* ReliableUdpTransport::FindConnected(int64_t connectionId) {
    // A client's map holds at most one entry, so begin() is its connection, or end() when there is
    // none.
    const auto found = IsServer ? connectPeers.find(connectionId) : connectPeers.begin();
    if (found == connectPeers.end() || !found->second.isAccepted || found->second.isLeaving) return nullptr;
    return &found->second;
}

bool ReliableUdpTransport::Receive(TransportEventData& eventData) {
    eventData = {};
    std::lock_guard guard(lock);
    if (!netManager) return false;
    ENetEvent event;
    // Polls without waiting and stops once an event is queued; the rest stay with ENet until a
    // later call. ENet events that queue nothing, such as a new link on a server, don't end the
    // loop.
    while (qEventQueue.empty() && enet_host_service(netManager, &event, 0) > 0)
        ReliableUdpTransportEventListener(*this).Handle(event);
    if (IsServer) DropSilentStrangers();
    if (qEventQueue.empty()) return false;
    eventData = std::move(qEventQueue.front());
    qEventQueue.pop_front();
    return true;
}

// Whoever shows no key must not keep a place.
void ReliableUdpTransport::DropSilentStrangers() {
    const auto late = std::ranges::find_if(connectPeers, [](const auto& entry) {
        return !entry.second.isAccepted && GetTicks() - entry.second.since > c_timeForKey;
    });
    // At most one link is dropped per call, since Reject changes the map; the next late one goes
    // at the next Receive.
    if (late != connectPeers.end()) ReliableUdpTransportEventListener(*this).Reject(late->first);
}

bool ReliableUdpTransport::Send(int64_t connectionId, std::string data) {
    std::lock_guard guard(lock);
    const Peer* peer = FindConnected(connectionId);
    // Refusing here keeps a peer that doesn't acknowledge from growing the queue without end; at
    // exactly 4096 waiting commands a message is still taken.
    if (!peer || enet_list_size(&peer->link->outgoingCommands) > c_maxUnsentPackets) return false;
    return SendReliably(peer->link, data);
}

bool ReliableUdpTransport::Disconnect(int64_t connectionId, EDisconnectReason) {
    std::lock_guard guard(lock);
    const auto found = IsServer ? connectPeers.find(connectionId) : connectPeers.begin();
    if (found == connectPeers.end()) return false;
    // Set before the event is made, so that ReasonOf gives DisconnectPeerCalled.
    found->second.isLeaving = true;
    // The immediate disconnect throws away what is still queued for the peer, so earlier messages
    // are put on the wire first.
    enet_host_flush(netManager);
    enet_peer_disconnect_now(found->second.link, DatumOf(EDisconnectReason::RemoteConnectionClose));
    // ENet raises no event for a disconnect made on this side, so the removal and the event are
    // done by hand. A server's unaccepted link goes without an event.
    ReliableUdpTransportEventListener(*this).OnPeerDisconnected(found->first, 0);
    return true;
}

std::string ReliableUdpTransport::GetAddress(int64_t connectionId) {
    std::lock_guard guard(lock);
    const Peer* peer = FindConnected(connectionId);
    return peer ? AddressOf(*peer->link) : "";
}

void ReliableUdpTransport::Destroy() {
    std::lock_guard guard(lock);
    // The peers are told while the host still exists, since their links are freed with it. Unread
    // events are discarded and none are added. A repeated call finds nothing left to do.
    for (const auto& [id, peer] : connectPeers)
        enet_peer_disconnect_now(peer.link, DatumOf(EDisconnectReason::RemoteConnectionClose));
    connectPeers.clear();
    qEventQueue.clear();
    if (netManager) enet_host_destroy(netManager);
    netManager = nullptr;
}

ReliableUdpTransport& ReliableUdpTransport::SetConnectKey(const std::string& key) {
    std::lock_guard guard(lock);
    connectKey = key;
    return *this;
}

ReliableUdpTransport& ReliableUdpTransport::SetBroadcastData(const std::string& data) {
    broadcastdata = data;
    return *this;
}

ReliableUdpTransport& ReliableUdpTransport::SetDiscoveryServer(bool isOn, int port) {
    discoveryServer = isOn;
    discoveryPort = port;
    return *this;
}

}  // namespace SimpleNetCore
