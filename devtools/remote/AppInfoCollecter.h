#pragma once

#include "devtools/lan/services/ServiceManager.h"

namespace TarvoRemoteConsole {

// Writes the facts about device, engine and application into the information table when the server starts.
class AppInfoCollecter : public SimpleNetManager::ServiceBase {
public:
    static constexpr const char* TypeName_SystemInfo = "System Info";
    static constexpr const char* TypeName_TarvoInfo = "Tarvo Info";
    static constexpr const char* TypeName_CustomInfo = "Custom Info";
    static constexpr const char* INFO_Label_APP = "App";
    static constexpr const char* INFO_Key_Version = "TarvoRemoteConsole Version";
    static constexpr const char* INFO_Key_MinClientVersion = "TarvoRemoteConsole Client Version Required";

    static void AddSystemInfoValue(const std::string& label, const std::string& key, const Value& value,
                                   const std::string& description = "");
    static void AddTarvoInfoValue(const std::string& label, const std::string& key, const Value& value,
                                  const std::string& description = "");
    static void AddCustomInfoValue(const std::string& label, const std::string& key, const Value& value,
                                   const std::string& description = "");

    void OnStart() override;
};
BOOST_DESCRIBE_STRUCT(AppInfoCollecter, (SimpleNetManager::ServiceBase), ())

}  // namespace TarvoRemoteConsole
