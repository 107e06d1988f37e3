#pragma once

#include "framework/ui/UIWindowBase.h"

// A window that fades in when it opens, and out when it closes.
class FadingWindow : public UIWindowBase {
public:
    float fadeTime = 0.5f;

    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    Ptr<AnimData> fadeIn;
};
BOOST_DESCRIBE_STRUCT(FadingWindow, (UIWindowBase), (fadeTime))
