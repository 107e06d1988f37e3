#include "game/dialogs/ReplyTimeOut.h"

#include <utility>

#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/util/time/Timer.h"

void ReplyTimeOut::Start(const CallBack<>& onTimeOut) {
    isRunning = true;
    Timer::DelayCallBack(this, c_seconds, [this, onTimeOut, start = ++starts] {
        if (start != starts || !std::exchange(isRunning, false)) return;
        MiniHintWindow::ShowHint("UI/Tips/NoAnswer");
        onTimeOut();
    });
}
