#include "framework/ui/FadingWindow.h"

#include "framework/ui/AnimSystem.h"

Routine FadingWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(GetGameObject(), 0, 1,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

Routine FadingWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 0,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
