#pragma once

#include <optional>
#include <string>

#include "base/Ptr.h"
#include "framework/data/language/LanguageSettingConfig.h"

class DataTable;

// Loads the language configuration, and knows where the sources of the language files lie in a project.
class LanguageDataUtils {
public:
    static constexpr const char* SavePathDir = "Assets/Resources/Data/Language/";

    static std::optional<LanguageSettingConfig> LoadRuntimeConfig();

    // For tools.
    static void SaveEditorConfig(const LanguageSettingConfig& config);
    static std::string GetLanguageSavePath(AppLanguage language, const std::string& path);
    static Ptr<DataTable> LoadFileData(AppLanguage language, const std::string& path);
};
