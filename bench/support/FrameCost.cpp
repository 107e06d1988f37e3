/*
 * Plays the screen in two rounds of 120 frames after one that isn't counted. The first round takes
 * whole frames by the wall clock, the second our own time, overdraw and draw calls.
 */
#include "bench/support/FrameCost.h"

#include <GLES3/gl3.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "engine/render/CameraPass.h"
#include "engine/render/WorkClock.h"
#include "engine/scene/FrameLoop.h"

namespace {

constexpr int c_frames = 120;
constexpr float c_frameTime = 1 / 60.f;

double MeasureWholeFrame() {
    const auto start = std::chrono::steady_clock::now();
    FrameLoop::Step(c_frameTime);
    glFinish();
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
}

}  // namespace

double MeasureFrame() {
    const double start = WorkSeconds();
    FrameLoop::Step(c_frameTime, false);
    const double updates = WorkSeconds() - start;
    // Drawn apart from the step, so that the pass can tell its own share of the time. The wait in
    // glFinish is in neither part of the sum.
    CameraPass::Draw();
    glFinish();
    return (updates + CameraPass::GetOwnTime()) * 1000;
}

void ReportFrames(benchmark::State& state, const std::function<void(float)>& change) {
    MeasureFrame();
    std::vector<double> wholeTimes;
    double ownTime = 0, overdraw = 0;
    int drawCalls = 0;
    for (const bool isWhole : {true, false})
        for (int frame = 0; frame < c_frames; ++frame) {
            const double start = WorkSeconds();
            // The share runs from 0 to 119/120 and starts again in the second round. Only there
            // does the time of `change` count.
            if (change) change(float(frame) / c_frames);
            if (isWhole) {
                wholeTimes.push_back(MeasureWholeFrame());
                continue;
            }
            ownTime += (WorkSeconds() - start) * 1000;
            ownTime += MeasureFrame();
            overdraw += CameraPass::GetOverdraw();
            drawCalls = std::max(drawCalls, CameraPass::GetDrawCallCount());
        }
    std::ranges::sort(wholeTimes);
    // Index 60 of 120 sorted times is the upper of the two middle ones.
    state.counters["frame: whole, median ms"] = wholeTimes[c_frames / 2];
    state.counters["frame: own time, mean ms"] = ownTime / c_frames;
    state.counters["frame: most draw calls"] = drawCalls;
    state.counters["frame: fills of the screen"] = overdraw / c_frames;
}
