#pragma once

#include <functional>

// The way back from a worker thread: what it hands over runs on the main thread, at the start of the next
// frame, in the order in which it was handed over. An error in one call is logged and the next one runs.

void RunOnMainThread(std::function<void()> call);

// Runs what has been handed over so far. The frame loop calls it.
void RunMainThreadCalls();
