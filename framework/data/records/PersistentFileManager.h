#pragma once

#include <string>
#include <vector>

// Named text files in the player's folder, for the developer tools.
class PersistentFileManager {
public:
    static std::string GetPath(const std::string& name);
    // Empty for a missing file.
    static std::string GetData(const std::string& name);
    static void SaveData(const std::string& name, const std::string& content);
    // The names of all files, without folder and extension.
    static std::vector<std::string> GetFileList();
};
