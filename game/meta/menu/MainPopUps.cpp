// What pops up in the menu, one window after the other.

#include <algorithm>

#include "base/PlainText.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/language/LanguageManager.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/model/player/Player.h"
#include "game/model/run/GameTempData.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/guide/GuideSyetem.h"
#include "game/run/setup/PendingUnlocks.h"

namespace {

bool HasNoName() {
    return Player::user->nickName.empty();
}

// The opening story and its run are over then, even if the player has not settled on a name yet.
bool HasFinishedRun() {
    // Missing statistics count as no finished run.
    const Ptr<StatisticsData>& statistics = Player::GetUserData()->statisticsData;
    return statistics && statistics->totalGameNumber > 0;
}

}  // namespace

// Items are added in the order in which the player sees them: story, announcements, unlocks, name,
// tasks. Moving a line here changes that order.
void MainStatus::FillQueue() {
    const GameTempData& temp = GameTempData::GetInstance();
    const bool needsName = temp.isNewPlayer || HasNoName();
    // Show compares against this later to notice that a name was chosen while the story or the
    // name window still waited.
    if (needsName) nameWhenQueued = Player::user->nickName;
    // A new player gets both the story and the name window. Someone without a name who has
    // finished a run, say with totalGameNumber at 1, gets only the name window.
    if (temp.isNewPlayer || (HasNoName() && !HasFinishedRun())) queueData.Add(c_StartAnim);
    for (const auto& announcement : AnnouncementController::GetMessageCache())
        queueData.Add(announcement);
    // Emptied once queued, so that the next filling doesn't bring the same announcements again.
    AnnouncementController::ClearCache();
    QueueUnlockNotices();
    if (needsName) queueData.Add(c_nickName);
    if (temp.isNewLogin || !temp.newDailyTaskInfoList.empty()) queueData.Add(NewDailyTasks());
}

void MainStatus::QueueUnlockNotices() {
    const PendingUnlocks::List unlocked = PendingUnlocks::Read();
    bool isAnyNew = false;
    for (const Ptr<GameUnlockData>& data : unlocked) {
        // The exchange marks the entry as shown and returns the old mark in one step, so an entry
        // passes only the first time.
        if (!data || std::exchange(data->isShowWindow, true)) continue;
        if (data->IsEqual(GameUnlockData())) continue;  // the first chapter is open from the start
        queueData.Add(data);
        isAnyNew = true;
    }
    // If only marks have changed, nothing is saved. The first chapter may then be read as unshown
    // again, but the comparison above skips it each time.
    if (!isAnyNew) return;
    // One shop notice follows the unlocks, however many there were.
    queueData.Add(MysteryShopInform);
    PendingUnlocks::Save(unlocked);
}

void MainStatus::QueueNextWindow(const EventQueueData::QueueData& item) {
    // Cleared first, so that a failure inside Guard counts as nothing shown and the next item gets
    // its turn.
    shownWindow = nullptr;
    Guard("主界面Window=》 ",
          [&] { shownWindow = std::visit([this](const auto& content) { return Show(content); }, item); });
    // What can't be shown, or has become pointless, makes room for the next.
    if (!shownWindow) queueData.Next();
}

Ref<UIWindowBase> MainStatus::Show(const std::string& name) {
    // Handled before the name check, because this notice matters whether or not the name has
    // changed.
    if (name == MysteryShopInform)
        return ShowNotice("UI/Titles/MysteryShop", Localize("UI/Tips/GoodsUnlock"));
    // Whoever has chosen a name in the meantime is no new player any more.
    if (Player::user->nickName != nameWhenQueued) return nullptr;
    if (name == c_StartAnim) return StartIntro();
    // Any text not handled above ends up here, so a new kind of text needs its own branch before
    // this line.
    return OpenUI<ModifyNicknameWindow>();
}

Ref<UIWindowBase> MainStatus::Show(const NewDailyTasks&) {
    return OpenUI<DailyTaskWindow>();
}

Ref<UIWindowBase> MainStatus::Show(const Ptr<GameUnlockData>& unlocked) {
    // Chapters are stored one lower than they are shown: a stored 1 reads as 2.
    return ShowNotice(
        "UI/Titles/UnlockLevel",
        Concat(Localize("UI/Tips/UnlockSuccess"), Localize("UI/Tips/Chapter", {unlocked->chapter + 1}), "\n",
               Localize("UI/Tips/ModeType"), Localize("UI/Public/Colon"),
               Localize("UI/Public/GamePlayMode_" + EnumName(unlocked->playModeType)), "\n",
               Localize("UI/Public/Difficuly"), Localize("UI/Public/Colon"),
               Localize(Concat("Game/Data/DefficultyTitle/", int(unlocked->levelDifficuly)))));
}

Ref<UIWindowBase> MainStatus::ShowNotice(const std::string& titleKey, const std::string& content) {
    const auto window = OpenUI<UnlockHintWindowWindow>();
    // Without a window the null goes back to QueueNextWindow, which moves on to the next item.
    if (window) window->SetData(Localize(titleKey), content);
    return window;
}

Ref<UIWindowBase> MainStatus::Show(const Ptr<AnnouncementContent2Client>& announcement) {
    return ShowAnnouncementContent(announcement);
}

Ref<UIWindowBase> MainStatus::ShowAnnouncementContent(const Ptr<AnnouncementContent2Client>& announcement) {
    // Turns a backslash followed by the letter n, two characters in the text, into a real line
    // break.
    const std::string content = PlainText::Replace(announcement->content, "\\n", "\n");
    Logger::Log("content :" + content);
    // The announcement is confirmed only when the player presses Ok, not when it is shown.
    const GeneralDialogWindow::ButtonCallBack confirm = [announcement] {
        AnnouncementController::ConfirmMessage(announcement->id, announcement->useTag);
    };
    return GeneralDialogWindow::OpenWindow(announcement->titleName, content, {Localize("UI/Public/Ok")},
                                           {confirm},
                                           UserRewardData::RewardDataChange(announcement->rewardDatas));
}

void MainStatus::OnAnnouncement(const Ptr<AnnouncementContent2Client>& e) {
    // Past the login and with the menu current, the announcement opens at once, outside the queue.
    // Otherwise it is cached until FillQueue collects it.
    if (!GameTempData::GetInstance().isNewLogin && GetIfCurrent())
        ShowAnnouncementContent(e);
    else
        AnnouncementController::AddCache(e);
}

void MainStatus::OnCloseUIEvent(const Ref<UIWindowBase>& window) {
    // While the whole screen goes, nothing new may open on it.
    if (ApplicationStatusManager::IsSwitching()) return;
    const std::string name = ClassName(typeid(*window));
    // Leaves without calling Next, so that no queued window opens over the run that now starts.
    if (name == "StartAnimWindow" && isRunWaiting) return EnterWaitingRun();
    // These make room for the next whoever opened them, such as the tasks from their button.
    static const std::string queueWindows[] = {"GeneralDialogWindow", "UnlockHintWindowWindow",
                                               "ModifyNicknameWindow", "DailyTaskWindow", "StartAnimWindow"};
    if (window == shownWindow || std::ranges::find(queueWindows, name) != std::end(queueWindows))
        queueData.Next();
    // Checked after each closing that gets this far, whichever window it was, since the packages
    // may have come in the meantime.
    if (!Player::GetUserData()->packageInfos.empty())
        GuideSyetem::GetInstance().AddTriggerGuideByStartKey("OpenCardPackage");
}
