/*
 * Answers property lookups from two places: injected values first, then the property file of the
 * given name for this platform. Files are loaded on first use and kept parsed. A source given to
 * SetSource takes the place of the text resources, but only for files not yet kept; Clear empties
 * both maps and leaves the source set.
 */
#include "framework/data/config/IniConfigToolManager.h"

#include "base/Logger.h"
#include "framework/data/config/TextResources.h"

static OrderedMap<std::string, std::string> injected;
static OrderedMap<std::string, Ptr<IniConfigTool>> configs;
static IniConfigToolManager::Source fileSource;

void IniConfigToolManager::SetSource(Source source) {
    fileSource = std::move(source);
}

void IniConfigToolManager::Clear() {
    injected.Clear();
    configs.Clear();
}

static std::string LoadText(const std::string& resource) {
    if (fileSource) return fileSource(resource).value_or("");
    if (!TextResources::Exists(resource)) return "";
    return TextResources::Read(resource);
}

void IniConfigToolManager::SetString(const std::string&, const std::string& key, const std::string& value) {
    // The first value for a key stays until Clear. The name is ignored, so an injected key counts
    // for whatever file GetString is asked about.
    if (!injected.Contains(key)) injected[key] = value;
}

std::string IniConfigToolManager::GetString(const std::string& name, const std::string& key,
                                            const std::string& defaultValue) {
    if (const std::string* value = injected.Find(key)) return *value;
    Ptr<IniConfigTool> file = GetConfigTool(name);
    return file ? file->GetString(key, defaultValue) : defaultValue;
}

Ptr<IniConfigTool> IniConfigToolManager::GetConfigTool(const std::string& name) {
    if (Ptr<IniConfigTool>* known = configs.Find(name)) return *known;
    std::string resource = name + "_" + GetPlatform();
    std::string text = LoadText(resource);
    // An empty text isn't remembered, so the next request tries to load it again.
    if (text.empty()) {
        Logger::Log("注入配置没有内容:" + resource);
        return nullptr;
    }
    Ptr<IniConfigTool> file = MakePtr<IniConfigTool>();
    try {
        file->ReInit(text);
    } catch (const Error& error) {
        Logger::Error("解析注入配置错误:" + resource + "\n" + error.what());
    }
    // A file with an error is kept as well, with the properties read before the bad line, so it is
    // not parsed and logged again at each lookup.
    configs[name] = file;
    return file;
}
