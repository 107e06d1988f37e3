#pragma once

#include <string>

#include "base/OrderedMap.h"
#include "base/Value.h"

// Objects that a developer may want to watch while the game runs, by key.
class GameDataMonitor {
public:
    struct GameMonitorData {
        std::string key;
        std::string description;
        Value showValue;
    };

    static void PushData(const std::string& key, const Value& obj, const std::string& description = "");
    static void RemoveData(const std::string& dataKey);
    static OrderedMap<std::string, GameMonitorData>& GetGameData();
};
