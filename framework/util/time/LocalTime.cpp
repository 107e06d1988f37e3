/*
 * Formats the current local time; a text that does not fit the 64 bytes comes back empty, as
 * strftime then returns 0.
 */
#include "framework/util/time/LocalTime.h"

#include <ctime>

std::string LocalTime(const char* format) {
    const std::time_t now = std::time(nullptr);
    std::tm local{};
    localtime_r(&now, &local);
    char text[64];
    return std::string(text, std::strftime(text, sizeof text, format, &local));
}
