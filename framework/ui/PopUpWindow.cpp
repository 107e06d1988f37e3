#include "framework/ui/PopUpWindow.h"

#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/tween/AnimSystem.h"

Routine PopUpWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (!sound.empty()) AudioPlayManager::PlaySFX2D(sound);
    AnimSystem::StopAnim(m_bgMask);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiAlpha(m_bgMask, 0, maskAlpha, {.time = maskEnterTime});
    AnimSystem::Scale(m_uiRoot, Vector3(0), Vector3(1),
                      {.time = enterTime, .interp = enterInterp, .callBack = [=, this] {
                           animComplete(this, callBack, objs);
                       }});
    co_return;
}

Routine PopUpWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (!sound.empty()) AudioPlayManager::PlaySFX2D(sound, 0.6f, 0, 1.5f);
    AnimSystem::StopAnim(m_bgMask);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiAlpha(m_bgMask, std::nullopt, 0, {.time = maskExitTime});
    AnimSystem::Scale(m_uiRoot, std::nullopt, Vector3(0),
                      {.time = exitTime, .interp = exitInterp, .callBack = [=, this] {
                           animComplete(this, callBack, objs);
                       }});
    co_return;
}
