#pragma once

#include <future>
#include <thread>
#include <utility>

// Runs a call that may take many seconds and that nothing can end, such as the lookup of a host name, on a
// thread of its own. Who lets go of the result waits for nothing; so the call owns all that it uses.
template <class Call>
auto RunDetached(Call call) {
    std::packaged_task<decltype(call())()> task(std::move(call));
    auto result = task.get_future();
    std::thread(std::move(task)).detach();
    return result;
}
