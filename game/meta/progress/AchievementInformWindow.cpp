/*
 * Queues the achievement records that arrive by event and shows them as notices, one at a time.
 * Each arrival is appended and ShowNextInfo is tried; it builds an item from the front of the
 * queue while no other item is held. CloseInformItem frees that place and calls ShowNextInfo
 * again, which keeps the queue moving.
 */
#include "game/meta/progress/AchievementInformWindow.h"

#include "framework/ui/Window.h"
#include "game/meta/progress/AchievementInformItem.h"
#include "game/model/records/ProgressRecords.h"

void AchievementInformWindow::OpenWindow() {
    if (!achievementInformWindow)
        achievementInformWindow = UIManager::OpenUIWindow<AchievementInformWindow>();
}

void AchievementInformWindow::OnOpen() {
    AddEventListener<AchievementAction2Client>(
        [this](const Ptr<AchievementAction2Client>& e) { AddInfoList(e->data); });
}

void AchievementInformWindow::OnClose() {
    CleanUp();
    playerAchievementDatas.clear();
    achievementInformItem = nullptr;
    achievementInformWindow = nullptr;
}

void AchievementInformWindow::AddInfoList(const Ptr<PlayerAchievementData>& data) {
    playerAchievementDatas.push_back(data);
    ShowNextInfo();
}

void AchievementInformWindow::ShowNextInfo() {
    if (achievementInformItem || playerAchievementDatas.empty()) return;
    const Ptr<PlayerAchievementData> data = playerAchievementDatas.front();
    playerAchievementDatas.pop_front();
    achievementInformItem = CreateItem<AchievementInformItem>("AchievementInformItem", "Content");
    bool isShown = false;
    Guard("An achievement can't be announced: ", [&] {
        achievementInformItem->InitItem(data, this);
        isShown = true;
    });
    // An item whose InitItem threw would hold the place and block the queue, so it is closed like
    // a finished one and the next record gets its turn.
    if (!isShown) CloseInformItem(achievementInformItem);
}

void AchievementInformWindow::CloseInformItem(const Ref<AchievementInformItem>& item) {
    // The argument may be a reference to the member cleared below, so the item is destroyed first.
    DestroyItem(item);
    achievementInformItem = nullptr;
    ShowNextInfo();
}
