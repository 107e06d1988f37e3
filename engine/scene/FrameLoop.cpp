/*
 * Drives the game frame by frame. Run waits for the target rate and advances time by the wall
 * clock, Step advances it by a given amount, and both then call RunFrame, where the order of work
 * is fixed. Other folders hang their work on the delegates in steps; component hooks come from
 * Hooks and routines from Routines.
 */
#include "engine/scene/FrameLoop.h"

#include <array>
#include <chrono>
#include <thread>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "base/MainThread.h"
#include "engine/scene/Hooks.h"
#include "engine/scene/Routines.h"
#include "engine/scene/Scene.h"

namespace {

constexpr double c_fixedStep = 0.02;

std::array<Delegate<void()>, int(FrameStep::Count)> steps;
bool isFrameDrawn = true;
double fixedTime = 0;  // how much of it the fixed steps have not had yet
int targetFrameRate = 0;
bool isFocused = true;
bool runsInBackground = true;

// A little early is fine: the screen's own rhythm must not be missed by a hair.
void WaitForNextFrame() {
    using Clock = std::chrono::steady_clock;
    static Clock::time_point next;
    if (targetFrameRate <= 0) return;
    // At a target of 60 this is about 16.17 ms instead of 16.67. The next time is counted from the
    // end of the sleep, so a slow frame isn't made up for by shorter ones.
    const std::chrono::duration<double> length(0.97 / targetFrameRate);
    std::this_thread::sleep_until(next);
    next = Clock::now() + std::chrono::duration_cast<Clock::duration>(length);
}

void Do(FrameStep step) {
    const Delegate<void()>& work = FrameLoop::At(step);
    if (work) Guard("Frame: ", [&] { work(); });
}

void RunFixedSteps() {
    if (Hooks::IsEmpty(FrameHook::Fixed)) {
        // With no listeners the remainder is dropped, so the first one doesn't begin with old
        // time.
        fixedTime = 0;
        return;
    }
    // What is less than a step stays for the next frame: 0.05 s runs two steps and leaves 0.01,
    // and 0.015 s more makes 0.025, enough for one.
    for (fixedTime += GameTime::GetDeltaTime(); fixedTime >= c_fixedStep; fixedTime -= c_fixedStep)
        Hooks::Run(FrameHook::Fixed);
}

}  // namespace

Delegate<void()>& FrameLoop::At(FrameStep step) {
    return steps.at(size_t(step));
}
bool FrameLoop::IsDrawn() {
    return isFrameDrawn;
}

void FrameLoop::SetTargetFrameRate(int framesPerSecond) {
    targetFrameRate = framesPerSecond;
}

int FrameLoop::GetTargetFrameRate() {
    return targetFrameRate;
}

void FrameLoop::Run() {
    if (!isFocused && !runsInBackground) {
        // Only the window's events: one of them brings the focus back.
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        return Do(FrameStep::Input);
    }
    WaitForNextFrame();
    GameTime::AdvanceWallClock();
    RunFrame(true);
}

void FrameLoop::Step(float seconds, bool isDrawn) {
    GameTime::Advance(seconds);
    RunFrame(isDrawn);
}

void FrameLoop::RunFrame(bool isDrawn) {
    // Set before the work begins, so that IsDrawn already answers for this frame in its steps and
    // hooks.
    isFrameDrawn = isDrawn;
    RunMainThreadCalls();
    Do(FrameStep::Requests);
    Do(FrameStep::Input);
    Hooks::RunStarts();
    RunFixedSteps();
    Hooks::Run(FrameHook::Each);
    Routines::RunDue();
    Hooks::Run(FrameHook::Late);
    Do(FrameStep::Services);
    Do(FrameStep::Layout);
    if (isDrawn) Do(FrameStep::Cameras);
    Do(FrameStep::GuiBegin);
    Hooks::Run(FrameHook::Gui);
    Do(FrameStep::GuiEnd);
    Routines::RunEndOfFrame();
    Scene::BuryDestroyed();
    if (isDrawn) Do(FrameStep::Present);
}

void FrameLoop::SetPaused(bool isPaused) {
    Hooks::TellPaused(isPaused);
}
void FrameLoop::SetFocused(bool hasFocus) {
    isFocused = hasFocus;
    Hooks::TellFocused(hasFocus);
}
void FrameLoop::SetRunsInBackground(bool runs) {
    runsInBackground = runs;
}
void FrameLoop::Quit() {
    Hooks::TellQuit();
}
