/*
 * Passes events to the SDK's log unchanged, and builds the parameter map that an advert event
 * carries.
 */
#include "game/flow/services/ReportController.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "platform/sdk/SDKManager.h"

void ReportController::ReportEvent(const std::string& eventName, const TextMap& data) {
    SDKManager::Log(eventName, data);
}

// For "AD_GoblinStore" the lower-case copy contains "ad_", and the first three characters are cut
// from the original, so the placement "GoblinStore" keeps its capitals. It fills both "ad_id" and
// "cause".
TextMap ReportController::BuildADEventData(const std::string& eventName, ADState name, bool result,
                                           const std::string& source) {
    constexpr std::string_view prefix = "ad_";
    if (PlainText::ToLower(eventName).find(prefix) == std::string::npos) {
        Logger::Error("上报广告名不合规则：" + eventName);
        return {};
    }
    const std::string placement = eventName.substr(prefix.size());
    Logger::Log("AD TypeName:" + placement);
    return {{"ad_id", placement},
            {"name", EnumName(name)},
            {"cause", placement},
            {"result", result ? "True" : "False"},
            {"source", source}};
}
