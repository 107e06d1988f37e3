#pragma once

#include <cstddef>
#include <string>
#include <string_view>

// Texts are UTF-8 inside the client. Some peers and rules count in UTF-16 units or single characters.
// Bytes that are no UTF-8 are read as U+FFFD.
std::u32string ToCharacters(std::string_view text);
std::string FromCharacters(std::u32string_view characters);
std::u16string ToUtf16(std::string_view text);
std::string FromUtf16(std::u16string_view units);
void AppendCharacter(std::string& text, char32_t character);

size_t CharacterCount(std::string_view text);
bool IsUtf8(std::string_view text);
