#pragma once

#include "framework/ui/UIWindowBase.h"

// The base of windows that fade in when they open, and out when they close.
class FadingWindow : public UIWindowBase {
public:
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(FadingWindow, (UIWindowBase), ())
