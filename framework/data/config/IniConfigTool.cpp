/*
 * Parses property files into a map by key, reads typed values from it and writes it back as text.
 * ReInit splits the text into lines and lets Parse tell properties from descriptions; the
 * description lines gathered before a property become its own. The typed getters go through the
 * GetValue template, while Get also tells a missing key from an empty value. Blank lines, and
 * descriptions after the last property, are not kept and so don't come back in GetSaveContent.
 */
#include "framework/data/config/IniConfigTool.h"

#include <algorithm>

#include "base/Logger.h"
#include "base/PlainText.h"

static const std::string c_newLine = "\r\n";

static std::vector<std::string> SplitLines(const std::string& text) {
    std::vector<std::string> lines;
    for (size_t start = 0; start < text.size();) {
        // Without a further line end, find gives npos and min makes it the end of the text, so an
        // unfinished last line counts too. An empty line has end equal to start and is skipped:
        // a=1, an empty line and b=2 give two lines. A lone LF doesn't split.
        size_t end = std::min(text.find(c_newLine, start), text.size());
        if (end > start) lines.push_back(text.substr(start, end - start));
        start = end + c_newLine.size();
    }
    return lines;
}

void IniConfigTool::ReInit(const std::string& content) {
    std::string descriptions;
    for (const std::string& line : SplitLines(content)) {
        IniConfigValue property;
        std::string description;
        if (!Parse(line, property.key, property.value, description)) {
            descriptions += (descriptions.empty() ? "" : c_newLine) + description;
            continue;
        }
        // The check covers the whole map, so a key from an earlier ReInit or Set counts as
        // repeated, too. Properties read before the throw stay in the map.
        if (configData.Contains(property.key))
            throw Error("An item with the same key has already been added: " + property.key);
        // Taking the gathered lines also empties them, so the next property doesn't inherit them.
        property.description = std::exchange(descriptions, "");
        configData[property.key] = property;
    }
}

bool IniConfigTool::Parse(const std::string& line, std::string& key, std::string& value,
                          std::string& description) {
    // Only the first equals sign splits: mode=a=b gives the key mode and the value a=b. A leading
    // '#' wins over it, so #a=1 is a description.
    size_t equals = line.find('=');
    if (line.starts_with('#') || equals == std::string::npos) {
        description = line;
        return false;
    }
    key = line.substr(0, equals);
    value = line.substr(equals + 1);
    return true;
}

std::optional<std::string> IniConfigTool::Get(const std::string& key) const {
    const IniConfigValue* property = configData.Find(key);
    return property ? std::optional<std::string>(property->value) : std::nullopt;
}

template <class T>
T IniConfigTool::GetValue(const std::string& key, T defaultValue) const {
    const IniConfigValue* property = configData.Find(key);
    if (!property || property->value.empty()) return defaultValue;
    try {
        if constexpr (std::is_same_v<T, bool>)
            return PlainText::ToBool(property->value);
        else if constexpr (std::is_same_v<T, int>)
            return PlainText::ToInt(property->value);
        else
            return property->value;
    } catch (const Error& error) {
        Logger::Error("The property " + key + " is malformed: " + error.what());
        return defaultValue;
    }
}

// The template is defined here and not in the header, so each type that other files use has to be
// instantiated here; another type would not link.
template std::string IniConfigTool::GetValue(const std::string&, std::string) const;
template int IniConfigTool::GetValue(const std::string&, int) const;
template bool IniConfigTool::GetValue(const std::string&, bool) const;

std::string IniConfigTool::GetString(const std::string& key, const std::string& defaultValue) const {
    return GetValue(key, defaultValue);
}
int IniConfigTool::GetInt(const std::string& key, int defaultValue) const {
    return GetValue(key, defaultValue);
}
bool IniConfigTool::GetBool(const std::string& key, bool defaultValue) const {
    return GetValue(key, defaultValue);
}

void IniConfigTool::Set(const std::string& key, const std::string& value, const std::string& description) {
    if (IniConfigValue* known = configData.Find(key))
        known->value = value;
    else
        configData[key] = {key, value, description};
}

std::vector<std::string> IniConfigTool::GetAllKeys() const {
    std::vector<std::string> keys;
    for (const auto& entry : configData)
        keys.push_back(entry.first);
    return keys;
}

std::vector<IniConfigValue> IniConfigTool::GetValues() const {
    std::vector<IniConfigValue> values;
    for (const auto& entry : configData)
        values.push_back(entry.second);
    return values;
}

std::string IniConfigTool::GetSaveContent() const {
    std::string text;
    for (const auto& [key, property] : configData) {
        // A line without '#' gets one, so that it is read as a description again even if it holds
        // an equals sign: a=1 becomes #a=1. Lines that have it stay as they are, so repeated
        // saving adds nothing.
        for (const std::string& line : SplitLines(property.description))
            text += (line.starts_with('#') ? "" : "#") + line + c_newLine;
        text += key + "=" + property.value + c_newLine;
    }
    return text;
}
