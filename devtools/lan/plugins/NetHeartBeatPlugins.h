#pragma once

#include <mutex>

#include "devtools/lan/plugins/NetMsgProcessPluginBase.h"
#include "devtools/lan/wire/MsgProperty.h"
#include "framework/util/Worker.h"

namespace SimpleNetCore {

// The client's half of the heartbeat: asks the server at intervals whether it is still there, and ends the
// connection when four questions in a row have got no answer. All times are in milliseconds.
class NetHeartBeatPingPlugin : public NetMsgProcessPackestPluginBase {
public:
    static constexpr int ThreadUpdateTime = 500;

    // The silence before a question; ignored unless above 0.
    void SetheatBeatTime(int time);
    void ResetFlag();
    // The worker's step; without workers it runs in Update.
    void ClientHeardBeatUpdate(int deltaTime);

    void OnInit() override;
    void Release() override { heardBeatThread.Stop(); }
    uint8_t GetNetProperty() const override { return MsgProperty::HeartBeatReply; }
    void Update(float deltaTime) override;
    void PeerConnectedEvent(const Ptr<Session>& connected) override;
    void DisconnectedEvent(const Ptr<Session>&, const EDisconnectInfo&) override;

private:
    void ResetCounts();

    const std::string sendBytes = MsgPackest::Write2Bytes(MsgProperty::HeartBeat);
    std::mutex lock;       // of the four below
    Ptr<Session> session;  // null while there is no connection to watch
    int heatBeatTime = 7000;
    int tempTime = 1000;
    int lostCount = 0;
    Worker heardBeatThread;
};

// The server's half: answers each question.
class NetHeartBeatPongPlugin : public NetMsgProcessPluginBase {
public:
    void OnInit() override {}
    void Release() override {}
    uint8_t GetNetProperty() const override { return MsgProperty::HeartBeat; }
    void ReceveProcess(const MsgPackest& packest) override;

private:
    const std::string sendBytes = MsgPackest::Write2Bytes(MsgProperty::HeartBeatReply);
};

}  // namespace SimpleNetCore
