#pragma once

#include <string>

#include "framework/ui/FadingWindow.h"

// Covers the screen while the server confirms a purchase, for 2.5 seconds at the least. A success waits for a
// tap; a failure gives way to a dialog. If no answer comes, it closes with the result c_unknownResult.
//
//     payWaiting = PayWaitingWindow::OpenWindow();
//     ...
//     if (payWaiting) payWaiting->SetResult(e->code, e->goodsID);
class PayWaitingWindow : public FadingWindow {
public:
    static constexpr int c_unknownResult = -1;

    // In the current status. The callback gets the result code when the window starts to close.
    static Ref<PayWaitingWindow> OpenWindow(const CallBack<int>& callBack = nullptr);

    // Code 0 is a success. The key is only for the log.
    void SetResult(int code, const std::string& key);
    void StartPay();
    // With needClick: shows the waiting (open) or the success (not open). Without: shows or closes the plank.
    void OpenWaitingPlank(bool open, bool needClick);
    // The tap that dismisses a success.
    void WaitingPlank();

    void OnOpen() override;
    void OnClose() override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack exitCallBack, Values objs) override;

private:
    void EachFrame() override;
    void ShowPhase(bool isWaiting);
    void ClosePlank();
    void Finish();
    void GiveUp();
    void OnRelogin();

    bool isBuySucceed = false;
    bool isWaitingBuyMessage = false;
    bool isPaying = false;
    bool isWillClose = false;
    float payingTimer = 0;  // seconds left of the minimum time; below 0 while the answer is late
    int resultCode = c_unknownResult;
    CallBack<int> callBack;
    Ptr<UIModelShowTool::UIModelShowData> EFX_Paying;
    Ptr<UIModelShowTool::UIModelShowData> EFX_PaySuccess;
};
BOOST_DESCRIBE_STRUCT(PayWaitingWindow, (FadingWindow), ())
