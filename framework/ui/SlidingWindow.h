#pragma once

#include "framework/ui/UIWindowBase.h"

// A full-screen window that slides in from the left. It slides out again under a short fade to black, and
// counts as closed when the screen is dark.
class SlidingWindow : public UIWindowBase {
public:
    std::string sound = "UI_WoodFall";  // played higher and softer on closing; may be empty
    float slideTime = 0.5f;
    float fadeTime = 0.3f;
    InterpType enterInterp = InterpType::OutCubic;
    InterpType exitInterp = InterpType::Default;

    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(SlidingWindow, (UIWindowBase), (sound, slideTime, fadeTime, enterInterp, exitInterp))
