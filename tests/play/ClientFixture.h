#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/Window.h"
#include "tests/Folders.h"

// Runs the real client on the test clock and taps what a player would.
class ClientFixture : public testing::Test {
protected:
    // Until the condition holds. Each frame takes so much real time too, for what comes from the network.
    static bool RunUntil(const std::function<bool()>& condition, int millisecondsAFrame = 1) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(60);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            FrameLoop::Step(1 / 30.0f, false);
            std::this_thread::sleep_for(std::chrono::milliseconds(millisecondsAFrame));
        }
        return true;
    }
    static void Run(float seconds) {
        for (float time = 0; time < seconds; time += 1 / 30.0f)
            FrameLoop::Step(1 / 30.0f, false);
    }

    // The window, as soon as it is open and stands still.
    template <class Window>
    static Ref<Window> WaitFor() {
        if (!RunUntil([] { return static_cast<bool>(UIManager::GetUI<Window>()); }))
            throw Error(ClassName<Window>() + " does not open");
        Run(1);
        return UIManager::GetUI<Window>();
    }

    // The middle of an object of the interface. What lies over it would get the tap: that is a failure.
    static void Tap(const Ref<GameObject>& object) {
        const Vector3 place = UIManager::GetCamera()->WorldToScreenPoint(object->GetPosition());
        const Vector2 point{place.x, place.y};
        const std::vector<PointerHit> hits = PointerInput::FindHits(point);
        const std::string hit = hits.empty() ? "nothing" : hits[0].object->GetName();
        EXPECT_TRUE(!hits.empty() && hits[0].object->IsBelow(object.Get()))
            << "a tap on " << object->GetName() << " meets " << hit;
        PointerInput::Tap(point);
        Run(0.2f);
    }

    // What the player sees now, to look at it: build/debug/tests/test_play/NAME.
    static void SavePicture(const std::string& name) {
        const std::string file = BuildFolder() + "/tests/test_play/" + name;
        Screen::Capture([&](const Bitmap& picture) { picture.WriteFile(file); });
        FrameLoop::Step(1 / 30.0f);
    }
};
