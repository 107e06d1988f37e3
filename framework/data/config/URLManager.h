#pragma once

#include <optional>
#include <string>

// The web addresses of the configuration "URLConfig", by key.
class URLManager {
public:
    static void Init();
    // None for an unknown key, and while there is no such configuration.
    static std::optional<std::string> GetURL(const std::string& urlKey);
};
