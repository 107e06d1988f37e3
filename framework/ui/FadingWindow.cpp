#include "framework/ui/FadingWindow.h"

#include "framework/ui/tween/AnimSystem.h"

Routine FadingWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    fadeIn = AnimSystem::TguiAlpha(GetGameObject(), 0, 1, {.time = fadeTime, .callBack = [=, this] {
                                                               animComplete(this, callBack, objs);
                                                           }});
    co_return;
}

Routine FadingWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // The root has no graphic to read the alpha from, so an unfinished fade-in tells it.
    const float alpha = AnimSystem::IsRunning(fadeIn) && fadeTime > 0 ? fadeIn->m_currentTime / fadeTime : 1;
    AnimSystem::StopAnim(fadeIn);
    AnimSystem::TguiAlpha(GetGameObject(), alpha, 0,
                          {.time = fadeTime, .callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
