/*
 * Converts text between UTF-8, UTF-32 and UTF-16. Each path that builds UTF-8 out of characters
 * ends in AppendCharacter, which swaps unsound values for U+FFFD. ToUtf16 starts from
 * ToCharacters, so bad bytes are replaced before any surrogate pair is formed.
 */
#include "base/Utf8.h"

// The library would use char8_t, which the build switches off.
#define UTF_CPP_CPLUSPLUS 201703L
#include <utf8.h>

#include <cstdint>
#include <iterator>

namespace {

std::string Repaired(std::string_view text) {
    std::string sound;
    utf8::replace_invalid(text.begin(), text.end(), std::back_inserter(sound));
    return sound;
}

}  // namespace

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    characters.reserve(text.size());
    // The unchecked decoder below relies on valid input. Bad text is repaired and sent through
    // once more; the second call finds it valid, so the recursion ends after one step.
    if (!IsUtf8(text)) return ToCharacters(Repaired(text));
    utf8::unchecked::utf8to32(text.begin(), text.end(), std::back_inserter(characters));
    return characters;
}

std::string FromCharacters(std::u32string_view characters) {
    std::string text;
    for (char32_t character : characters)
        AppendCharacter(text, character);
    return text;
}

std::u16string ToUtf16(std::string_view text) {
    std::u16string units;
    for (char32_t character : ToCharacters(text)) {
        if (character < 0x10000) {
            units += char16_t(character);
        } else {
            // U+1F600 less 0x10000 is 0xF600: its upper ten bits, 0x3D, give 0xD83D and its lower
            // ten, 0x200, give 0xDE00.
            units += char16_t(0xD800 + ((character - 0x10000) >> 10));
            units += char16_t(0xDC00 + ((character - 0x10000) & 0x3FF));
        }
    }
    return units;
}

std::string FromUtf16(std::u16string_view units) {
    std::string text;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t unit = units[i];
        bool leads = unit >= 0xD800 && unit < 0xDC00 && i + 1 < units.size();
        // A pair takes both units, hence the ++i. A surrogate without its partner passes unchanged
        // and becomes U+FFFD in AppendCharacter.
        if (leads && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000)
            unit = 0x10000 + ((unit - 0xD800) << 10) + (units[++i] - 0xDC00u);
        AppendCharacter(text, unit);
    }
    return text;
}

void AppendCharacter(std::string& text, char32_t character) {
    bool isSound = character < 0xD800 || (character >= 0xE000 && character < 0x110000);
    utf8::unchecked::append(isSound ? uint32_t(character) : 0xFFFDu, std::back_inserter(text));
}

size_t CharacterCount(std::string_view text) {
    // Counts the bytes that don't continue a character (10xxxxxx), so C3 A9 counts as one. This
    // equals the number of characters only for valid UTF-8.
    size_t count = 0;
    for (unsigned char byte : text)
        count += (byte & 0xC0) != 0x80;
    return count;
}

bool IsUtf8(std::string_view text) {
    return utf8::is_valid(text.begin(), text.end());
}
