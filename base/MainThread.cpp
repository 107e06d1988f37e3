/*
 * Collects calls from any thread under a lock and runs them in batches on the thread that calls
 * RunMainThreadCalls.
 */
#include "base/MainThread.h"

#include <mutex>
#include <utility>
#include <vector>

#include "base/Logger.h"

namespace {

std::mutex s_lock;
std::vector<std::function<void()>> s_calls;

}  // namespace

void RunOnMainThread(std::function<void()> call) {
    std::lock_guard lock(s_lock);
    s_calls.push_back(std::move(call));
}

void RunMainThreadCalls() {
    std::vector<std::function<void()>> calls;
    {
        std::lock_guard lock(s_lock);
        // Taking the whole batch frees the lock before the calls run, so they may hand over more;
        // that waits for the next round.
        calls.swap(s_calls);
    }
    for (const auto& call : calls)
        Guard("RunOnMainThread Exception: ", call);
}
