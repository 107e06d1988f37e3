#pragma once

#include "framework/ui/UIWindowBase.h"

// Covers the game while a lost connection comes back. It is opened once and stays open without showing
// anything. It takes the pointer at once, but a short break is never seen. After some seconds it offers to
// quit.
class NetworkWaitConnetWindow : public UIWindowBase {
public:
    void StartReconent();
    void StopShowWindow();

    void OnOpen() override;

private:
    static constexpr float c_showTime = 1;  // seconds of real time
    static constexpr float c_exitTime = 7;

    void EachFrame() override;

    bool startReconenct = false;
    bool isShowAnim = false;
    float countTimer = 0;
};
BOOST_DESCRIBE_STRUCT(NetworkWaitConnetWindow, (UIWindowBase), ())
