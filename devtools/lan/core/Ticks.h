#pragma once

#include <chrono>
#include <cstdint>

namespace SimpleNetCore {

// Ticks as DateTime counts them, but for measuring spans: a corrected wall clock doesn't disturb them.
inline int64_t GetTicks() {
    const auto now = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration_cast<std::chrono::nanoseconds>(now).count() / 100;
}

}  // namespace SimpleNetCore
