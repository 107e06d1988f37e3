#pragma once

#include "framework/ui/UIBase.h"
#include "game/meta/start/LoginConfigData.h"

class LoginWindow;

// The button of one way to sign in. That of the plain account opens the window's input panel; the others sign
// in at once.
class LoginButtonItem : public UIBase {
public:
    using UIBase::Init;
    void Init(const Ptr<LoginConfigDataGenerate>& row, const Ref<LoginWindow>& window);
    void OnClick();

private:
    Ptr<LoginConfigDataGenerate> data;
    Ref<LoginWindow> loginWindow;
};
BOOST_DESCRIBE_STRUCT(LoginButtonItem, (UIBase), ())
