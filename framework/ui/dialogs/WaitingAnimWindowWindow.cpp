/*
 * Shows and removes a waiting screen in the current status, asking IsUIOpen first so that a
 * repeated Open or Close does nothing.
 */
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"

#include "framework/ui/Window.h"

void WaitingAnimWindowWindow::Open(const std::string& content) {
    Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    if (status->IsUIOpen<WaitingAnimWindowWindow>()) return;
    status->OpenUI<WaitingAnimWindowWindow>()->SetContent(content);
}

// Looks in the status that is current now, which need not be the one Open used.
void WaitingAnimWindowWindow::Close() {
    Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    if (status->IsUIOpen<WaitingAnimWindowWindow>()) status->CloseUI<WaitingAnimWindowWindow>();
}

void WaitingAnimWindowWindow::SetContent(const std::string& content) {
    GetText("Text_Content")->SetText(content);
}

void WaitingAnimWindowWindow::EachFrame() {
    if (!IsConnect()) Close();
}
