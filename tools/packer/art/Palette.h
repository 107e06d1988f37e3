#pragma once

#include <map>
#include <string>

// The named colours of the game (content/art/styles/palette.yaml). Every recipe and
// every style names its colours here, so the whole game changes in one place.

struct Colour {
    double r = 0, g = 0, b = 0, a = 1;  // 0 to 1, not multiplied by alpha
};

using Palette = std::map<std::string, Colour>;

// "#RGB", "#RRGGBB" or "#RRGGBBAA"; throws on anything else.
Colour ParseColour(const std::string& text);

// The form that a picture's source understands: "rgba(...)" only when needed.
std::string WriteColour(const Colour& colour);

// f of the way from a to b.
Colour MixColours(const Colour& a, const Colour& b, double f);
