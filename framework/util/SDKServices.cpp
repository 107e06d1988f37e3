/*
 * Passes property lookups and analytics events on to two replaceable functions that the whole
 * process shares. Until a reader is set, lookups go to IniConfigToolManager; until an event log is
 * set, events are dropped.
 */
#include "framework/util/SDKServices.h"

#include <utility>

#include "framework/data/config/IniConfigToolManager.h"

namespace {

SDKServices::PropertyReader s_propertyReader;
SDKServices::EventLog s_eventLog;

}  // namespace

std::string SDKServices::GetProperties(const std::string& key, const std::string& defaultValue) {
    return GetProperties("Channel", key, defaultValue);
}

std::string SDKServices::GetProperties(const std::string& section, const std::string& key,
                                       const std::string& defaultValue) {
    // An empty std::function tests as false, so handing one to SetPropertyReader brings the
    // fallback back.
    return s_propertyReader ? s_propertyReader(section, key, defaultValue)
                            : IniConfigToolManager::GetString(section, key, defaultValue);
}

void SDKServices::Log(const std::string& eventID, const Parameters& data) {
    if (s_eventLog) s_eventLog(eventID, data);
}

void SDKServices::SetPropertyReader(PropertyReader reader) {
    s_propertyReader = std::move(reader);
}
void SDKServices::SetEventLog(EventLog log) {
    s_eventLog = std::move(log);
}
