#pragma once

#include <string>
#include <vector>

#include "framework/util/SimpleFlowManager.h"
#include "network/region/IPGeolocationManager.h"

// The four steps between the logo and the login screen: the region, the hot update, the preloading and the
// choice of the server. It says where the table of regions comes from; the hot-update status runs the steps.
class GamePrepareFlowController {
public:
    static constexpr const char* UseTestMode = "GamePrepareFlow_UseTestMode";  // preferences
    static constexpr const char* TestDownloadRegionURL = "GamePrepareFlow_TestDownloadRegionURL";

    // What the first step found out about the device.
    inline static bool IsChinaIP = false;
    inline static Ptr<IPGeolocationDetail> iPGeolocationDetail;

    static SimpleFlowManager& GetFlowManager();

    // Once. The addresses are used when neither a developer nor the platform names others.
    static void Init(const std::vector<std::string>& pathArr);
    template <class Step>
    static void Start() {
        GetFlowManager().RunFlowItem<Step>();
    }
    static void RetryCurrenStatus();
    // From the next start on. An empty address keeps the stored one.
    static void SetServerTestMode(bool isTestMode, const std::string& testURL);

private:
    static std::vector<std::string> ChooseURLs(const std::vector<std::string>& pathArr);
};
