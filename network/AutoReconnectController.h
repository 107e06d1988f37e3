#pragma once

#include "base/Delegate.h"
#include "network/InputNetworkEvents.h"

// Brings a lost connection back: it tries again at a fixed pace until it succeeds, also while the game's
// clock stands still. Signing in again is up to EndReconnect.
class AutoReconnectController {
public:
    // Before the first connection, and again when the network manager was disposed of.
    static void Init();

    static bool GetOpen() { return m_Open; }
    static void SetOpen(bool open) { m_Open = open; }
    // Seconds between two attempts, 1 at the least.
    static float GetDelayTime() { return delayTime; }
    static void SetDelayTime(float seconds) { delayTime = seconds < 1 ? 1 : seconds; }

    inline static CallBack<> StartReconnect;
    inline static CallBack<> EndReconnect;  // each time a connection was made

private:
    static void OnNetworkConenctStatus(const Ptr<InputNetworkConnectStatusEvent>& msg);
    static void Update();

    inline static bool m_Open = true;
    inline static float delayTime = 3;
    inline static bool startReconenct = false;
    inline static float tempTimer = 0;
    inline static bool isBreakConenct = false;  // until the next success
};
