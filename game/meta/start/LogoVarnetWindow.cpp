/*
 * Shows the publisher's picture for the current language and closes itself after 1.5 seconds.
 */
#include "game/meta/start/LogoVarnetWindow.h"

#include "framework/ui/Window.h"

void LogoVarnetWindow::OnOpen() {
    SetImageSprite("Sign", Localize("UI/LogoWindow/LogoPublisher"));
    Timer::DelayCallBack(Lease(this), 1.5f,
                         [this] { ApplicationStatusManager::GetCurrentAppStatus()->CloseUI(this); });
}
