#pragma once

#include "network/plugin/NetPluginBase.h"
#include "network/plugin/NetStatistics.h"

// Counts the messages of its connection, heartbeats too. For NetClientManager; the game itself uses none.
class StatisticalNetPlugin : public NetPluginBase {
public:
    NetStatistics statistics;

    void OnSendMsg(const std::string& /*messageType*/, const JsonValue& /*data*/) override {
        statistics.PacketsSent++;
    }
    void OnReceiveMsg(const NetWorkMessage& /*message*/) override { statistics.PacketsReceived++; }
};
