/*
 * Turns a double into text: the special values get fixed words, everything else goes through
 * std::to_chars, which ignores the locale.
 */
#include "base/Value.h"

#include <charconv>
#include <cmath>

std::string NumberText(double value, int digits) {
    if (std::isnan(value)) return "NaN";
    if (std::isinf(value)) return value > 0 ? "Infinity" : "-Infinity";
    // Negative zero compares equal too, so "-0" never appears.
    if (value == 0) return "0";
    char buffer[64];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::general, digits).ptr;
    for (char* at = buffer; at != end; ++at)
        if (*at == 'e') *at = 'E';
    return std::string(buffer, end);
}
