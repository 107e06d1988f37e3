#pragma once

#include <cstdint>
#include <string>

// Local dates and times as one number: ticks of 100 nanoseconds since the first midnight of year 1.
class DateTime {
public:
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerDay = 86'400 * TicksPerSecond;

    static int64_t GetNowTicks();
    // As "2024-01-31 23:59:59".
    static std::string ToText(int64_t ticks);
};
