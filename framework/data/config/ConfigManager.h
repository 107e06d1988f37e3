#pragma once

#include <string>

#include "base/OrderedMap.h"
#include "base/Ptr.h"
#include "framework/data/config/SingleField.h"

class SingleData;
using ConfigTable = OrderedMap<std::string, SingleData>;
using ConfigData = OrderedMap<std::string, SingleField>;

// Gives small configurations by the name of their resource: typed values by key. They are kept once read.
class ConfigManager {
public:
    static bool GetIsExistConfig(const std::string& ConfigName);
    // Throws Error for a missing or malformed configuration; ask GetIsExistConfig first. The same object is
    // given each time until the cache is emptied.
    static Ptr<ConfigData> GetData(const std::string& ConfigName);
    // Throws Error for a missing key.
    static SingleField GetData(const std::string& ConfigName, const std::string& key);
    // Forgets all configurations and gives their resources back.
    static void CleanCache();
};
