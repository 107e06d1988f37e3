/*
 * Sends labelled values on to whoever listens to OnValue. The player, network and application
 * methods just choose the label, and all of them end in AddCustomInfoValue. Nothing is stored
 * here, so what a repeated key does is up to the listener.
 */
#include "framework/core/GameInfoCollecter.h"

void GameInfoCollecter::AddPlayerInfoValue(const std::string& key, const Value& value,
                                           const std::string& description) {
    AddCustomInfoValue(Label_Player, key, value, description);
}

void GameInfoCollecter::AddNetworkStateInfoValue(const std::string& key, const Value& value,
                                                 const std::string& description) {
    AddCustomInfoValue(Label_NetworkState, key, value, description);
}

void GameInfoCollecter::AddAppInfoValue(const std::string& key, const Value& value,
                                        const std::string& description) {
    AddCustomInfoValue(Label_App, key, value, description);
}

void GameInfoCollecter::AddCustomInfoValue(const std::string& label, const std::string& key,
                                           const Value& value, const std::string& description) {
    OnValue(label, key, value, description);
}
