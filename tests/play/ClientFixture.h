#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <functional>
#include <thread>

#include "engine/input/PointerInput.h"
#include "engine/scene/FrameLoop.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/Window.h"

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
    static void Tap(const Ref<GameObject>& object) {
        const Vector3 point = UIManager::GetCamera()->WorldToScreenPoint(object->GetPosition());
        PointerInput::Tap({point.x, point.y});
        Run(0.2f);
    }
};
