#pragma once

#include <string>

// Small settings that the game keeps between runs, by name: the language, the build mode, switches. They live
// in one file of the persistent folder, which is written at every change. Main thread only.
class Preferences {
public:
    // A value of the other kind counts as missing.
    static std::string GetString(const std::string& key, const std::string& defaultValue = "");
    static int GetInt(const std::string& key, int defaultValue = 0);

    static void SetString(const std::string& key, const std::string& value);
    static void SetInt(const std::string& key, int value);

    static void DeleteAll();
};
