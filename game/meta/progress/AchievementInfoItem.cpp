/*
 * Draws one achievement of the list from the player's data and the table row with the same key.
 * InitItem comes first, as the other drawing methods read the row it stores; SlideIn then moves
 * the item in from the side. The gray material is loaded at the first need and given back when the
 * item is destroyed.
 */
#include "game/meta/progress/AchievementInfoItem.h"

#include "framework/resources/ResourceManager.h"
#include "framework/ui/Window.h"
#include "game/meta/progress/AchievementPictures.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/rows/ProgressRows.h"

namespace {

constexpr const char* c_grayMaterial = "MAT_Gray";
constexpr float c_slideMargin = 500;
constexpr float c_slideTime = 0.4f;

}  // namespace

void AchievementInfoItem::InitItem(const Ptr<PlayerAchievementData>& data) {
    playerAchievementData = data;
    achievementDataGenerate = DataGenerateManager<AchievementDataGenerate>::GetData(data->key);
    SetImageSprite("NoReward", Localize("UI/AchievementWindow/MadeTexture"));
    SetTextByLanguagePath("name", achievementDataGenerate->m_Name);
    SetImageSprite("icon", AchievementPictures::GetIcon(data->key));

    const bool isOneTime = data->IsOneTime();
    SetActive("Slider", !isOneTime);
    SetActive("Stars", !isOneTime);
    if (isOneTime) {
        SetTextByLanguagePath("info", achievementDataGenerate->m_Describe);
        // The array may still be empty, which counts as not done.
        ShowPoints(!data->completeStateArray.empty() && data->completeStateArray[0] ? 1 : 0);
    } else {
        ShowStars(data->GetNowProgressIndex());
        ShowPoints(data->GetNowProgressIndex());
    }
}

void AchievementInfoItem::ShowStars(int stars) {
    if (!mat_Gray) mat_Gray = ResourceManager::Load<Material>(c_grayMaterial);
    for (int i = 0; i < AchievementPictures::c_stars; ++i)
        GetImage(Concat("Star_", i))->SetMaterial(i < stars ? nullptr : mat_Gray);
    // With goals 10, 50 and 100, one star and a progress of 25, the target is 50, the text "25/50"
    // and the slider at 0.5. With all stars earned, the last goal stays the target.
    const int target = achievementDataGenerate->m_Time.at(std::min(stars, AchievementPictures::c_stars - 1));
    const int progress = std::min(playerAchievementData->progress, target);
    SetTextByLanguagePath("info", achievementDataGenerate->m_Describe, {target});
    SetSlider("Slider", target > 0 ? float(progress) / float(target) : 1);
    SetText("progress", Concat(progress, "/", target));
}

// The number of finished stages is also the index of the next reward. With three goals, 2 shows
// the last reward and 3 the seal.
void AchievementInfoItem::ShowPoints(int stage) {
    const bool isDone = stage >= std::ssize(achievementDataGenerate->m_Time);
    SetActive("Reward", !isDone);
    SetActive("NoReward", isDone);
    if (!isDone) SetText("RewardNum", std::to_string(achievementDataGenerate->m_Exp.at(stage)));
}

void AchievementInfoItem::SlideIn(float delay) {
    const Vector3 outside(GetRectTransform()->GetWidth() + c_slideMargin, 0, 0);
    // Moved out at once, or the item would stand in its place until the delay is over.
    GetRectTransform("BG")->SetAnchoredPosition3D(outside);
    AddAnimData(
        AnimSystem::TguiMove(GetGameObject("BG"), outside, Vector3(0),
                             {.time = c_slideTime, .delayTime = delay, .interp = InterpType::OutCubic}));
}

void AchievementInfoItem::OnUIDestroy() {
    // The exchange releases the material once, and not at all if no stars were drawn.
    if (std::exchange(mat_Gray, nullptr)) ResourceManager::DestoryAssetsCounter(c_grayMaterial);
}
