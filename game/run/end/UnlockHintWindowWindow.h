#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

// A board that drops in to tell the player what has been unlocked. Closing it lets the main menu show its
// next notice.
class UnlockHintWindowWindow : public UIWindowBase {
public:
    // Both texts are already localized.
    void SetData(const std::string& title, const std::string& content);

    void OnOpen() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(UnlockHintWindowWindow, (UIWindowBase), ())
