/*
 * Shows one group of achievements, the reward ladder and a reward's pop-up, filled from a single
 * server answer. OnOpen builds the tabs and sends the request. OnAchievements copies the answer to
 * the shared user data, empties the cache of groups, then rebuilds the list through ChangeTag and
 * the ladder through InitReward. Tabs call ChangeTag and ladder steps call ShowRewardInfo. Both
 * rebuilds hide the pop-up, which holds a reference to a step, and LateFrame keeps it beside that
 * step.
 */
#include "game/meta/progress/AchievementWindow.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/meta/progress/AchievementInfoItem.h"
#include "game/meta/progress/AchievementPictures.h"
#include "game/meta/progress/AchievementRewardItem.h"
#include "game/meta/progress/AchievementTagItem.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/ProgressRows.h"

namespace {

constexpr AchievementType c_tabs[] = {AchievementType::Active, AchievementType::Fight,
                                      AchievementType::Unknown, AchievementType::GrowUp,
                                      AchievementType::Pass};
constexpr float c_rowDelay = 0.2f;
constexpr size_t c_rowsWithSound = 3;
constexpr float c_ladderRunUp = 0.3f;  // how far beyond its target the ladder starts to scroll

// Where the ladder comes to rest, from 0 at its start to 1 at its end.
float GetLadderPosition(int stepsBuilt, int rows) {
    constexpr int stepsInView = 6;
    // Near the end of the table the position depends on what is still hidden: 18 steps of 20 leave
    // 2 hidden and give 1 - 2/8 = 0.75, and none hidden gives 1.
    const int hidden = rows - stepsBuilt;
    if (hidden < AchievementWindow::c_OutRewardNum)
        return 1 - float(hidden) / AchievementWindow::c_OutRewardNum;
    // A ladder of fewer than 12 steps rests at its start. Beyond that the last six built are left
    // out of the share: 20 steps of 40 give 14/20 = 0.7.
    if (stepsBuilt < 2 * stepsInView) return 0;
    return float(stepsBuilt - stepsInView) / float(stepsBuilt);
}

template <class Item>
void DestroyItems(UIBase& owner, std::vector<Ref<Item>>& items) {
    // The exchange empties the owner's list before the first item is destroyed, so the list never
    // holds destroyed items while the loop runs.
    for (const Ref<Item>& item : std::exchange(items, {}))
        owner.DestroyItem(item);
}

}  // namespace

// --- Opening and closing

void AchievementWindow::OnOpen() {
    reply.Attach(*this);
    AddOnClickListener("Btn_Close", [this] { Close(); });
    AddEventListener<AskAchivemenDatas2Client>({this, &AchievementWindow::OnAchievements});
    AddEventListener<UserData2Client>({this, &AchievementWindow::GetNetInfo});  // has none of its own
    for (const AchievementType type : c_tabs) {
        achievementTagItems.push_back(CreateItem<AchievementTagItem>("AchievementTagItem", "Content_Tag"));
        achievementTagItems.back()->InitItem(type, this);
    }
    // The total stays blank until InitReward writes the points from the answer.
    SetText("RewardNumAll", "");
    GetNetInfo();
    ShowRewardInfo(nullptr, false);
}

void AchievementWindow::OnClose() {
    CleanUp();
    // The lists and the choice of tab go back to their starting values for the next opening. The
    // loaded table rows are kept, so InitReward and GetAchievements don't fetch them again.
    achievementRewardItems.clear();
    achievementInfoItems.clear();
    achievementTagItems.clear();
    allAchievements.clear();
    nowAchievementType = AchievementType::Active;
    nowTagItem = nullptr;
    lastShowRewardInfo = nullptr;
    isOpen = false;
    // The card was made by ShowCard rather than CreateItem, so it is ended separately.
    AchievementPictures::DestroyCard(rewardInfoCard);
}

Routine AchievementWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    isOpen = true;
    return SlidingWindow::EnterAnim(animComplete, callBack, objs);
}

void AchievementWindow::GetNetInfo() {
    reply.Start();
    AskAchivemenDatas2Server::SendMsg();
}

void AchievementWindow::OnAchievements(const Ptr<AskAchivemenDatas2Client>& e) {
    reply.Stop();
    UserData& account = *Player::GetUserData();
    account.achievementPoint = e->achivementPoint;
    account.getRewardKeys = e->getRewardKeys;
    account.achievementInfos = e->achievementDatas;
    // The cached groups hold the previous answer's records. They have to go after the user data is
    // replaced and before ChangeTag, which would otherwise show them again.
    allAchievements.clear();
    ChangeTag(nowAchievementType);
    InitReward();
}

// --- The list

void AchievementWindow::ChangeTag(AchievementType type) {
    ShowRewardInfo(nullptr, false);
    if (nowTagItem) nowTagItem->SetSelected(false);
    nowAchievementType = type;
    ShowAchievements(GetAchievements(type));
    for (const Ref<AchievementTagItem>& tab : achievementTagItems)
        if (tab->achievementType == type) nowTagItem = tab;
    if (nowTagItem) nowTagItem->SetSelected(true);
    // A position of 1 is the top, so a new group starts at its first row.
    GetScrollRect("SV_Info")->SetVerticalNormalizedPosition(1);
}

const AchievementWindow::Achievements& AchievementWindow::GetAchievements(AchievementType type) {
    if (allAchievements.contains(type)) return allAchievements[type];
    if (achievementDatas.empty())
        achievementDatas = DataGenerateManager<AchievementDataGenerate>::GetAllDataList();
    const Achievements& reported = Player::GetUserData()->achievementInfos;
    // This creates the entry even if no row matches, so an empty group is cached too. A reference
    // into a map stays valid when other groups are added.
    Achievements& list = allAchievements[type];
    for (const Ptr<AchievementDataGenerate>& row : achievementDatas) {
        if (row->m_AchievementType != type) continue;
        const auto found =
            std::ranges::find_if(reported, [&](const auto& data) { return data->key == row->m_key; });
        // The table sets the order and the server's records fill it. An achievement that the
        // server didn't report gets a new record that is given just its key, so it still has a
        // row.
        list.push_back(found != reported.end() ? *found : MakePtr<PlayerAchievementData>(row->m_key));
    }
    return list;
}

void AchievementWindow::ShowAchievements(const Achievements& achievements) {
    DestroyItems(*this, achievementInfoItems);
    for (size_t i = 0; i < achievements.size(); ++i) {
        const auto row = CreateItem<AchievementInfoItem>("AchievementInfoItem", "Content_Info");
        achievementInfoItems.push_back(row);
        row->InitItem(achievements[i]);
        // The rows start 0.2, 0.4, 0.6 seconds after the call and so on. The sound gets the same
        // delay as its row, and from the fourth row on there is none.
        const float delay = float(i + 1) * c_rowDelay;
        row->SlideIn(delay);
        if (i < c_rowsWithSound) AudioPlayManager::PlaySFX2D("UI_Paper0", 1, delay);
    }
}

// --- The ladder

void AchievementWindow::InitReward() {
    const int points = Player::GetUserData()->achievementPoint;
    SetText("RewardNumAll", std::to_string(points));
    // The pop-up has to let go of its step before the steps are destroyed, since LateFrame reads
    // the step's position.
    ShowRewardInfo(nullptr, false);
    DestroyItems(*this, achievementRewardItems);
    if (achievementRewardDataGenerates.empty())
        achievementRewardDataGenerates = DataGenerateManager<AchievementRewardDataGenerate>::GetAllDataList();
    int locked = 0;
    Ptr<AchievementRewardDataGenerate> previous;
    for (const Ptr<AchievementRewardDataGenerate>& row : achievementRewardDataGenerates) {
        // Rows within the player's points aren't counted. With 250 points and a row at each 100,
        // the rows at 100 and 200 are reached, 300 to 1000 are the eight locked ones, and 1100
        // ends the loop. This relies on rows in rising order of points.
        if (row->m_Point > points && ++locked > c_OutRewardNum) break;
        achievementRewardItems.push_back(
            CreateItem<AchievementRewardItem>("AchievementRewardItem", "Content_Reward"));
        // The exchange hands over the row before and stores this one for the next turn, so the
        // first step gets null.
        achievementRewardItems.back()->InitItem(row, std::exchange(previous, row), this);
    }
    ScrollLadder();
}

void AchievementWindow::ScrollLadder() {
    const float target =
        GetLadderPosition(int(achievementRewardItems.size()), int(achievementRewardDataGenerates.size()));
    const Ref<ScrollRect> ladder = GetScrollRect("SV_Reward");
    // The ladder glides back to its target within a second: for a target of 0.5 it starts at 0.8.
    AddAnimData(AnimSystem::CustomMethodToFloat(
        [ladder](float position) { ladder->SetHorizontalNormalizedPosition(position); },
        target + c_ladderRunUp, target, {.time = 1, .interp = InterpType::OutCubic}));
}

// --- The pop-up of a reward

void AchievementWindow::ShowRewardInfo(const Ref<AchievementRewardItem>& step, bool show) {
    // A second call with the same step hides the pop-up, and a call with false hides it whatever
    // the step.
    const bool isShown = show && step != lastShowRewardInfo;
    lastShowRewardInfo = isShown ? step : nullptr;
    SetActive("RewardInfo", isShown);
    // A step passed with true must have a lastData, which is read here unchecked. OnClick of the
    // step returns early if there is none.
    if (isShown) FillRewardInfo(*step->lastData);
}

void AchievementWindow::FillRewardInfo(const AchievementRewardDataGenerate& reward) {
    const bool isCard = reward.m_AwardType == UserRewardType::Card;
    SetActive("RewardInfoIcon", !isCard);
    // The card widget is kept for the next card reward, so its holder is hidden while another kind
    // of reward is shown.
    SetActive("RewardInfoCardRoot", isCard);
    if (isCard)
        AchievementPictures::ShowCard(rewardInfoCard, *this, "RewardInfoCardRoot", "AchievementW", reward, 1);
    else
        SetImageSprite("RewardInfoIcon",
                       UserRewardData::GetRewardTypeIcon(reward.m_AwardType, reward.m_AwardKey));
    const std::string name = UserRewardData::GetRewardTypeName(reward.m_AwardType, reward.m_AwardKey);
    SetText("RewardInfoTxt",
            isCard ? name : Localize("UI/AchievementWindow/Amount", {reward.m_AwardNumber, name}));
    // The text above may have changed its size, so the background is laid out at once.
    Layout::RebuildNow(*GetGameObject("RewardInfoBG"));
}

// The pop-up follows its step while the ladder scrolls.
void AchievementWindow::LateFrame() {
    if (!lastShowRewardInfo) return;
    // The difference between two world positions is converted to UI units through this window's
    // camera and then set as a local position.
    const Vector3 offset =
        lastShowRewardInfo->GetPosition("rewardBg", false) - GetPosition("RewardBG", false);
    GetGameObject("RewardInfo")->SetLocalPosition(WorldPosToUIPos(offset, cameraKey));
}
