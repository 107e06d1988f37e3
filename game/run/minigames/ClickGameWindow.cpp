/*
 * Runs a timed tapping game from the stored start data to the reported result. Opening either
 * reports a game that is already decided or draws a time limit and a target and starts a short
 * countdown. While startClick is set, frames drain the bar and taps raise it, and both can end the
 * game through Finish. SendResult stores the outcome before sending it, and the server's answer
 * then triggers the request to leave.
 */
#include "game/run/minigames/ClickGameWindow.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "engine/anim/Animator.h"
#include "framework/data/config/TextResources.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/util/random/EffectRandom.h"
#include "game/model/dialog/MiniGames.h"
#include "game/model/map/MapSettingData.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/minigames/MiniGameStartData.h"

namespace {

constexpr const char* c_settingName = "MiniGame_ClickGame";
constexpr int c_notPlayed = 0;
constexpr int c_lost = -1;
constexpr int c_won = 1;

constexpr float c_readyTime = 1;
constexpr float c_goTime = 0.5f;
constexpr float c_hourglassViewSize = -15.4f;
constexpr float c_hourglassClipTime = 30;

constexpr float c_crownTilt = 13;
constexpr float c_crownSpeed = 80;
constexpr float c_calmShare = 0.2f;  // of the target: below it the crown stands still

// The first level stands in for an unknown one. Null if the file has none.
Ptr<MiniGameSettingData_ClickGameSettingData> LoadSetting(int difficultyLevel) {
    const auto file = JsonUtils::FromJson<MiniGameSettingData>(TextResources::Load(c_settingName));
    TextResources::Release(c_settingName);
    const auto content =
        file ? JsonUtils::FromJson<MiniGameSettingData_ClickGame>(file->content) : std::nullopt;
    if (!content || content->settingData.empty()) return nullptr;
    for (const auto& level : content->settingData)
        if (level->difficultyLevel == difficultyLevel) return level;
    return content->settingData.front();
}

std::string TwoDigits(int number) {
    return Concat(number < 10 ? "0" : "", number);
}

}  // namespace

void ClickGameWindow::OnOpen() {
    const auto EFX_sand = SetRawImageByModelShowCamera("RImg_EFX", "EFX_UI_SandClock",
                                                       {.orthographicSize = c_hourglassViewSize});
    animator = EFX_sand->model->GetComponentBelow<Animator>();
    animator->SetSpeed(1);
    animator->Play("CTR_UI_SandClock_01");
    AudioGroupSystem::Play("MiniGame_ClickGame", 0.6f);
    AddOnClickListener("Btn_Click", {this, &ClickGameWindow::OnButton_Click});
    AddOnClickListener("Btn_return", [this] { Finish(false); });
    AddEventListener<MiniGamePlayerOperate2Client>({this, &ClickGameWindow::OnAnswer});
    showTime = false;
    PrepareGame();
}

void ClickGameWindow::OnClose() {
    // Closing reports no result: without callBack, the pending countdown and a late Finish do
    // nothing.
    callBack = nullptr;
    startClick = false;
    animator = nullptr;
    CleanUp();
}

void ClickGameWindow::PrepareGame() {
    const auto startData = ReadMiniGameStartData<MiniGameSettingData_ClickGameRuntimeData>();
    if (!startData) Logger::Error("The tap race has no start data.");
    const auto runtimeData = startData.value_or(MiniGameSettingData_ClickGameRuntimeData());
    const auto settingData = LoadSetting(runtimeData.difficultyLevel);
    if (!settingData || runtimeData.endState != c_notPlayed) {
        // Finish returns at once without callBack, so it is set first. A stored endState of 1
        // reports a win again, -1 a loss, and an undecided game without a setting counts as lost.
        callBack = {this, &ClickGameWindow::SendResult};
        return Finish(runtimeData.endState != c_notPlayed && runtimeData.endState != c_lost);
    }
    const float timeLimit = EffectRandom::Range(settingData->l_maxTimeV2.x, settingData->l_maxTimeV2.y);
    const float target = EffectRandom::Range(settingData->l_toV2.x, settingData->l_toV2.y);
    InitWindow(settingData->l_from, target, settingData->l_decSpeed, settingData->l_addSpeed, timeLimit,
               {this, &ClickGameWindow::SendResult});
}

void ClickGameWindow::InitWindow(float l_from, float l_to, float l_decSpeed, float l_addSpeed,
                                 float l_maxTime, const CallBack<bool>& l_callBack) {
    to = l_to;
    decSpeed = l_decSpeed;
    addSpeed = l_addSpeed;
    maxTime = l_maxTime;
    callBack = l_callBack;
    time = 0;
    startClick = false;
    SetText("Title", Localize("UI/MiniGameWindow/Ready"));
    SetSlider("Slider_Aim", to);
    SetValue(l_from);
    Timer::DelayCallBack(this, c_readyTime, [this] {
        if (callBack) StartClick(true, false);  // unless the player has given up
    });
}

void ClickGameWindow::StartClick(bool start, bool resule) {
    startClick = start;
    if (start) {
        SetText("Title", Localize("UI/MiniGameWindow/Go"));
        // The Go title stays for half a second before the remaining time replaces it. Copying
        // startClick instead of setting true keeps the result title of a game that ended
        // meanwhile.
        Timer::DelayCallBack(this, c_goTime, [this] { showTime = startClick; });
        // The hourglass is fitted to the limit: 20 seconds give a speed of 30 / 20 = 1.5.
        animator->SetSpeed(c_hourglassClipTime / maxTime);
        animator->Play("CTR_UI_SandClock");
    } else {
        showTime = false;
        SetText("Title", Localize(resule ? "UI/MiniGameWindow/Succeed" : "UI/MiniGameWindow/Faild"));
        animator->SetSpeed(0);
    }
}

void ClickGameWindow::Finish(bool isWon) {
    if (!callBack) return;
    StartClick(false, isWon);
    // callBack is already empty while the old one runs, so a further tap, timeout or return can't
    // report again.
    std::exchange(callBack, nullptr)(isWon);
}

void ClickGameWindow::SendResult(bool isSccess) {
    // Starting from the stored state keeps its other fields, such as the difficulty level.
    // PrepareGame finds the new endState if the window opens again, and starts no second game.
    auto state = ReadMiniGameStartData<MiniGameSettingData_ClickGameRuntimeData>().value_or(
        MiniGameSettingData_ClickGameRuntimeData());
    state.endState = isSccess ? c_won : c_lost;
    KeepMiniGameMove(state);
    SendRecord(MiniGamePlayerOperate2Server{isSccess ? "True" : "False"});
}

void ClickGameWindow::OnAnswer(const Ptr<MiniGamePlayerOperate2Client>& e) {
    if (e->endMiniGame) SendRecord(MiniGameLeave2Server());
}

void ClickGameWindow::SetValue(float newValue) {
    // The bar stops at 1, so a target above 1 could never be reached.
    value = std::clamp(newValue, 0.f, 1.f);
    SetSlider("Slider", value);
}

void ClickGameWindow::OnButton_Click() {
    if (!startClick) return;
    AudioPlayManager::PlaySFX2D("Button_14");
    SetValue(value + addSpeed);
    if (value >= to) Finish(true);
}

void ClickGameWindow::EachFrame() {
    if (!animator) return;  // not open
    if (startClick) UpdateBar();
    UpdateCrown();
}

void ClickGameWindow::UpdateBar() {
    if (showTime) SetText("Title", Localize("UI/MiniGameWindow/RemainingTime") + GetTime(maxTime - time));
    time += GameTime::GetDeltaTime();
    // Time is checked first, so a frame past the limit loses even with the bar at the target.
    // Otherwise a bar below the target drains: at 0.2 per second, a frame of 0.1 seconds takes 0.4
    // down to 0.38.
    if (time > maxTime)
        Finish(false);
    else if (value < to)
        SetValue(value - GameTime::GetDeltaTime() * decSpeed);
    else
        Finish(true);
}

// The nearer the bar is to the target, the faster the crown rocks.
void ClickGameWindow::UpdateCrown() {
    GameObject& crown = *GetGameObject("Crown");
    const float angle = crown.GetLocalEulerAngles().z;
    // With a target of 0.8, the rocking starts at a bar value of 0.16.
    const bool isRocking = startClick && value >= to * c_calmShare;
    if (isRocking && std::abs(angle - (toLeft ? c_crownTilt : -c_crownTilt)) < 0.1f) toLeft = !toLeft;
    const float aim = !isRocking ? 0 : toLeft ? c_crownTilt : -c_crownTilt;
    const float share = isRocking && to > 0 ? value / to : c_calmShare;
    // The crown covers a part of the remaining way: half the target and a frame of 0.02 seconds
    // give 0.5 * 0.02 * 80 = 0.8 of it. The limit of 1 keeps long frames from overshooting the
    // aim.
    crown.SetLocalEulerAngles(
        {0, 0, glm::mix(angle, aim, std::min(1.f, share * GameTime::GetDeltaTime() * c_crownSpeed))});
}

std::string ClickGameWindow::GetTime(float v) {
    // Fractions are cut off, so the last second already shows 00:00.
    const int seconds = std::max(0, int(v));
    return TwoDigits(seconds / 60) + ":" + TwoDigits(seconds % 60);
}
