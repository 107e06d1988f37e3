#pragma once

#include "framework/ui/UIWindowBase.h"

// The publisher's sign: it comes, stays for a moment and goes by itself.
class LogoVarnetWindow : public UIWindowBase {
public:
    void OnOpen() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(LogoVarnetWindow, (UIWindowBase), ())
