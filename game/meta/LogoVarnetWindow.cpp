#include "game/meta/LogoVarnetWindow.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/util/Timer.h"

void LogoVarnetWindow::OnOpen() {
    Timer::DelayCallBack(Lease(this), 1.5f,
                         [this] { ApplicationStatusManager::GetCurrentAppStatus()->CloseUI(this); });
}

Routine LogoVarnetWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(UIBase::GetGameObject(), 0, 1,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

Routine LogoVarnetWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AnimSystem::TguiAlpha(UIBase::GetGameObject(), std::nullopt, 0,
                          {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
