#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// MD5 digests in the text and number forms that the server and the stored files expect. The short form has
// one digit for a byte below 16; the login password is compared in it, so it must never be padded.
class MD5Utils {
public:
    static std::string GetMD5(std::string_view data);
    static std::string GetObjectMD5(const std::optional<std::string>& text);
    static std::string GetMD5Base64(std::string_view data);

    static int32_t GetHashMD5(std::string_view data);
    static int32_t GetStringToHash(std::string_view content);
    static int32_t GetObjectMD5Hash(std::string_view text);

    static std::string Object2Bytes(std::string_view text);

    // The 16 bytes of the digest.
    static std::string Digest(std::string_view data);
};
