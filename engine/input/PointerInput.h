#pragma once

#include <vector>

#include "engine/input/HitTest.h"
#include "engine/input/PointerEventData.h"

union SDL_Event;

// Brings what mouse and fingers do to the components under them. A press looks through everything that is
// drawn, in reverse order, over all cameras: UI graphics that are raycast targets and colliders alike. The
// first one takes it. Events come from SDL or from code, wait in one queue, and are delivered at the
// beginning of the next frame.
class PointerInput {
public:
    // --- Where events come from. Points are in UI units from the lower left corner of the screen.

    static void HandleEvent(const SDL_Event& event);
    static void Press(Vector2 point, int pointer = 0);
    static void Move(Vector2 point, int pointer = 0);
    static void Release(int pointer = 0);
    static void Scroll(Vector2 steps);
    // Press and release in one frame.
    static void Tap(Vector2 point);

    // --- What is down now. A held mouse button counts as a touch.

    struct Touch {
        int pointer;
        Vector2 position;
        int tapCount;  // 2 when it came down soon after another tap at the same place, and so on
    };
    static const std::vector<Touch>& GetTouches();
    // How many presses there have been so far, also those that a slow frame saw only when they were over.
    static int GetPressCount();
    // Of the mouse or the first finger; where it was last.
    static Vector2 GetPosition();
    // Steps of the wheel in this frame.
    static Vector2 GetScroll();

    // --- What is under a point

    // Everything under it, topmost first.
    static std::vector<PointerHit> FindHits(Vector2 point);
    // Whether a UI graphic is under the point, or under the first pointer.
    static bool IsOverInterface(Vector2 point);
    static bool IsOverInterface() { return IsOverInterface(GetPosition()); }

    // --- Control

    // Off: no component gets any event. What was pressed is released without a click.
    static bool GetEnabled();
    static void SetEnabled(bool isOn);

    // For whoever the pressed pointer enters: from now on the press is its own, with drag and release, and
    // the former holder hears no more of it.
    static void TakePress(const PointerEventData& data, GameObject& taker);

    // Forgets all pointers and what waits: between tests.
    static void Reset();

private:
    friend class WindowEvents;
    static void Deliver();
};
