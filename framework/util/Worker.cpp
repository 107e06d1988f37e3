/*
 * Repeats a step on a thread of its own until a stop is requested.
 */
#include "framework/util/Worker.h"

#include <condition_variable>

#include "base/Logger.h"

static void Repeat(const std::stop_token& stop, std::chrono::milliseconds pause,
                   const std::function<void()>& step) {
    std::mutex lock;
    std::condition_variable_any wake;
    std::unique_lock guard(lock);
    while (!stop.stop_requested()) {
        Guard("", step);
        // The predicate is always false, so only the end of the pause or a stop request ends the
        // wait; a stop cuts a long pause short.
        wake.wait_for(guard, stop, pause, [] { return false; });
    }
}

void Worker::Start(std::chrono::milliseconds pause, std::function<void()> step) {
    std::lock_guard guard(lock);
    if (thread.joinable()) return;
    thread = std::jthread(
        [pause, step = std::move(step)](const std::stop_token& stop) { Repeat(stop, pause, step); });
}

void Worker::Stop() {
    std::lock_guard guard(lock);
    if (!thread.joinable()) return;
    thread.request_stop();
    // After the join the thread is no longer joinable, so Start can run again.
    thread.join();
}
