/*
 * Fills, mirrors and closes the speech bubbles of a fight.
 */
#include "game/fight/show/TalkWindow.h"

#include "framework/ui/Window.h"

void TalkWindow::SetContent(const std::string& content) {
    GetText("content")->SetBestFit(!LanguageManager::CurrentLanguageIsChinese());
    SetText("content", content);
}

void TalkWindow::SetCamp(bool isEnemy) {
    // A negative x scale mirrors the background image only, not the text.
    GetGameObject("ImageBg")->SetLocalScale({isEnemy ? 1 : -1, 1, 1});
}

void TalkWindow::CloseAll() {
    // The loop ends only because a closed bubble is no longer found by GetUI.
    while (const Ref<TalkWindow> bubble = UIManager::GetUI<TalkWindow>())
        bubble->Close();
}
