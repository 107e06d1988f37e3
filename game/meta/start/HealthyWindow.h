#pragma once

#include "framework/ui/FadingWindow.h"

// The advice on healthy play that follows the logos. It closes by itself.
class HealthyWindow : public FadingWindow {
public:
    void OnOpen() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(HealthyWindow, (FadingWindow), ())
