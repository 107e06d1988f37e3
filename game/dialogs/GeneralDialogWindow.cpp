/*
 * Shows a dialog in the current status with a title, a text, buttons and an optional row of
 * rewards. OpenWindow opens the window first and then fills it through Init, which also stores the
 * callbacks. A click on Button_0 to Button_2 ends up in OnButton with that number, which picks the
 * callback at the same place in the list, runs it and closes the dialog. The reward items are
 * removed on closing and before a new row is built.
 */
#include "game/dialogs/GeneralDialogWindow.h"

#include "framework/ui/Window.h"
#include "game/dialogs/DialogButtons.h"
#include "game/dialogs/GoodItem.h"

Ref<GeneralDialogWindow> GeneralDialogWindow::OpenWindow(const std::string& title, const std::string& content,
                                                         const std::vector<std::string>& buttonsText,
                                                         const std::vector<ButtonCallBack>& buttonsCallBack,
                                                         const Rewards& rewardDatas) {
    Ref<GeneralDialogWindow> window =
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<GeneralDialogWindow>();
    window->Init(title, content, buttonsText, buttonsCallBack, rewardDatas);
    return window;
}

void GeneralDialogWindow::OnOpen() {
    AddOnClickListener("Button_0", {this, &GeneralDialogWindow::OnButton_0});
    AddOnClickListener("Button_1", {this, &GeneralDialogWindow::OnButton_1});
    AddOnClickListener("Button_2", {this, &GeneralDialogWindow::OnButton_2});
    AudioPlayManager::PlaySFX2D("UI_Paper0");
}

void GeneralDialogWindow::OnClose() {
    ClearGoodItem();
}

// Replaces what an earlier call has set, including the callbacks: an empty list leaves the buttons
// with nothing to do but close.
void GeneralDialogWindow::Init(const std::string& title, const std::string& content,
                               const std::vector<std::string>& buttonsText,
                               const std::vector<ButtonCallBack>& callBacks, const Rewards& rewardDatas) {
    GetText("Text_title")->SetText(title);
    SetText("Text_content", content);
    DialogButtons::Show(*this, buttonsText);
    buttonsCallBack = callBacks;
    SetActive("Content_rewards", !rewardDatas.empty());
    if (!rewardDatas.empty()) InitRewardInfo(rewardDatas);
}

void GeneralDialogWindow::InitRewardInfo(const Rewards& rewardDatas) {
    // Without this a second call would add its items behind those of the first.
    ClearGoodItem();
    // With false the items show amounts and get no click listener, so a tap explains nothing here.
    GoodItem::CreateAll(*this, "Content_rewards", rewardDatas, false);
}

void GeneralDialogWindow::OnButton(size_t index) {
    // The list may be shorter than the row of buttons: with one callback, index 1 fails 1 < 1 and
    // gets nullptr. The copy keeps the callback alive if it calls Init and so replaces the list
    // while it runs.
    const ButtonCallBack callBack = index < buttonsCallBack.size() ? buttonsCallBack[index] : nullptr;
    Guard("GeneralDialogWindow button ", [&] { callBack(this); });
    Close();
}
