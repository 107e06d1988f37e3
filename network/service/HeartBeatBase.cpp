/*
 * Two worker threads each count down an atomic timer in steps of 250 ms, and both timers are
 * filled from one interval. SendStep sends when its timer has run out; ReceiveStep refills its
 * timer for each answer and disconnects when it runs out. With no connection both keep refilling,
 * so a new one starts with its full time.
 */
#include "network/service/HeartBeatBase.h"

#include <chrono>

#include "base/Logger.h"
#include "network/NetworkManager.h"

void HeartBeatBase::Init(int spaceTime) {
    // The interval comes first because the receive timer is computed from it: 5000 gives 2 * 5000
    // + 1000 = 11000 ms.
    SetHeatBeatSendSpaceTime(float(spaceTime));
    ResetReceviceTimer();
    reciveHBThread.Start(std::chrono::milliseconds(ReciveThreadSleepTime),
                         [this] { Guard("heartbeat ", [this] { ReceiveStep(); }); });
    sendHBThread.Start(std::chrono::milliseconds(SendThreadSleepTime),
                       [this] { Guard("heartbeat ", [this] { SendStep(); }); });
}

void HeartBeatBase::Dispose() {
    reciveHBThread.Stop();
    sendHBThread.Stop();
}

void HeartBeatBase::SetHeatBeatSendSpaceTime(float spaceTime) {
    m_heatBeatSendSpaceTime = spaceTime < 0 ? 3000 : spaceTime;
    ResetSendTimer();
}

bool HeartBeatBase::IsHeartBeatMessage(const NetWorkMessage& msg) const {
    return msg.m_MessageType == c_HeartBeatMT;
}

void HeartBeatBase::SendHeartBeatMessage() {
    NetworkManager::SendMessage(c_HeartBeatMT, JsonValue());
}

bool HeartBeatBase::IsConnect() const {
    return NetworkManager::IsConnect();
}

void HeartBeatBase::DisConnect() {
    NetworkManager::DisConnect();
}

bool HeartBeatBase::GetHeartBeatMessage() {
    return NetworkManager::GetHeartBeatMessage();
}

// From 3000, twelve steps count down to 0 and the thirteenth sends, so the real interval is one
// step longer.
void HeartBeatBase::SendStep() {
    if (!IsConnect())
        ResetSendTimer();
    else if (m_sendHeatBeatTimer > 0)
        m_sendHeatBeatTimer -= SendThreadSleepTime;
    else {
        ResetSendTimer();
        SendHeartBeatMessage();
    }
}

void HeartBeatBase::ReceiveStep() {
    if (!IsConnect() || GetHeartBeatMessage()) {
        ResetReceviceTimer();
        return;
    }
    m_receviceHeatBeatTimer -= ReciveThreadSleepTime;
    if (m_receviceHeatBeatTimer > 0) return;
    Logger::Log("HeartBeat Break connect");
    ResetReceviceTimer();  // the next connection may be up before the next step
    DisConnect();
}
