#include "game/meta/start/HealthyWindow.h"

#include "framework/util/time/Timer.h"

static constexpr float c_showTime = 2.5f;
static constexpr float c_fadeInTime = 1;
static constexpr float c_fadeOutTime = 0.5f;

void HealthyWindow::OnOpen() {
    Timer::DelayCallBack(Lease(this), c_showTime, [this] { Close(); });
}

Routine HealthyWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    fadeTime = c_fadeInTime;
    return FadingWindow::EnterAnim(animComplete, callBack, objs);
}

Routine HealthyWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    fadeTime = c_fadeOutTime;
    return FadingWindow::ExitAnim(animComplete, callBack, objs);
}
