#pragma once

#include "base/Delegate.h"

union SDL_Event;

// Takes the window's events at the beginning of each frame and hands them to screen, keyboard and pointers.
// It also tells the scene when the application loses the focus or goes to the background.
class WindowEvents {
public:
    // Makes this part of the frame. The application calls it; input that code makes up does so too.
    static void Start();

    // Sees each event first; true keeps it from the game. The developer windows listen here.
    static Delegate<bool(const SDL_Event&)> OnEvent;
    // The window is being closed.
    static Delegate<void()> OnClose;
    static Delegate<void()> OnLowMemory;

private:
    static void Run();
    static void Handle(const SDL_Event& event);
};
