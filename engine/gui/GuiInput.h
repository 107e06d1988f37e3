#pragma once

union SDL_Event;

// Shows the window's events to Dear ImGui and tells which of them the game must not get.
class GuiInput {
public:
    // True when the event was meant for a developer window.
    static bool HandleEvent(const SDL_Event& event);
    // Before a frame of Dear ImGui begins: what is down now. A press shorter than a frame counts.
    static void Apply();
    // After a pass without widgets: the field that had the keys is gone, and earlier presses are forgotten.
    static void EndTyping();
};
