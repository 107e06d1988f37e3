#pragma once

#include <string>

namespace SimpleNetManager {

// AES-256 in CBC mode over texts, with the ciphertext as Base64. Keys and vectors are padded with blanks or
// cut to their size.
class AESUtils {
public:
    // The default vector; a viewer must use the same.
    static constexpr const char* _aesKeyStr = "LanConsoleVector";

    static std::string GetRandomKey(int n);
    static std::string AESEncrypt(const std::string& text, std::string key, std::string vector = _aesKeyStr);
    // Throws for bad Base64 and wrong padding, which is how a wrong key shows.
    static std::string AESDecrypt(const std::string& text, std::string key, std::string vector = _aesKeyStr);
};

// How a password travels: four digits for the length of its encrypted digest, that ciphertext, then the key.
// Since the key is sent along, this hides nothing from somebody who reads the traffic.
class PasswordField {
public:
    static std::string Build(const std::string& password);
    // The digest; throws when the field is malformed, without quoting it.
    static std::string Open(const std::string& field);
};

}  // namespace SimpleNetManager
