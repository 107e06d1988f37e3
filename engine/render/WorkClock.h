#pragma once

#include <ctime>

// Seconds that this thread has really worked, whatever else the machine does.
inline double WorkSeconds() {
    timespec time{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
    return double(time.tv_sec) + double(time.tv_nsec) * 1e-9;
}
