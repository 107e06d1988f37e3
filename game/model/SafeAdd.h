#pragma once

#include <cstdint>
#include <limits>

// Adds a change from the server to a counter; what would leave the range of an int stays at its end.
inline int SafeAdd(int value, int64_t change) {
    int64_t sum = value + change;
    if (sum > std::numeric_limits<int>::max()) return std::numeric_limits<int>::max();
    if (sum < std::numeric_limits<int>::min()) return std::numeric_limits<int>::min();
    return int(sum);
}
