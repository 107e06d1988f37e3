/*
 * Turns the system clock into local ticks by adding whole seconds and the remaining fraction
 * separately.
 */
#include "framework/util/DateTime.h"

#include <chrono>
#include <ctime>

int64_t DateTime::GetNowTicks() {
    constexpr int64_t secondsUntil1970 = 62'135'596'800;
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    const auto part = now - std::chrono::system_clock::from_time_t(seconds);
    std::tm local{};
    localtime_r(&seconds, &local);
    // Reading the local calendar fields as if they were UTC keeps the zone's offset in the sum.
    return (timegm(&local) + secondsUntil1970) * TicksPerSecond +
           std::chrono::duration_cast<std::chrono::nanoseconds>(part).count() / 100;
}
