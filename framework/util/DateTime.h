#pragma once

#include <cstdint>

// Local dates and times as one number: ticks of 100 nanoseconds since the first midnight of year 1.
class DateTime {
public:
    static constexpr int64_t TicksPerSecond = 10'000'000;
    static constexpr int64_t TicksPerDay = 86'400 * TicksPerSecond;

    static int64_t GetNowTicks();
};
