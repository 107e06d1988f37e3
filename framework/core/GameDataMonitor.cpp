/*
 * Keeps watched values in one table by key, where pushing a known key replaces its entry and
 * removing an unknown one only logs an error.
 */
#include "framework/core/GameDataMonitor.h"

#include "base/Logger.h"

void GameDataMonitor::PushData(const std::string& key, const Value& obj, const std::string& description) {
    GetGameData()[key] = {key, description, obj};
}

void GameDataMonitor::RemoveData(const std::string& dataKey) {
    if (!GetGameData().Remove(dataKey)) Logger::Error("RemoveData dataKey dont exist ! ->" + dataKey + "<-");
}

OrderedMap<std::string, GameDataMonitor::GameMonitorData>& GameDataMonitor::GetGameData() {
    static OrderedMap<std::string, GameMonitorData> data;
    return data;
}
