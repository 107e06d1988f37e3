#pragma once

#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "engine/render/CameraPass.h"
#include "engine/scene/FrameLoop.h"

// Draws some frames of what is on the screen and reports the median time of a whole one, with the driver's
// work finished, together with the draw calls and how many times the shaded pixels fill the screen.
inline void ReportWholeFrame(benchmark::State& state, const std::string& prefix = "") {
    constexpr int frames = 60;
    std::vector<double> times;
    for (int i = 0; i < frames; i++) {
        const auto start = std::chrono::steady_clock::now();
        FrameLoop::Step(1 / 60.0f);
        glFinish();
        times.push_back(
            std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count());
    }
    std::ranges::sort(times);
    state.counters[prefix + "whole_frame_ms"] = times[frames / 2];
    state.counters[prefix + "draw_calls"] = CameraPass::GetDrawCallCount();
    state.counters[prefix + "overdraw"] = CameraPass::GetOverdraw();
}
