#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "base/Vectors.h"

struct TextCharacter {
    char32_t code = 0;
    int source = 0;  // its place in the text as it was given, markup counted
    std::optional<Color> color;
    std::optional<float> size;
    bool bold = false;
    bool italic = false;
};

// Reads a text with markup: <color=#RRGGBB>, <color=#RRGGBBAA>, <color=red>, <b>, <i> and <size=30>, nested
// as deep as they like. What is no such tag stays in the text.
void ReadRichText(std::string_view text, std::vector<TextCharacter>& characters);
void ReadPlainText(std::string_view text, std::vector<TextCharacter>& characters);

// "#RGB", "#RRGGBB", "#RRGGBBAA" or one of the usual names.
std::optional<Color> ParseColor(std::string_view text);
