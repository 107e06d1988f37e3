/*
 * Loads configurations from JSON text resources on first request and keeps the parsed result by
 * name. Each entry of the cache stands for one loaded resource, which is held until CleanCache
 * gives it back.
 */
#include "framework/data/config/ConfigManager.h"

#include "framework/data/config/TextResources.h"
#include "framework/data/records/JsonTool.h"

static OrderedMap<std::string, Ptr<ConfigData>> configCache;

bool ConfigManager::GetIsExistConfig(const std::string& ConfigName) {
    return TextResources::Exists(ConfigName);
}

static Ptr<ConfigData> LoadConfig(const std::string& name) {
    if (!TextResources::Exists(name)) throw Error("ConfigManager GetData not find " + name);
    std::string text = TextResources::Load(name);
    try {
        if (text.empty()) throw Error("ConfigManager GetData not find " + name);
        return MakePtr<ConfigData>(JsonTool::Json2Dictionary<SingleField>(text));
    } catch (...) {
        // A configuration that fails to parse doesn't reach the cache, so CleanCache would not
        // know of its resource; it has to be given back here.
        TextResources::Release(name);
        throw;
    }
}

Ptr<ConfigData> ConfigManager::GetData(const std::string& ConfigName) {
    if (Ptr<ConfigData>* known = configCache.Find(ConfigName)) return *known;
    Ptr<ConfigData> config = LoadConfig(ConfigName);
    configCache[ConfigName] = config;
    return config;
}

SingleField ConfigManager::GetData(const std::string& ConfigName, const std::string& key) {
    return GetData(ConfigName)->At(key);
}

void ConfigManager::CleanCache() {
    // The cache is emptied before the first release, so it holds no entry whose resource is
    // already given back.
    OrderedMap<std::string, Ptr<ConfigData>> released = std::exchange(configCache, {});
    for (const auto& entry : released)
        TextResources::Release(entry.first);
}
