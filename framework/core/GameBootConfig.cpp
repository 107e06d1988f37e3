/*
 * Chooses the boot configuration. The shipped resource is parsed first; outside authoring, a copy
 * in the persistent data folder takes its place if both carry the same buildTime. Otherwise the
 * shipped text is written over that copy.
 */
#include "framework/core/GameBootConfig.h"

#include <filesystem>

#include "base/Folders.h"
#include "base/Logger.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/TextAsset.h"
#include "framework/util/Platform.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/json/JsonUtils.h"

std::optional<std::string> GameBootConfig::ResourcesLoadConfig() {
    Ptr<TextAsset> text = BuiltInResources::Load<TextAsset>(ConfigFileName);
    return text ? std::optional(text->GetText()) : std::nullopt;
}

std::optional<GameBootConfig> GameBootConfig::LoadConfig() {
    std::string shippedText = ResourcesLoadConfig().value_or("");
    // Without a usable shipped configuration the copy on the device is not even looked at.
    if (shippedText.empty()) return std::nullopt;
    std::optional<GameBootConfig> shipped = JsonUtils::FromJson<GameBootConfig>(shippedText);
    if (!shipped || Platform::IsAuthoring()) return shipped;

    std::string path = Folders::GetPersistentDataPath() + "/Configs/" + ConfigFileName + ".txt";
    if (std::filesystem::exists(path)) {
        std::optional<GameBootConfig> copy =
            JsonUtils::FromJson<GameBootConfig>(FileUtils::LoadTextFileByPath(path));
        // With a shipped buildTime of 200, a copy of 200 is used with its edits, while one of 150,
        // or one that can't be parsed, is replaced below.
        if (copy && copy->buildTime == shipped->buildTime) return copy;
        Logger::Log(Concat("GameBootConfig覆盖写入：", shipped->buildTime));
    } else {
        Logger::Log("GameBootConfig写入沙盒");
    }
    FileUtils::CreateTextFile(path, shippedText);
    return shipped;
}

void GameBootConfig::Save(const GameBootConfig& config) {
    FileUtils::CreateTextFile(Concat(SavePathDir, ConfigFileName, ".txt"), JsonUtils::ToJson(config));
}
