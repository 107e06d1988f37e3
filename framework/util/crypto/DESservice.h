#pragma once

#include <string>
#include <string_view>

// DES with a short text key, as the game server encrypts its messages. The first 8 characters of the key are
// key and start vector at once; ciphertext is upper-case hexadecimal.
class DESservice {
public:
    // "xxxx" on any error: the server recognises a failed encryption by it.
    static std::string Encode(std::string_view str, std::string_view key);
    // Empty on any error.
    static std::string Decode(std::string_view str, std::string_view key);
};
