/*
 * Draws one step of the reward ladder and claims the reward at its left end. InitItem stores the
 * two rows and calls UpdateItem, which works out the look from the points and claimed keys in the
 * shared user data, so the item keeps no claim state of its own. A click shows a hint, sends a
 * claim or asks the window for its pop-up. A successful answer adds the key to the user data and
 * draws the step again.
 */
#include "game/meta/progress/AchievementRewardItem.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/meta/progress/AchievementPictures.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/ProgressRows.h"

static constexpr float c_cardScale = 0.08f;

void AchievementRewardItem::InitItem(const Row& row, const Row& previous,
                                     const Ref<AchievementWindow>& window) {
    nowData = row;
    lastData = previous;
    achievementWindow = window;
    reply.Attach(*this);
    AddOnClickListener("Btn_Get", {this, &AchievementRewardItem::OnClick});
    AddEventListener<AchievementRewardGet2Client>({this, &AchievementRewardItem::OnClaimed});
    UpdateItem();
}

void AchievementRewardItem::OnUIDestroy() {
    AchievementPictures::DestroyCard(cardUIItem);
    // Without this, ShowClaimState would take the old effect for a running one and make no new
    // one.
    EFX_CanGet = nullptr;
}

bool AchievementRewardItem::IsReached() const {
    // The reward is the previous row's, so its points count, not those of nowData. The result is
    // false on the first step, which lets callers read lastData after a true one.
    return lastData && Player::GetUserData()->achievementPoint >= lastData->m_Point;
}

bool AchievementRewardItem::IsClaimed() const {
    return lastData && std::ranges::count(Player::GetUserData()->getRewardKeys, lastData->m_key) > 0;
}

// --- Drawing

void AchievementRewardItem::UpdateItem() {
    SetActive("rewardBg", bool(lastData));
    if (lastData) ShowReward();
    ShowClaimState();
    ShowProgress();
}

void AchievementRewardItem::ShowReward() {
    SetText("txt_reward", std::to_string(lastData->m_Point));
    const bool isCard = !lastData->m_IsSave && lastData->m_AwardType == UserRewardType::Card;
    SetActive("RewardIcon", !isCard);
    if (isCard)
        AchievementPictures::ShowCard(cardUIItem, *this, "CardRoot", "Achievement", *lastData, c_cardScale);
    else if (lastData->m_IsSave)
        SetImageSprite("RewardIcon", "CLT_Achievement_Lock");
    else
        SetImageSprite("RewardIcon",
                       UserRewardData::GetRewardTypeIcon(lastData->m_AwardType, lastData->m_AwardKey));
}

void AchievementRewardItem::ShowClaimState() {
    // IsReached has to stay in front: it is false when lastData is null, and the test then ends
    // before m_IsSave is read.
    const bool canClaim = IsReached() && !IsClaimed() && !lastData->m_IsSave;
    SetActive("Img_Geted", IsReached() && IsClaimed());
    SetActive("RawImage", canClaim);
    // UpdateItem can run again on the same step, so the handle is checked to start the effect once
    // and to remove it once.
    if (canClaim && !EFX_CanGet)
        EFX_CanGet =
            SetRawImageByModelShowCamera("RawImage", "EFX_UI_Achievement_02", {.orthographicSize = 0.84f});
    if (!canClaim && EFX_CanGet) RemoveModelShowCamera(std::exchange(EFX_CanGet, nullptr));
}

void AchievementRewardItem::ShowProgress() {
    const int points = Player::GetUserData()->achievementPoint;
    const int start = lastData ? lastData->m_Point : 0;
    float progress = 0;
    // Between 100 and 200 points, a player with 150 gets 0.5. The last branch needs points above
    // the start and below the end, so the divisor is above zero there.
    if (points >= nowData->m_Point)
        progress = 1;
    else if (points > start)
        progress = float(points - start) / float(nowData->m_Point - start);
    SetSlider("Slider", progress);
}

// --- Claiming

void AchievementRewardItem::OnClick() {
    if (!lastData) return;
    AudioPlayManager::PlaySFX2D("Button_00");
    if (lastData->m_IsSave)
        MiniHintWindow::ShowHint("UI/AchievementWindow/ComingSoon");
    else if (IsReached() && !IsClaimed())
        Claim();
    else
        achievementWindow->ShowRewardInfo(this, true);
}

void AchievementRewardItem::Claim() {
    if (reply.IsRunning()) return;
    reply.Start();
    AchievementRewardGet2Server::SendMsg(lastData->m_key);
}

void AchievementRewardItem::OnClaimed(const Ptr<AchievementRewardGet2Client>& e) {
    // The steps all listen to the same event, so each one ignores answers about another step's
    // reward.
    if (!lastData || lastData->m_key != e->rewardKey) return;
    // Stopped before the code is checked, so that a refused claim can be sent again.
    reply.Stop();
    if (e->code != 0) return;
    // Has to come before UpdateItem, because IsClaimed searches this list.
    Player::GetUserData()->getRewardKeys.push_back(e->rewardKey);
    UpdateItem();
    MiniHintWindow::ShowHint("UI/AchievementWindow/GetSuccess", {}, MiniHintWindow::c_done);
}
