#include "framework/ui/SlidingWindow.h"

#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraFade.h"

static const Vector3 c_outside(-1920, 0, 0);

Routine SlidingWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (!sound.empty()) AudioPlayManager::PlaySFX2D(sound);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiMove(m_uiRoot, c_outside, Vector3(0),
                         {.time = slideTime, .interp = enterInterp, .callBack = [=, this] {
                              animComplete(this, callBack, objs);
                          }});
    co_return;
}

Routine SlidingWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (!sound.empty()) AudioPlayManager::PlaySFX2D(sound, 0.3f, 0, 1.5f);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiMove(m_uiRoot, std::nullopt, c_outside, {.time = slideTime, .interp = exitInterp});
    CameraFade::FadeInToOut(fadeTime, 0, fadeTime);
    Timer::DelayCallBack(this, fadeTime, [=, this] { animComplete(this, callBack, objs); });
    co_return;
}
