#include "network/service/HeartBeatBase.h"

#include <chrono>

#include "base/Logger.h"
#include "network/NetworkManager.h"

HeartBeatBase::~HeartBeatBase() {
    HeartBeatBase::Dispose();
}

void HeartBeatBase::Init(int spaceTime) {
    SetHeatBeatSendSpaceTime(static_cast<float>(spaceTime));
    ResetReceviceTimer();
    isStopping = false;
    reciveHBThread = std::thread([this] { Repeat(&HeartBeatBase::ReceiveStep, ReciveThreadSleepTime); });
    sendHBThread = std::thread([this] { Repeat(&HeartBeatBase::SendStep, SendThreadSleepTime); });
}

void HeartBeatBase::Dispose() {
    {
        std::lock_guard lock(mutex);
        isStopping = true;
    }
    stopped.notify_all();
    if (reciveHBThread.joinable()) reciveHBThread.join();
    if (sendHBThread.joinable()) sendHBThread.join();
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

void HeartBeatBase::Repeat(void (HeartBeatBase::*step)(), int pause) {
    std::unique_lock lock(mutex);
    while (!isStopping) {
        lock.unlock();
        Guard("heartbeat ", [&] { (this->*step)(); });
        lock.lock();
        stopped.wait_for(lock, std::chrono::milliseconds(pause), [this] { return isStopping; });
    }
}

void HeartBeatBase::SendStep() {
    if (!IsConnect())
        ResetSendTimer();
    else if (m_sendHeatBeatTimer > 0)
        m_sendHeatBeatTimer = m_sendHeatBeatTimer - SendThreadSleepTime;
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
    m_receviceHeatBeatTimer = m_receviceHeatBeatTimer - ReciveThreadSleepTime;
    if (m_receviceHeatBeatTimer > 0) return;
    Logger::Log("HeartBeat Break connect");
    DisConnect();
}
