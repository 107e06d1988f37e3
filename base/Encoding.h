#pragma once

#include <string>
#include <string_view>

// The text forms of raw bytes that peers and files use. Bytes travel in std::string throughout.
class Encoding {
public:
    static std::string ToBase64(std::string_view bytes);
    // Throws Error for a text that is not Base64; white space between the characters is allowed.
    static std::string FromBase64(std::string_view text);

    static std::string ToUpperHex(std::string_view bytes);
    // Reads pairs of digits; a last unpaired character is ignored. Throws Error for anything but digits.
    static std::string FromHex(std::string_view text);
};
