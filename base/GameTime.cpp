/*
 * Keeps all clocks in one shared state that changes only through Move, once per frame, so that the
 * getters agree with each other for the whole frame. There is no lock: the thread that advances
 * the clocks should also be the one that reads them.
 */
#include "base/GameTime.h"

#include <algorithm>
#include <chrono>
#include <optional>

namespace {

using WallClock = std::chrono::steady_clock;

struct State {
    double scaled = 0;
    double unscaled = 0;
    double real = 0;
    double delta = 0;
    double unscaledDelta = 0;
    float scale = 1;
    int64_t frames = 0;
    std::optional<WallClock::time_point> lastFrame;
};

State s_state;

void Move(double frameTime, double realTime) {
    s_state.unscaledDelta = frameTime;
    // A hitch of 2 s at scale 0.5 adds 1/3 s to the unscaled clock, 1/6 s to the scaled one and 2
    // s to the real one.
    s_state.delta = frameTime * s_state.scale;
    s_state.unscaled += s_state.unscaledDelta;
    s_state.scaled += s_state.delta;
    s_state.real += realTime;
    ++s_state.frames;
}

}  // namespace

void GameTime::AdvanceWallClock() {
    const auto now = WallClock::now();
    // The first call, also after Reset, has no earlier frame and so measures 0.
    const double passed = std::chrono::duration<double>(now - s_state.lastFrame.value_or(now)).count();
    s_state.lastFrame = now;
    Move(std::min(passed, MaxFrameTime), passed);
}

void GameTime::Advance(double seconds) {
    Move(seconds, seconds);
}

float GameTime::GetDeltaTime() {
    return float(s_state.delta);
}
float GameTime::GetUnscaledDeltaTime() {
    return float(s_state.unscaledDelta);
}

double GameTime::GetTime() {
    return s_state.scaled;
}
double GameTime::GetUnscaledTime() {
    return s_state.unscaled;
}
double GameTime::GetRealTime() {
    return s_state.real;
}

int64_t GameTime::GetFrameCount() {
    return s_state.frames;
}

float GameTime::GetTimeScale() {
    return s_state.scale;
}
void GameTime::SetTimeScale(float scale) {
    // A negative scale would run the scaled clock backwards, so it becomes 0. The new scale counts
    // from the next Move; this frame's delta stays.
    s_state.scale = std::max(scale, 0.0f);
}

void GameTime::Reset() {
    s_state = State();
}
