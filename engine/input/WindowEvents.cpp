/*
 * Empties SDL's event queue in the Input step of the frame and passes each event on: to Screen
 * first, then to the app and window cases, then to OnEvent, and at last to keyboard and pointer.
 * These two only queue it; their Deliver runs after the polling, keys before pointers.
 */
#include "engine/input/WindowEvents.h"

#include <SDL.h>

#include "base/Logger.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"

Delegate<bool(const SDL_Event&)> WindowEvents::OnEvent;
Delegate<void()> WindowEvents::OnClose;
Delegate<void()> WindowEvents::OnLowMemory;

void WindowEvents::Start() {
    // A static is initialised once, so Run is added a single time however often events call this.
    static const bool isStarted = (FrameLoop::At(FrameStep::Input) += &WindowEvents::Run, true);
    static_cast<void>(isStarted);
}

void WindowEvents::Run() {
    // SDL begins with an input method that takes the keys; a field asks for it when it needs one.
    static bool isQuiet = false;
    if (!isQuiet && Screen::IsOpen()) {
        SDL_StopTextInput();
        isQuiet = true;
    }
    SDL_Event event;
    // The window is asked for before each event, as handling one may close it. Events from code
    // are delivered even without a window.
    while (Screen::GetWindow() && SDL_PollEvent(&event))
        Guard("Window event: ", [&] { Handle(event); });
    Keyboard::Deliver();
    PointerInput::Deliver();
}

void WindowEvents::Handle(const SDL_Event& event) {
    Screen::HandleEvent(event);
    switch (event.type) {
        case SDL_QUIT:
            return OnClose();
        case SDL_APP_LOWMEMORY:
            return OnLowMemory();
        case SDL_APP_WILLENTERBACKGROUND:
            return FrameLoop::SetPaused(true);
        case SDL_APP_DIDENTERFOREGROUND:
            return FrameLoop::SetPaused(false);
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST) FrameLoop::SetFocused(false);
            if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED) FrameLoop::SetFocused(true);
            return;
        default:
            break;
    }
    // A listener that returns true keeps the event from keyboard and pointer.
    if (OnEvent(event)) return;
    Keyboard::HandleEvent(event);
    PointerInput::HandleEvent(event);
}
