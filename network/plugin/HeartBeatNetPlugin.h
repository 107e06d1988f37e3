#pragma once

#include <memory>

#include "framework/util/SafeQueue.h"
#include "network/plugin/NetPluginBase.h"
#include "network/service/HeartBeatBase.h"

// Keeps its connection alive, and closes it when the server has not answered for about two intervals. Its one
// parameter is the interval in milliseconds, 3000 without it. For NetClientManager; the game itself uses
// none.
class HeartBeatNetPlugin : public NetPluginBase {
public:
    HeartBeatNetPlugin();
    ~HeartBeatNetPlugin() override;

    void Init(const Values& paramArray) override;
    void OnConnectStateChange(NetworkState status) override;
    void OnReceiveMsg(const NetWorkMessage& message) override;
    void OnDispose() override;

    virtual bool IsHeartBeatMessage(const NetWorkMessage& msg) const;
    virtual void SendHeartBeatMessage();

    float GetHeatBeatSendSpaceTime() const;
    void SetHeatBeatSendSpaceTime(float spaceTime);

private:
    class Beat;

    SafeQueue<NetWorkMessage> s_messageListHeartBeat;  // answers that were not counted yet
    std::unique_ptr<Beat> beat;
};
