#pragma once

#include <atomic>

#include "framework/util/Worker.h"

struct NetWorkMessage;

// Keeps the connection alive and finds out when it is dead: one thread sends a heartbeat at a fixed interval,
// another drops the connection when the server has not answered one for about two intervals. Coming back is
// the job of AutoReconnectController. While there is no connection, both only wait.
class HeartBeatBase {
public:
    static constexpr const char* c_HeartBeatMT = "HB";
    static constexpr int ReciveThreadSleepTime = 250;  // milliseconds
    static constexpr int SendThreadSleepTime = 250;

    virtual ~HeartBeatBase() = default;
    // Milliseconds between heartbeats; a negative number means 3000.
    virtual void Init(int spaceTime);
    virtual void Dispose();
    virtual bool IsHeartBeatMessage(const NetWorkMessage& msg) const;
    virtual void SendHeartBeatMessage();

    float GetHeatBeatSendSpaceTime() const { return m_heatBeatSendSpaceTime; }
    void SetHeatBeatSendSpaceTime(float spaceTime);
    void ResetSendTimer() { m_sendHeatBeatTimer = m_heatBeatSendSpaceTime.load(); }
    void ResetReceviceTimer() { m_receviceHeatBeatTimer = m_heatBeatSendSpaceTime * 2 + 1000; }
    // A new connection has the whole time before it, whatever was left of the old one's.
    void OnConnected() {
        ResetSendTimer();
        ResetReceviceTimer();
    }

protected:
    // The connection that is kept alive: that of NetworkManager, unless a subclass names another.
    virtual bool IsConnect() const;
    virtual void DisConnect();
    // Takes one answer of the server, if there is any.
    virtual bool GetHeartBeatMessage();

private:
    void SendStep();
    void ReceiveStep();

    std::atomic<float> m_heatBeatSendSpaceTime = 3000;
    std::atomic<float> m_sendHeatBeatTimer = 3000;
    std::atomic<float> m_receviceHeatBeatTimer = 7000;
    Worker reciveHBThread;
    Worker sendHBThread;
};

class JsonHeartBeatService : public HeartBeatBase {};
