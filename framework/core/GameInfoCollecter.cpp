#include "framework/core/GameInfoCollecter.h"

#include "base/ClassName.h"

static OrderedMap<std::string, GameInfoCollecter::Section>& Table() {
    static OrderedMap<std::string, GameInfoCollecter::Section> table;
    return table;
}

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
    Table()[label][key] = {value.ToText(), ClassName(value.GetType()), description};
}

const OrderedMap<std::string, GameInfoCollecter::Section>& GameInfoCollecter::GetAll() {
    return Table();
}
