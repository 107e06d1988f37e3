#pragma once

#include <gmock/gmock.h>

#include <functional>

#include "framework/ui/Window.h"
#include "tests/ErrorWatch.h"
#include "tests/Folders.h"

// Runs the real client on the test clock and taps what a player would. A logged error fails the test, unless
// it is announced with errors.Allow("part of its text").
class ClientFixture : public testing::Test {
public:
    // Runs frames until the condition holds; false after a minute of real time. Each frame also sleeps, so
    // that the network keeps up.
    static bool RunUntil(const std::function<bool()>& condition, int millisecondsAFrame = 1);
    static void Run(float seconds);

    // The window, as soon as it is open and its animation has ended.
    template <class Window>
    static Ref<Window> WaitFor() {
        if (!RunUntil([] { return bool(UIManager::GetUI<Window>()); }))
            throw Error(ClassName<Window>() + " does not open");
        Run(1);
        return UIManager::GetUI<Window>();
    }

    // Where an object is on the screen, seen by the camera that draws its layer. For a UI element that is
    // the middle of its rectangle.
    static Vector2 ScreenPoint(const Ref<GameObject>& object);
    // Whether a tap there would reach the object, and not something that covers it.
    static bool CanTap(const Ref<GameObject>& object);
    // Fails the test if the tap doesn't reach the object.
    static void Tap(const Ref<GameObject>& object);
    static void LongPress(const Ref<GameObject>& object, float seconds = 1);
    static void Drag(const Vector2& from, const Vector2& to, float seconds = 0.3f);

    // Saves what the player sees now as NAME in the folder of the test program: build/PRESET/tests/PROGRAM/.
    static void SavePicture(const std::string& name);

protected:
    ClientFixture();

    ErrorWatch errors;
    // The pages that the game has opened in the browser, which is never started.
    inline static std::vector<std::string> openedPages;
};
