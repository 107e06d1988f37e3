#pragma once

#include "framework/resources/HotUpdateStatusInfo.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/util/FlowItemBase.h"
#include "platform/sdk/SDKTypes.h"

// The progress of the start-up: a bar with a line of text, a button to try a failed step again, or to get the
// whole game anew when the server asks for that.
class HotUpdateWindow : public UIWindowBase {
public:
    bool b_logoAnim = false;  // the black cover is gone
    bool b_UpdateEnd = false;
    bool b_preloadEnd = false;

    // Without an item: the search for the region goes on.
    void UpdateRequestServerListStatus(const FlowItemBase* item, const std::string& error);
    void UpdatePreloadState(int currentNum, int count);
    void UpdateUIState(const HotUpdateStatusInfo& info);

    void OnOpen() override;
    void OnClose() override;

    void OnButton_Retry();
    void OnButton_Exit();

private:
    void LiftBlackCover();
    void ShowProgressOf(float part);
    void ShowStatusLine(const std::string& key);
    void ShowRetry(const std::string& label);
    bool NeedsNewPackage() const;
    void OpenPackageDialog();
    void DownLoadCallBack(const OnOtherInfo& reply);
    void GetAPKSize(const OnOtherInfo& reply);

    HotUpdateStatusInfo updateInfo;
    Ref<UIWindowBase> netErrorCodeWindow_APK;
    Lease packageDialog;  // holds until that window is opened for something else
};
BOOST_DESCRIBE_STRUCT(HotUpdateWindow, (UIWindowBase), ())
