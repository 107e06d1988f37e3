#pragma once

#include <functional>
#include <optional>
#include <string>

#include "base/Ptr.h"
#include "framework/data/config/IniConfigTool.h"
#include "framework/util/Platform.h"

// The property files that come with the game, one set for each platform: the login platform, the store, the
// feature switches of a channel. Values injected by the program go before those of any file.
class IniConfigToolManager {
public:
    // The first injected value of a key stays. It answers for every property file, whatever the name.
    static void SetString(const std::string& name, const std::string& key, const std::string& value);
    static std::string GetString(const std::string& name, const std::string& key,
                                 const std::string& defaultValue);
    // The property file of that name for this platform, kept once read; null when there is none.
    static Ptr<IniConfigTool> GetConfigTool(const std::string& name);
    static std::string GetPlatform() { return "Android"; }
    // The platforms that may have property files.
    static std::vector<RuntimePlatform> GetAllPlatform() {
        using enum RuntimePlatform;
        return {Android, IPhone, WindowsPlayer, MacPlayer, LinuxPlayer, WindowsStoreX64};
    }

    // Where the files come from: the text of a built-in resource, or std::nullopt. The application sets it;
    // until then they are taken from the text resources.
    using Source = std::function<std::optional<std::string>(const std::string& resource)>;
    static void SetSource(Source source);
    // Forgets the files and what was injected.
    static void Clear();
};
