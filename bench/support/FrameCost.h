#pragma once

#include <benchmark/benchmark.h>

#include <functional>

// The one way in which all screens are measured, at 1280x720.
//
// Our own time is what this thread spends on the updates and on preparing the picture, without the graphics
// driver. A whole frame is taken by the wall clock, with the driver's work finished.

// Plays a frame, and returns our own time in milliseconds.
double MeasureFrame();

// Plays two seconds of what is on the screen and reports the usual frame. `change` is called before each
// frame with the share of those seconds that has passed. The frame in which the screen's pictures are loaded
// is left out: bench/FirstVisits.cpp measures that.
void ReportFrames(benchmark::State& state, const std::function<void(float)>& change = {});
