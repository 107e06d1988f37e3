#pragma once

#include <optional>

#include "framework/core/ClassValue.h"

// Which application modules start and with what settings. It ships with the game; the copy on the device,
// which may be edited there, counts as long as it belongs to the same build.
struct GameBootConfig {
    static constexpr const char* ConfigFileName = "GameBootConfig";

    bool runInBackground = true;
    OrderedMap<std::string, ClassValue> allAppModuleSetting;  // by the module's class name
    int64_t buildTime = 0;

    static std::optional<GameBootConfig> LoadConfig();
    static std::optional<std::string> ResourcesLoadConfig();
    // For a configuration tool: writes it to SavePathDir, below the working directory.
    static void Save(const GameBootConfig& config);
    static constexpr const char* SavePathDir = "Assets/GameCofig/Resources/";
};
BOOST_DESCRIBE_STRUCT(GameBootConfig, (), (runInBackground, allAppModuleSetting, buildTime))
