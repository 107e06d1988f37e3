#include "game/dialogs/GeneralDialogWindow.h"

#include "framework/ui/Window.h"
#include "game/dialogs/GoodItem.h"

namespace {

const std::string buttonNames[] = {"Button_0", "Button_1", "Button_2"};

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
        button->SetActive(i < buttonsText.size());
        if (i < buttonsText.size()) button->GetComponentBelow<Text>(true)->SetText(buttonsText[i]);
    }
    buttonsCallBack = callBacks;
    SetActive("Content_rewards", !rewardDatas.empty());
    if (!rewardDatas.empty()) InitRewardInfo(rewardDatas);
}

void GeneralDialogWindow::InitRewardInfo(const Rewards& rewardDatas) {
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
        ButtonCallBack callBack = buttonsCallBack[index];
        callBack(this);
    }
    Close();
}
