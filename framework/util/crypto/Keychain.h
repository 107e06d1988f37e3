#pragma once

#include <string>

// Keeps single texts encrypted in the player's folder. Password and salt of the encryption are settings of
// the store; without them they are made once for this installation, in a file that only the player can read.
class Keychain {
public:
    // 20 characters each.
    static void SetSecrets(const std::string& password, const std::string& salt);

    static std::string GetPath(const std::string& key);
    // Empty for a key never stored, and, with the error in the log, for a file that does not decrypt.
    static std::string GetValue(const std::string& key);
    static void SetValue(const std::string& key, const std::string& value);
    static void DeleteValue(const std::string& key);
};
