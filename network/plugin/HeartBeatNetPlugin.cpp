/*
 * Connects HeartBeatBase to the connection of a plug-in: Beat acts on s_network, and the plug-in
 * passes the events of the network on to it. Received heartbeats wait in s_messageListHeartBeat
 * until Beat takes them out. Init sets the interval and belongs before the first Connected state.
 */
#include "network/plugin/HeartBeatNetPlugin.h"

#include "network/plugin/NetClientManager.h"

// The heartbeat of the game's own connection, put to this one.
class HeartBeatNetPlugin::Beat : public HeartBeatBase {
public:
    explicit Beat(HeartBeatNetPlugin& plugin) : plugin(plugin) {}
    // Has to happen while Beat is whole: once this destructor has ended, virtual calls no longer
    // reach its overrides.
    ~Beat() override { HeartBeatBase::Dispose(); }

    void SendHeartBeatMessage() override { plugin.SendHeartBeatMessage(); }

protected:
    bool IsConnect() const override { return plugin.s_network->IsConnect(); }
    void DisConnect() override { plugin.s_network->DisConnect(); }
    // Uses up one queued answer per call; its content does not matter, only that there was one.
    bool GetHeartBeatMessage() override {
        NetWorkMessage answer;
        return plugin.s_messageListHeartBeat.TryDequeue(answer);
    }

private:
    HeartBeatNetPlugin& plugin;
};

HeartBeatNetPlugin::HeartBeatNetPlugin() : beat(std::make_unique<Beat>(*this)) {}

// Defined here because unique_ptr can't delete a Beat that is only declared, as in the header.
HeartBeatNetPlugin::~HeartBeatNetPlugin() = default;

void HeartBeatNetPlugin::Init(const Values& paramArray) {
    beat->Init(paramArray.empty() ? 3000 : paramArray[0].Get<int>());
}

void HeartBeatNetPlugin::OnConnectStateChange(NetworkState status) {
    if (status == NetworkState::Connected) beat->OnConnected();
}

void HeartBeatNetPlugin::OnReceiveMsg(const NetWorkMessage& message) {
    if (IsHeartBeatMessage(message)) s_messageListHeartBeat.Enqueue(message);
}

void HeartBeatNetPlugin::OnDispose() {
    beat->Dispose();
}

bool HeartBeatNetPlugin::IsHeartBeatMessage(const NetWorkMessage& msg) const {
    return msg.m_MessageType == HeartBeatBase::c_HeartBeatMT;
}

void HeartBeatNetPlugin::SendHeartBeatMessage() {
    s_network->SendMessage(HeartBeatBase::c_HeartBeatMT, JsonValue());
}

float HeartBeatNetPlugin::GetHeatBeatSendSpaceTime() const {
    return beat->GetHeatBeatSendSpaceTime();
}

void HeartBeatNetPlugin::SetHeatBeatSendSpaceTime(float spaceTime) {
    beat->SetHeatBeatSendSpaceTime(spaceTime);
}
