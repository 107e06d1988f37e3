/*
 * Turns the system clock into local ticks, and ticks into text. The zone offset is applied once,
 * when the ticks are made; ToText must not apply it again.
 */
#include "framework/util/time/DateTime.h"

#include <chrono>
#include <cstdio>
#include <ctime>

// 719,162 days of 86,400 seconds.
static constexpr int64_t c_secondsUntil1970 = 62'135'596'800;

int64_t DateTime::GetNowTicks() {
    const auto now = std::chrono::system_clock::now();
    const std::time_t seconds = std::chrono::system_clock::to_time_t(now);
    const auto part = now - std::chrono::system_clock::from_time_t(seconds);
    std::tm local{};
    localtime_r(&seconds, &local);
    // timegm takes the local fields as if they were UTC, which is how the offset gets into the
    // count. The part below a second is added in steps of 100 nanoseconds.
    return (timegm(&local) + c_secondsUntil1970) * TicksPerSecond +
           std::chrono::duration_cast<std::chrono::nanoseconds>(part).count() / 100;
}

std::string DateTime::ToText(int64_t ticks) {
    const std::time_t seconds = ticks / TicksPerSecond - c_secondsUntil1970;
    std::tm parts{};
    gmtime_r(&seconds, &parts);  // the ticks are local already
    char text[80];
    std::snprintf(text, sizeof text, "%04d-%02d-%02d %02d:%02d:%02d", parts.tm_year + 1900, parts.tm_mon + 1,
                  parts.tm_mday, parts.tm_hour, parts.tm_min, parts.tm_sec);
    return text;
}
