/*
 * Reads the language configuration from the text resources at run time, and reads or writes the
 * project's source files under SavePathDir for tools. Both sides build file names with
 * LanguageManager, so they agree on them.
 */
#include "framework/data/language/LanguageDataUtils.h"

#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataTable.h"
#include "framework/util/files/FileUtils.h"
#include "framework/util/json/JsonUtils.h"

std::optional<LanguageSettingConfig> LanguageDataUtils::LoadRuntimeConfig() {
    const std::string name = LanguageManager::c_configFileName;
    // Asked first, because loading an unknown name is an error, while a missing configuration is a
    // normal result here.
    if (!TextResources::Exists(name)) return std::nullopt;
    const std::string text = TextResources::Read(name);
    if (text.empty()) return std::nullopt;
    return JsonUtils::FromJson<LanguageSettingConfig>(text);
}

void LanguageDataUtils::SaveEditorConfig(const LanguageSettingConfig& config) {
    FileUtils::CreateTextFile(std::string(SavePathDir) + LanguageManager::c_configFileName + ".txt",
                              JsonUtils::ToJson(config));
}

// English with "UI/Tips" gives
// "Assets/Resources/Data/Language/English/LangData_English_UI_Tips.txt".
std::string LanguageDataUtils::GetLanguageSavePath(AppLanguage language, const std::string& path) {
    return SavePathDir + EnumName(language) + "/" + LanguageManager::GetLanguageDataName(language, path) +
           ".txt";
}

Ptr<DataTable> LanguageDataUtils::LoadFileData(AppLanguage language, const std::string& path) {
    if (path.empty()) return nullptr;
    return DataTable::Analysis(FileUtils::LoadTextFileByPath(GetLanguageSavePath(language, path)));
}
