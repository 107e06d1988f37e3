#pragma once

#include "framework/resources/HotUpdateStatusInfo.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/ui/WindowOpening.h"
#include "framework/util/FlowItemBase.h"
#include "platform/sdk/SDKTypes.h"

// The progress of the start-up: a bar with a status line. Its button retries a failed step, or fetches a new
// version of the application when the server requires one.
class HotUpdateWindow : public UIWindowBase {
public:
    bool b_logoAnim = false;  // the black cover is gone
    bool b_UpdateEnd = false;
    bool b_preloadEnd = false;

    // A null item stands for the search for the region.
    void UpdateRequestServerListStatus(const FlowItemBase* item, const std::string& error);
    void UpdatePreloadState(int currentNum, int count);
    void UpdateUIState(const HotUpdateStatusInfo& info);

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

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
    WindowOpening packageDialog;  // the same, until it closes
};
BOOST_DESCRIBE_STRUCT(HotUpdateWindow, (UIWindowBase), ())
