#pragma once

#include <functional>
#include <string>

#include "base/OrderedMap.h"

// What everybody needs of the platform layer: the channel's properties and analytics events. The SDK manager
// derives from this class and puts itself behind both operations when it starts.
class SDKServices {
public:
    using Parameters = OrderedMap<std::string, std::string>;
    using PropertyReader = std::function<std::string(const std::string& section, const std::string& key,
                                                     const std::string& defaultValue)>;
    using EventLog = std::function<void(const std::string& eventID, const Parameters& data)>;

    // A property of the section "Channel", or of another one.
    static std::string GetProperties(const std::string& key, const std::string& defaultValue);
    static std::string GetProperties(const std::string& section, const std::string& key,
                                     const std::string& defaultValue);

    // Reports an event to analytics. Nothing happens while no SDK manager runs.
    static void Log(const std::string& eventID, const Parameters& data = {});

    // Without a reader, properties come from the property files.
    static void SetPropertyReader(PropertyReader reader);
    static void SetEventLog(EventLog log);
};
