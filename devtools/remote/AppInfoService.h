#pragma once

#include "devtools/remote/CustomServiceBase.h"

namespace TarvoRemoteConsole {

// Keeps the table of facts about the device and the game, sends it to each new viewer and pushes every
// change. The table outlives the console, and rows may be added before it starts. The switch has no effect.
// Main thread only.
class AppInfoService : public CustomServiceBase {
public:
    // A row keeps the type of its first value. Numbers and flags are sent bare, everything else as its text.
    static void AddInfoValue(const std::string& typeName, const std::string& label, const std::string& key,
                             const Value& value, const std::string& description = "");
    // Null when there is no such row.
    static Ptr<ShowInfoData> GetShowInfoData(const std::string& typeName, const std::string& label,
                                             const std::string& key);
    static void Send2Client(const Ptr<Player>& player, const ShowInfoData& row);
    static void Send2AllPlayer(const ShowInfoData& row);

    std::string GetFunctionName() const override { return "AppInfo"; }

private:
    void OnPlayerLogin(const Ptr<Player>& player) override;

    inline static std::vector<Ptr<ShowInfoData>> infoDatas;
};
BOOST_DESCRIBE_STRUCT(AppInfoService, (SimpleNetManager::ServiceBase), ())

}  // namespace TarvoRemoteConsole
