#pragma once

#include "base/Delegate.h"
#include "base/Value.h"

// The values about the player, the network and the application that a developer may ask for, by section. The
// remote console shows them. Whoever writes one leaves secrets out.
class GameInfoCollecter {
public:
    // Gets label, key, value and description. The application connects it to the console's table before
    // anything is written.
    inline static CallBack<const std::string&, const std::string&, const Value&, const std::string&> OnValue;

    static constexpr const char* Label_Player = "Player";
    static constexpr const char* Label_NetworkState = "NetworkState";
    static constexpr const char* Label_App = "App";

    static void AddPlayerInfoValue(const std::string& key, const Value& value,
                                   const std::string& description = "");
    static void AddNetworkStateInfoValue(const std::string& key, const Value& value,
                                         const std::string& description = "");
    static void AddAppInfoValue(const std::string& key, const Value& value,
                                const std::string& description = "");
    static void AddCustomInfoValue(const std::string& label, const std::string& key, const Value& value,
                                   const std::string& description = "");
};
