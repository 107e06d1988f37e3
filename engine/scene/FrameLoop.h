#pragma once

#include "base/Delegate.h"

// The places in a frame where the other engine folders do their work.
enum class FrameStep {
    Requests,  // first of all: answers to web requests are delivered
    Input,     // pointer events arrive before the frame's updates
    Services,  // after the late updates: what follows the scene without being drawn, such as sound
    Layout,
    Cameras,   // only in frames that are drawn
    GuiBegin,  // around the GUI hooks of all components
    GuiEnd,
    Present,  // last of all, only in frames that are drawn
    Count
};

// Runs frames, always in this order: what worker threads handed over, web answers, input, first starts, fixed
// steps, updates in order of creation, routines that are due, late updates, services, layout, cameras, GUI
// pass, end-of-frame routines, destruction, present. An error in one step or hook is logged, and the frame
// goes on.
class FrameLoop {
public:
    // Chain the work of a folder onto a step: FrameLoop::At(FrameStep::Layout) += &Layout::Run;
    static Delegate<void()>& At(FrameStep step);

    // One frame by the wall clock. It waits until the target frame rate allows the next one.
    static void Run();
    // 0: as fast as the screen.
    static void SetTargetFrameRate(int framesPerSecond);
    static int GetTargetFrameRate();
    // One frame that lasts exactly this long. A test draws only the frames it looks at.
    static void Step(float seconds, bool isDrawn = true);
    // Whether the present frame is drawn.
    static bool IsDrawn();

    // Tells all components, also those that are switched off but were created.
    static void SetPaused(bool isPaused);
    static void SetFocused(bool hasFocus);
    // Whether the game goes on while another window has the focus. It does until told otherwise.
    static void SetRunsInBackground(bool runs);
    static void Quit();

private:
    static void RunFrame(bool isDrawn);
};
