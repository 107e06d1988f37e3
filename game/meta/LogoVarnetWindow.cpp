/*
 * Closes the window through the current application status 1.5 seconds after it opens, without
 * waiting for any input.
 */
#include "game/meta/LogoVarnetWindow.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/util/Timer.h"

void LogoVarnetWindow::OnOpen() {
    Timer::DelayCallBack(Lease(this), 1.5f,
                         [this] { ApplicationStatusManager::GetCurrentAppStatus()->CloseUI(this); });
}
