#pragma once

#include "base/Delegate.h"
#include "base/Ref.h"

// Keeps a window from waiting for the server for ever. If a reply stays out, the player gets a hint and the
// window a callback. The window stops it when the reply comes, and when it closes.
class ReplyTimeOut : public Referable {
public:
    static constexpr float c_seconds = 15;

    // Replaces the wait for an earlier request.
    void Start(const CallBack<>& onTimeOut = nullptr);
    void Stop() { isRunning = false; }
    bool IsRunning() const { return isRunning; }

private:
    bool isRunning = false;
    int starts = 0;
};
