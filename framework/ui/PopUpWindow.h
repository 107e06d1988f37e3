#pragma once

#include "framework/ui/UIWindowBase.h"

// A window that grows from the middle while its mask darkens, and shrinks again when it closes. Its template
// sets the fields that differ: `ShopWindow: {sound: "", maskAlpha: 0.55}`.
class PopUpWindow : public UIWindowBase {
public:
    std::string sound = "Button_10";  // played higher and softer on closing; may be empty
    float maskAlpha = 0.7f;
    float enterTime = 0.3f;
    float exitTime = 0.3f;
    float maskEnterTime = 0.3f;
    float maskExitTime = 0.3f;
    InterpType enterInterp = InterpType::OutBack;
    InterpType exitInterp = InterpType::InBack;

    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(PopUpWindow, (UIWindowBase),
                      (sound, maskAlpha, enterTime, exitTime, maskEnterTime, maskExitTime, enterInterp,
                       exitInterp))
