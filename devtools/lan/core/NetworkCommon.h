#pragma once

#include <map>
#include <mutex>
#include <string>
#include <utility>

#include "devtools/lan/core/NetConfiguration.h"
#include "framework/util/SafeQueue.h"
#include "framework/util/Worker.h"

namespace SimpleNetCore {

// The engine of the LAN library, common to client and server. A receive worker drains the transport and hands
// each packet to its plug-in; a send worker packs and sends what was queued; Update, called once a frame on
// the main thread, delivers connection events and then messages to the message handler.
class NetworkCommon {
public:
    virtual ~NetworkCommon();
    NetworkCommon(const NetworkCommon&) = delete;
    NetworkCommon& operator=(const NetworkCommon&) = delete;

    // False when the transport can't listen.
    bool NetStart(int port);
    // Seconds since the last call.
    void Update(float deltaTime);
    // Ends the workers and releases the configuration. The engine is not started again.
    void Stop();

    // Queues a message; with an empty type the serializer names it. False when it can't be serialized.
    bool SendData(const Ptr<Session>& session, std::string msgType, const INetSerializable& messageData);
    // Sends one finished packet at once; false without a session.
    bool Sendbytes(const Ptr<Session>& session, std::string bytes);
    // Queue for the next Update. A server ends the connection of a peer whose packets pile up.
    void ReceiveMsgPackest(MsgPackest packest);
    void AddNetEvent(TransportEventData eventData) { netEventDatas.Enqueue(std::move(eventData)); }

    // Called for each packet that can't be read. A server ends the connection of a peer that sends many.
    void CountUnreadable(Session& session);
    // Nothing more that arrives on the connection is looked at.
    void EndConnection(Session& session, EDisconnectReason reason);

    NetConfiguration& GetConfiguration() const { return *configuration; }
    INetworkTransport* GetTransport() const { return configuration->GetTransport(); }
    IMessageHandler* GetMsgManager() const { return configuration->GetMessageHander(); }
    // The address and port that a client connects to.
    std::pair<std::string, int> GetEndpoint() const;
    int GetNetworkPort() const { return GetEndpoint().second; }

    // Start and end the two workers.
    void ReceiveEventInit();
    void SendEventInit();
    void ReceiveEventStop();
    void SendEventStop();

protected:
    explicit NetworkCommon(Ptr<NetConfiguration> configuration);

    void SetEndpoint(const std::string& address, int port);

    // All on the main thread.
    virtual void OnStopEvent() {}
    virtual void OnUpdate(float /*deltaTime*/) {}
    virtual void PeerConnectedEvent(const Ptr<Session>&) {}
    virtual void OnDisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) {}

private:
    struct SendMsgTempData {
        Ptr<Session> session;
        std::string datas;
    };

    void LoopDealwithReceiveData();
    bool OnReceive(TransportEventData& event);
    bool OnReceiveData(const TransportEventData& event);
    void Send2TransportProcess();
    void OnHandleEvent(const TransportEventData& event);
    void OnHandleMsgPackests();
    void OnHandleMsgPackest(const MsgPackest& packest);

    const Ptr<NetConfiguration> configuration;
    mutable std::mutex endpointLock;
    std::string networkAddress = "localhost";
    int networkPort = 7770;

    std::map<int64_t, Ptr<Session>> sessions;  // the receive pass's
    SafeQueue<TransportEventData> netEventDatas;
    SafeQueue<MsgPackest> netMsgPackests;
    SafeQueue<SendMsgTempData> sendMsgLoop;
    std::atomic<size_t> waitingBytes{0};  // in netMsgPackests
    std::atomic<bool> isReceiveStopped{false};
    std::atomic<bool> isSendStopped{false};
    Worker receiveUpdateThread;
    Worker sendUpdateThread;
};

}  // namespace SimpleNetCore
