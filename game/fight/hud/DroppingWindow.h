#pragma once

#include "framework/ui/UIWindowBase.h"

// A board that drops in from above while its mask darkens, and is pulled up again when it closes.
class DroppingWindow : public UIWindowBase {
public:
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

protected:
    DroppingWindow() = default;
};
BOOST_DESCRIBE_STRUCT(DroppingWindow, (UIWindowBase), ())
