#pragma once

#include "framework/ui/UIWindowBase.h"

// Tells the player that the escape from a fight has succeeded, and goes on with the run.
class WinWindow : public UIWindowBase {
public:
    void OnOpen() override;
    void OnClose() override { CleanUp(); }
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void SetFill(float amount) { SetImageFillAmount("Title", amount); }
    void OnBtn_OK();
};
BOOST_DESCRIBE_STRUCT(WinWindow, (UIWindowBase), ())
