#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/OrderedMap.h"

// One property of a property file.
struct IniConfigValue {
    std::string key;
    std::string value;
    std::string description;  // the comment lines before it
};

// A property file: lines of key=value that end in CR LF, and comments, which start with '#' or hold no '='.
// Keys and values are taken as they stand, blanks included.
class IniConfigTool {
public:
    // Adds the properties of a text to those already there. A repeated key throws Error.
    void ReInit(const std::string& content);
    // True for a property line; any other line is a description.
    static bool Parse(const std::string& line, std::string& key, std::string& value,
                      std::string& description);

    std::optional<std::string> Get(const std::string& key) const;
    // The default also for an empty value; a value that does not read as the type is logged and gives it,
    // too.
    std::string GetString(const std::string& key, const std::string& defaultValue) const;
    int GetInt(const std::string& key, int defaultValue) const;
    bool GetBool(const std::string& key, bool defaultValue) const;
    // For std::string, int and bool.
    template <class T>
    T GetValue(const std::string& key, T defaultValue) const;

    // A known key keeps its description.
    void Set(const std::string& key, const std::string& value, const std::string& description = "");
    void Remove(const std::string& key) { configData.Remove(key); }
    std::vector<std::string> GetAllKeys() const;
    std::vector<IniConfigValue> GetValues() const;
    std::string GetSaveContent() const;

private:
    OrderedMap<std::string, IniConfigValue> configData;
};
