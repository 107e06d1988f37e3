#pragma once

#include <functional>
#include <string>

// Where tables, texts and configurations get their resources from, by logical name. The application sets the
// resource manager; the local server, tools and tests set a folder. Each load counts one use of the resource,
// which its user gives back.
class TextResources {
public:
    struct Source {
        std::function<bool(const std::string& name)> exists;
        std::function<std::string(const std::string& name)> load;  // an error for an unknown name
        std::function<void(const std::string& name, int count)> release;
    };

    static void SetSource(Source source);
    // Every file below the folder, by its name without extension, in any letter case.
    static void SetFolder(const std::string& folder);

    static bool Exists(const std::string& name);
    static std::string Load(const std::string& name);
    static void Release(const std::string& name, int count = 1);
    // For a text that is needed once: loads it and gives it back.
    static std::string Read(const std::string& name);
};
