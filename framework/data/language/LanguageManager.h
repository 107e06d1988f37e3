#pragma once

#include <optional>
#include <string>
#include <unordered_map>
#include <vector>

#include "base/Delegate.h"
#include "base/Ptr.h"
#include "base/Value.h"
#include "framework/data/language/AppLanguage.h"
#include "framework/data/language/LanguageSettingConfig.h"

class DataTable;

// Every text the player reads, by key: "UI/Tips/NeedReboot" is the row "NeedReboot" of the table "UI/Tips" in
// the current language. The language is chosen on first use; its tables are loaded when a text of them is
// asked for. Problems are logged and give an empty text.
class LanguageManager {
public:
    static constexpr const char* c_configFileName = "LanguageConfig";
    static constexpr const char* c_DataFilePrefix = "LangData_";
    static constexpr const char* c_mainKey = "key";
    static constexpr const char* c_valueKey = "value";
    static constexpr const char* LanguageTag = "UseLanguage";  // the preference with the player's choice

    // Told the new language after a change.
    inline static CallBack<AppLanguage> OnChangeLanguage;

    // Chooses the language, once; everything else does it by itself.
    static void Init();
    static bool IsInit() { return isInit; }
    static void SetIsInit(bool init) { isInit = init; }

    static AppLanguage GetCurrentLanguage();
    static bool CurrentLanguageIsChinese();
    static std::vector<AppLanguage> GetSupportLanguages();

    // At once, and from the next start on.
    static void SetLanguage(AppLanguage language);
    static void SetSaveUseLanguage(AppLanguage language);

    // "{0}", "{1}" ... are replaced by the parameters; an empty Value leaves its placeholder.
    static std::string GetContentByKey(const std::string& fullKey, const Values& parameters = {});
    // The same, but null if the look-up failed, as it does for a missing table.
    static std::optional<std::string> FindContentByKey(const std::string& fullKey,
                                                       const Values& parameters = {});
    // The module's '_' stand for '/'.
    static std::string GetContent(const std::string& moduleName, const std::string& contentID,
                                  const Values& parameters = {});
    static bool ContainsFullKeyName(const std::string& fullKey);

    static Ptr<DataTable> LoadDataTable(AppLanguage language, const std::string& path);
    static std::string GetLanguageDataName(AppLanguage language, const std::string& path);

    // Drops all texts and gives the tables back; the language stays.
    static void Release();

private:
    static void ChooseLanguage();
    static void CacheTable(DataTable& table, const std::string& fullKey, const std::string& path);

    static AppLanguage s_currentLanguage;
    static std::unordered_map<std::string, std::string> s_languageDataDict;
    static std::optional<LanguageSettingConfig> config;
    static bool isInit;
    static std::unordered_map<std::string, int> loadTextFileTimesDic;
};

// Short for LanguageManager::GetContentByKey: Localize("UI/Public/NoEnough", {Localize("UI/Public/Coin")}).
inline std::string Localize(const std::string& key, const Values& parameters = {}) {
    return LanguageManager::GetContentByKey(key, parameters);
}
