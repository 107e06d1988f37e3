/*
 * Puts four steps into one shared flow manager and chooses the addresses that the first step loads
 * from. Init has to come before Start, because it is what fills the manager. When the first step
 * finishes, its findings are copied into the static fields, where they outlast the step.
 */
#include "game/flow/GamePrepareFlowController.h"

#include "base/Logger.h"
#include "base/PlainText.h"
#include "framework/resources/HotupdateFlowItem.h"
#include "framework/resources/PreLoadResFlowItem.h"
#include "framework/util/SDKServices.h"
#include "framework/util/files/Preferences.h"
#include "network/region/DownloadRegionServerListFlowItem.h"
#include "network/region/SelectServerFlowItem.h"

// The manager is created at the first call, so it does not depend on the order in which other
// global objects are set up.
SimpleFlowManager& GamePrepareFlowController::GetFlowManager() {
    static SimpleFlowManager m_FlowManager;
    return m_FlowManager;
}

void GamePrepareFlowController::Init(const std::vector<std::string>& pathArr) {
    Logger::Log("GamePrepareFlowController初始化");
    const auto regionStep = MakePtr<DownloadRegionServerListFlowItem>();
    GetFlowManager().AddFlowItems({regionStep, MakePtr<HotupdateFlowItem>(), MakePtr<PreLoadResFlowItem>(),
                                   MakePtr<SelectServerFlowItem>()});
    regionStep->SetURLs(ChooseURLs(pathArr));
    // The handler gets the step as its base class. The cast holds because the handler is attached
    // to regionStep alone.
    regionStep->OnFinished += [](FlowItemBase& step, const std::string&) {
        const auto& region = static_cast<DownloadRegionServerListFlowItem&>(step);
        iPGeolocationDetail = region.iPGeolocationDetail;
        IsChinaIP = region.IsChinaIP;
    };
}

// The stored test address comes before the platform's list, and that list before pathArr. A
// platform text "a|b" gives the two addresses "a" and "b", in that order.
std::vector<std::string> GamePrepareFlowController::ChooseURLs(const std::vector<std::string>& pathArr) {
    if (Preferences::GetInt(UseTestMode) != 0) {
        const std::string url = Preferences::GetString(TestDownloadRegionURL);
        Logger::Log("进入GamePrepareFlowController test mode！\n URL:" + url);
        if (url.empty()) Logger::Error("GamePrepareFlowController test mode 获取的测试URL 为 null");
        return {url};
    }
    const std::string paths = SDKServices::GetProperties("SelectNetworkPath", "");
    if (paths.empty()) return pathArr;
    const auto pieces = PlainText::Split(paths, '|');
    return {pieces.begin(), pieces.end()};
}

void GamePrepareFlowController::RetryCurrenStatus() {
    SimpleFlowManager& flow = GetFlowManager();
    // As long as no step is current, there is nothing to repeat.
    if (flow.CurrentRunFlowItem) flow.RunFlowItem(flow.CurrentRunFlowItem->GetName(), true);
}

// Writes preferences only. ChooseURLs reads them during Init, so a flow that is already set up
// keeps its addresses.
void GamePrepareFlowController::SetServerTestMode(bool isTestMode, const std::string& testURL) {
    Preferences::SetInt(UseTestMode, isTestMode ? 1 : 0);
    if (!testURL.empty()) Preferences::SetString(TestDownloadRegionURL, testURL);
}
