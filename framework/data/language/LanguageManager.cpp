/*
 * Chooses the player's language and serves texts from a cache that fills table by table. A look-up
 * goes through FindContentByKey() to ContainsFullKeyName(), which on a miss loads the key's table
 * in the current language and caches its rows; then the placeholders are filled. Changing the
 * language empties the cache, so the next look-ups load the new tables. All state is static and
 * has no lock.
 */
#include "framework/data/language/LanguageManager.h"

#include <algorithm>
#include <charconv>
#include <utility>

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/data/config/TextResources.h"
#include "framework/data/language/LanguageDataUtils.h"
#include "framework/data/tables/DataTable.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/files/Preferences.h"

// Stays in force when no configuration is found.
AppLanguage LanguageManager::s_currentLanguage = AppLanguage::ChineseSimplified;
// Full key to raw text, placeholders still unfilled, in the current language only.
std::unordered_map<std::string, std::string> LanguageManager::s_languageDataDict;
std::optional<LanguageSettingConfig> LanguageManager::config;
bool LanguageManager::isInit = false;
// How often each resource was loaded and not yet given back. It outlives a change of language, so
// Release() also returns the tables of earlier languages.
std::unordered_map<std::string, int> LanguageManager::loadTextFileTimesDic;

namespace {

// Chinese and ChineseSimplified count as one language; this brings them to one value, since lists
// and file names tell them apart.
AppLanguage Simplified(AppLanguage language) {
    return language == AppLanguage::Chinese ? AppLanguage::ChineseSimplified : language;
}

bool Contains(const std::vector<AppLanguage>& languages, AppLanguage language) {
    return std::find(languages.begin(), languages.end(), language) != languages.end();
}

// The player's choice, if it names a language.
std::optional<AppLanguage> StoredLanguage() {
    const std::string name = Preferences::GetString(LanguageManager::LanguageTag);
    if (name.empty()) return std::nullopt;
    const auto language = ParseEnum<AppLanguage>(name);
    // An unknown name is logged and then treated as if no choice had been stored.
    if (!language) Logger::Error("The stored language is unknown: " + name);
    return language;
}

// In one pass: what a player's name says is never taken for a placeholder.
std::string FillPlaceholders(const std::string& text, const Values& parameters) {
    std::string filled;
    // Everything in the text before this position has already been copied or replaced. For "Hi
    // {0}!" the brace is at 3, "Hi " and the parameter are appended, and this moves to 6, so that
    // "!" is left for the end.
    size_t done = 0;
    for (size_t open = 0; (open = text.find('{', open)) != std::string::npos; ++open) {
        size_t number = 0;
        const char* end = text.data() + text.size();
        const auto [rest, problem] = std::from_chars(text.data() + open + 1, end, number);
        // Not a placeholder, such as "{a}", "{1" or a number too large for size_t: the characters
        // stay, and the search goes on behind this brace.
        if (problem != std::errc() || rest == end || *rest != '}') continue;
        // Without a parameter for it, the placeholder stays visible in the text.
        if (number >= parameters.size() || parameters[number].IsNone()) continue;
        filled.append(text, done, open - done).append(parameters[number].ToText());
        done = size_t(rest - text.data()) + 1;
    }
    return filled.append(text, done);
}

}  // namespace

void LanguageManager::Init() {
    if (isInit) return;
    // Set before the work and also kept when there is no configuration, so the load is not
    // repeated on each look-up. Only SetIsInit(false) allows another try.
    isInit = true;
    if (!config) config = LanguageDataUtils::LoadRuntimeConfig();
    if (config) ChooseLanguage();
}

// The stored choice comes first, then the system's language if shipped, then English if shipped,
// then the default. With useSystemLanguage off, the default follows the stored choice directly. A
// French system with a game in English and German gets English.
void LanguageManager::ChooseLanguage() {
    Logger::Log(Concat("config.useSystemLanguage:", config->useSystemLanguage,
                       " config.defaultLanguage:", config->defaultLanguage));
    const auto& shipped = config->gameExistLanguages;
    const AppLanguage system = Simplified(GetSystemLanguage());
    if (const auto stored = StoredLanguage())
        s_currentLanguage = Simplified(*stored);
    else if (config->useSystemLanguage && Contains(shipped, system))
        s_currentLanguage = system;
    else if (config->useSystemLanguage && Contains(shipped, AppLanguage::English))
        s_currentLanguage = AppLanguage::English;
    else
        s_currentLanguage = Simplified(config->defaultLanguage);
    Logger::Log("使用语言：" + EnumName(s_currentLanguage));
}

AppLanguage LanguageManager::GetCurrentLanguage() {
    Init();
    return s_currentLanguage;
}

bool LanguageManager::CurrentLanguageIsChinese() {
    const AppLanguage language = Simplified(GetCurrentLanguage());
    return language == AppLanguage::ChineseSimplified || language == AppLanguage::ChineseTraditional;
}

std::vector<AppLanguage> LanguageManager::GetSupportLanguages() {
    Init();
    return config ? config->gameExistLanguages : std::vector<AppLanguage>();
}

void LanguageManager::SetLanguage(AppLanguage language) {
    Init();
    if (!config) return;
    language = Simplified(language);
    if (!Contains(config->gameExistLanguages, language)) {
        Logger::Error("当前语言不存在 " + EnumName(language));
        return;
    }
    Logger::Log("切换语言：" + EnumName(language));
    // The exchange returns the previous language; if it is the same, the cache stays and nobody is
    // told.
    if (std::exchange(s_currentLanguage, language) == language) return;
    // Emptied before the listeners run, as they may ask for texts at once and must not get those
    // of the old language.
    s_languageDataDict.clear();
    OnChangeLanguage(language);
}

// Writes the preference only; the running language stays. ChooseLanguage() reads it at the next
// start.
void LanguageManager::SetSaveUseLanguage(AppLanguage language) {
    Preferences::SetString(LanguageTag, EnumName(language));
}

std::string LanguageManager::GetContentByKey(const std::string& fullKey, const Values& parameters) {
    return FindContentByKey(fullKey, parameters).value_or("");
}

std::optional<std::string> LanguageManager::FindContentByKey(const std::string& fullKey,
                                                             const Values& parameters) {
    try {
        Init();
        // Must come before the access below: it loads the table when needed, and operator[] would
        // add an empty entry for an unknown key. An unknown key gives an empty text, not null.
        if (!ContainsFullKeyName(fullKey)) {
            Logger::Error("LanguageManager => Error : no find key :" + fullKey);
            return "";
        }
        const std::string text = FillPlaceholders(s_languageDataDict[fullKey], parameters);
        // Brackets mark texts that came through this look-up, in development mode only and when
        // asked for.
        const bool isMarked = ApplicationCallbacks::GetShowLanguageValue() &&
                              ApplicationCallbacks::GetAppMode() == AppMode::Developing;
        return isMarked ? "[" + text + "]" : text;
    } catch (...) {
        Logger::Error("多语言获取错误!" + fullKey + "\n" + CurrentErrorText());
        return std::nullopt;
    }
}

// "UI_Tips" with "NeedReboot" becomes the key "UI/Tips/NeedReboot".
std::string LanguageManager::GetContent(const std::string& moduleName, const std::string& contentID,
                                        const Values& parameters) {
    return GetContentByKey(PlainText::Replace(moduleName, "_", "/") + "/" + contentID, parameters);
}

bool LanguageManager::ContainsFullKeyName(const std::string& fullKey) {
    if (fullKey.empty()) {
        Logger::Error("LanguageManager =>Error : key is null :" + fullKey);
        return false;
    }
    Init();
    if (s_languageDataDict.contains(fullKey)) return true;
    // The last slash parts table from row: "UI/Tips/NeedReboot" is the row "NeedReboot" in
    // "UI/Tips".
    const size_t slash = fullKey.rfind('/');
    if (slash == std::string::npos) {
        Logger::Error("LanguageManager => Error : Format is error :" + fullKey);
        return false;
    }
    const std::string path = fullKey.substr(0, slash);
    CacheTable(*LoadDataTable(s_currentLanguage, path), fullKey, path);
    return s_languageDataDict.contains(fullKey);
}

// A row that can't be read costs only its own text.
void LanguageManager::CacheTable(DataTable& table, const std::string& fullKey, const std::string& path) {
    for (const std::string& rowKey : table.TableIDs) {
        const std::string rowFullKey = path + "/" + rowKey;
        if (s_languageDataDict.contains(rowFullKey)) continue;
        try {
            // The right side is evaluated first, so a row that throws leaves no entry behind. A
            // row without a value is cached as an empty text.
            s_languageDataDict[rowFullKey] = table[rowKey].GetString(c_valueKey).value_or("");
        } catch (...) {
            Logger::Error("Find:" + fullKey + "\n ContainsFullKeyName Error (" + rowFullKey + ") -> (" +
                          rowKey + ")\n" + CurrentErrorText());
        }
    }
}

Ptr<DataTable> LanguageManager::LoadDataTable(AppLanguage language, const std::string& path) {
    const std::string name = GetLanguageDataName(language, path);
    const std::string text = TextResources::Load(name);
    // Counted only after Load() has returned, so a load that threw is not given back; an empty
    // text still counts as a use.
    ++loadTextFileTimesDic[name];
    if (text.empty()) {
        Logger::Error("Error： no Language file ：" + name);
        return nullptr;
    }
    const Ptr<DataTable> table = DataTable::Analysis(text);
    table->m_tableName = name;
    return table;
}

std::string LanguageManager::GetLanguageDataName(AppLanguage language, const std::string& path) {
    return c_DataFilePrefix + EnumName(language) + "_" + PlainText::Replace(path, "/", "_");
}

void LanguageManager::Release() {
    s_languageDataDict.clear();
    // The counts are taken out before the loop, so a second call has nothing to give back twice.
    for (const auto& [name, count] : std::exchange(loadTextFileTimesDic, {}))
        TextResources::Release(name, count);
}
