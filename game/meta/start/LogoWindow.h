#pragma once

#include "engine/anim/Animator.h"
#include "framework/ui/UIWindowBase.h"

// The game's title behind the start-up screens. It belongs to no status, so it stays from the update through
// the login; the screens lie above it.
class LogoWindow : public UIWindowBase {
public:
    // Returns the open window if there is one.
    static Ref<LogoWindow> OpenWindow();
    static void CloseWindow();

    void PlayLogoAnim();

    void OnOpen() override;

private:
    void InitLogo();

    inline static Ref<LogoWindow> s_logoWindow;
    Ref<Animator> logoAnim;
};
BOOST_DESCRIBE_STRUCT(LogoWindow, (UIWindowBase), ())
