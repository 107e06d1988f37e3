/*
 * Runs a timer from StartReconent until StopShowWindow and brings up the window's parts step by
 * step: the blocker at once, the background and the waiting image after 1 second, the exit button
 * after 7. EachFrame does nothing unless startReconenct is set.
 */
#include "network/window/NetworkWaitConnetWindow.h"

#include "base/GameTime.h"
#include "framework/ui/Window.h"
#include "platform/sdk/SDKManager.h"

void NetworkWaitConnetWindow::OnOpen() {
    SetTextByLanguagePath("Text_Wait", "UI/NetworkWaitConnetWindow/Wait");
    SetTextByLanguagePath("Text_Exit", "UI/NetworkWaitConnetWindow/Exit");
    AddOnClickListener("Button_ExitGame", [] { SDKManager::QuitApplication(); });
    StopShowWindow();
}

void NetworkWaitConnetWindow::StartReconent() {
    // A repeated call must not set the timer back, or the exit button would come later.
    if (startReconenct) return;
    startReconenct = true;
    SetActive("Blocker", true);
    countTimer = 0;
}

void NetworkWaitConnetWindow::StopShowWindow() {
    startReconenct = isShowAnim = false;
    AnimSystem::StopAnim(GetGameObject("Image_wait"));
    for (const char* part : {"Blocker", "Image_BG", "Image_wait", "Button_ExitGame"})
        SetActive(part, false);
}

void NetworkWaitConnetWindow::EachFrame() {
    if (!startReconenct) return;
    countTimer += GameTime::GetUnscaledDeltaTime();
    if (!isShowAnim && countTimer > c_showTime) {
        isShowAnim = true;
        SetActive("Image_BG", true);
        SetActive("Image_wait", true);
    }
    if (countTimer > c_exitTime) SetActive("Button_ExitGame", true);
}
