/*
 * Turns the text of a colour into parts from 0 to 1 and back, and mixes two colours.
 */
#include "tools/packer/art/Palette.h"

#include <algorithm>
#include <cmath>
#include <cstdio>

#include "base/Error.h"

Colour ParseColour(const std::string& text) {
    std::string digits = text.empty() ? "" : text.substr(1);
    // "#fa0" is short for "#ffaa00".
    if (digits.size() == 3) digits = {digits[0], digits[0], digits[1], digits[1], digits[2], digits[2]};
    bool valid = text[0] == '#' && (digits.size() == 6 || digits.size() == 8) &&
                 digits.find_first_not_of("0123456789abcdefABCDEF") == std::string::npos;
    if (!valid) throw Error("\"" + text + "\" is neither a colour of the palette nor #RRGGBB");
    // Two hex digits a part: "80" is 128 / 255, about 0.502. Without a fourth pair the colour is
    // opaque.
    auto part = [&](size_t i) { return std::stoi(digits.substr(i, 2), nullptr, 16) / 255.0; };
    return {part(0), part(2), part(4), digits.size() == 8 ? part(6) : 1.0};
}

std::string WriteColour(const Colour& colour) {
    // Clamped first, so that a part never needs more than two hex digits.
    auto byte = [](double v) { return int(std::lround(std::clamp(v, 0.0, 1.0) * 255)); };
    char text[64];
    if (colour.a >= 1) {
        std::snprintf(text, sizeof text, "#%02x%02x%02x", byte(colour.r), byte(colour.g), byte(colour.b));
    } else {
        std::snprintf(text, sizeof text, "rgba(%d,%d,%d,%.3f)", byte(colour.r), byte(colour.g),
                      byte(colour.b), colour.a);
    }
    return text;
}

Colour MixColours(const Colour& a, const Colour& b, double f) {
    // An f of 0 gives a and 1 gives b; values outside are not clamped and go beyond the two.
    auto mix = [f](double x, double y) { return x + (y - x) * f; };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}
