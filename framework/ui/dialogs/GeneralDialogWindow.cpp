/*
 * Shows a dialog with a title, a text, up to three buttons and an optional list of rewards.
 * OpenWindow opens it through the current application status and then fills it with Init. A button
 * press runs the callback of the same index, if there is one, and closes the window. The two
 * animation routines fade the mask and scale the content, and report back when the scaling is
 * done.
 */
#include "framework/ui/dialogs/GeneralDialogWindow.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/dialogs/GoodItem.h"

namespace {

const std::string buttonNames[] = {"Button_0", "Button_1", "Button_2"};
// Both colours are black, so the mask changes only in opacity, from 0 to 0.7.
const Color clear(0, 0, 0, 0);
const Color dark(0, 0, 0, 0.7f);

}  // namespace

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
    // All three are bound here, before it is known how many will show; Init hides the spare ones.
    AddOnClickListener("Button_0", {this, &GeneralDialogWindow::OnButton_0});
    AddOnClickListener("Button_1", {this, &GeneralDialogWindow::OnButton_1});
    AddOnClickListener("Button_2", {this, &GeneralDialogWindow::OnButton_2});
    AudioPlayManager::PlaySFX2D("UI_Paper0");
}

void GeneralDialogWindow::OnClose() {
    ClearGoodItem();
}

void GeneralDialogWindow::Init(const std::string& title, const std::string& content,
                               const std::vector<std::string>& buttonsText,
                               const std::vector<ButtonCallBack>& callBacks, const Rewards& rewardDatas) {
    GetText("Text_title")->SetText(title);
    GetText("Text_content")->SetText(content);
    for (std::size_t i = 0; i < std::size(buttonNames); ++i) {
        Ref<GameObject> button = GetGameObject(buttonNames[i]);
        // Two texts show the first two buttons and hide the third; texts beyond the third are
        // ignored. Setting both states brings back a button that an earlier Init had hidden.
        button->SetActive(i < buttonsText.size());
        if (i < buttonsText.size()) button->GetComponentBelow<Text>(true)->SetText(buttonsText[i]);
    }
    // May be shorter than the list of texts: OnButton checks the index, and a button without a
    // callback just closes the window.
    buttonsCallBack = callBacks;
    SetActive("Content_rewards", !rewardDatas.empty());
    if (!rewardDatas.empty()) InitRewardInfo(rewardDatas);
}

void GeneralDialogWindow::InitRewardInfo(const Rewards& rewardDatas) {
    // Filling the window again would otherwise add the new items to the old ones.
    ClearGoodItem();
    for (const Ptr<UserRewardData>& reward : rewardDatas) {
        Ref<GoodItem> item = CreateItem<GoodItem>("GoodItem", "Content_rewards");
        item->InitItem(UserRewardData::GetRewardTypeName(reward->rewardType, reward->key),
                       UserRewardData::GetRewardTypeIcon(reward->rewardType, reward->key),
                       reward->rewardType == UserRewardType::Card, reward->number);
    }
}

void GeneralDialogWindow::OnButton(std::size_t index) {
    if (index < buttonsCallBack.size()) {
        // A copy, because the callback gets the window and may call Init, which replaces the list
        // while the callback is still running.
        ButtonCallBack callBack = buttonsCallBack[index];
        callBack(this);
    }
    ApplicationStatusManager::GetCurrentAppStatus()->CloseUI(this, true);
}

Routine GeneralDialogWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // An animation still running on the mask or the root would work against the new one.
    AnimSystem::StopAnim(m_bgMask);
    AnimSystem::StopAnim(m_uiRoot);
    AnimSystem::TguiColor(m_bgMask, clear, dark, {.time = 0.3f});
    // OutBack grows a little past full size and settles back. Only this animation reports the end;
    // the routine itself returns at once, so the lambda holds copies of what it needs later.
    AnimSystem::Scale(
        m_uiRoot, Vector3(0), Vector3(1),
        {.interp = InterpType::OutBack, .callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}

Routine GeneralDialogWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Takes 0.3 seconds like the scaling below, so the mask has faded when the end is reported.
    AnimSystem::TguiColor(m_bgMask, dark, clear, {.time = 0.3f});
    AnimSystem::Scale(m_uiRoot, Vector3(1), Vector3(0),
                      {.time = 0.3f, .interp = InterpType::InQuad, .callBack = [=, this] {
                           animComplete(this, callBack, objs);
                       }});
    co_return;
}
