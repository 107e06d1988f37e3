/*
 * Shows a short notice of an achievement: InitItem fills it, plays a sound and slides it in, and a
 * timer slides it out again. At the end the item asks its window to close it, so the window must
 * outlast it.
 */
#include "game/meta/progress/AchievementInformItem.h"

#include "framework/ui/Window.h"
#include "game/meta/progress/AchievementInformWindow.h"
#include "game/meta/progress/AchievementPictures.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/rows/ProgressRows.h"

namespace {

const Vector3 c_hidden(0);
const Vector3 c_shown(0, -152, 0);
constexpr float c_slideTime = 0.3f;
constexpr float c_stayTime = 2;

}  // namespace

void AchievementInformItem::InitItem(const Ptr<PlayerAchievementData>& data,
                                     const Ref<AchievementInformWindow>& window) {
    playerAchievementData = data;
    achievementInformWindow = window;
    Draw();
    AudioPlayManager::PlaySFX2D("SFX_Achievement_0");
    AddAnimData(AnimSystem::TguiMove(GetGameObject(), c_hidden, c_shown, {.time = c_slideTime}));
    // Counted from the start of the slide: of the 2, 0.3 go to sliding in, and 1.7 are left for
    // reading.
    Timer::DelayCallBack(this, c_stayTime, [this] { SlideAway(); });
}

void AchievementInformItem::Draw() {
    PlayerAchievementData& data = *playerAchievementData;
    SetTextByLanguagePath("Name", DataGenerateManager<AchievementDataGenerate>::GetData(data.key)->m_Name);
    SetImageSprite("Icon", AchievementPictures::GetIcon(data.key));
    SetActive("Stars", !data.IsOneTime());
    // A progress index of 2 lights star_0 and star_1.
    for (int i = 0; i < AchievementPictures::c_stars; ++i)
        SetActive(Concat("star_", i), i < data.GetNowProgressIndex());
}

void AchievementInformItem::SlideAway() {
    // Without a start position, the move is not tied to c_shown.
    AddAnimData(AnimSystem::TguiMove(
        GetGameObject(), std::nullopt, c_hidden,
        {.time = c_slideTime, .callBack = [this] { achievementInformWindow->CloseInformItem(this); }}));
}
