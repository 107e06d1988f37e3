#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "base/Types.h"

// What is done with texts everywhere, the same in every locale. Numbers and truth values may have white space
// around them and a leading sign; anything else throws Error.
class PlainText {
public:
    static int32_t ToInt(std::string_view text);
    static int64_t ToInteger(std::string_view text);
    static float ToFloat(std::string_view text);
    static double ToDouble(std::string_view text);
    // true or false, in any letter case.
    static bool ToBool(std::string_view text);
    // The member of exactly that name.
    template <class E>
    static E ToEnum(std::string_view name) {
        return static_cast<E>(ToEnum(EnumOf<E>(), name));
    }
    static int64_t ToEnum(const EnumInfo& type, std::string_view name);

    static std::string_view Trim(std::string_view text);
    // Nothing but white space, also such as the blank of a Chinese keyboard.
    static bool IsBlank(std::string_view text);
    // Every piece between separators, empty ones too. The views live as long as the text.
    static std::vector<std::string_view> Split(std::string_view text, char separator);
    // Compares without regard to the case of ASCII letters.
    static bool IsSameWord(std::string_view a, std::string_view b);
    // Changes ASCII letters only, so that names are found in any letter case.
    static std::string ToLower(std::string_view text);
    // The text with every occurrence of `from` replaced.
    static std::string Replace(std::string_view text, std::string_view from, std::string_view to);
};
