#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// Numbers and truth values from text, the same in every locale. White space around them and a leading sign
// are allowed; anything else throws Error.
class PlainText {
public:
    static int32_t ToInt(std::string_view text);
    static int64_t ToInteger(std::string_view text);
    static float ToFloat(std::string_view text);
    static double ToDouble(std::string_view text);
    // true or false, in any letter case.
    static bool ToBool(std::string_view text);

    static std::string_view Trim(std::string_view text);
    // Every piece between separators, empty ones too. The views live as long as the text.
    static std::vector<std::string_view> Split(std::string_view text, char separator);
    // Compares without regard to the case of ASCII letters.
    static bool IsSameWord(std::string_view a, std::string_view b);
    // Changes ASCII letters only, so that names are found in any letter case.
    static std::string ToLower(std::string_view text);
};
