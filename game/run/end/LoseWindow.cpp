/*
 * Shows the end of a run, won or lost: its counters, its rewards and a timed show. OnOpen fills in
 * the figures first and then schedules all parts of the show at once; their delays, counted from
 * the opening, put them in sequence. isPassAllLevel chooses between the two sets of pictures,
 * sounds and effects. Counter lines are kept in hideItems between openings and used again. Closing
 * outside the menu waits in ExitAnim until a status switch has covered the screen.
 */
#include "game/run/end/LoseWindow.h"

#include <map>

#include "engine/anim/Animator.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/SafeAdd.h"
#include "game/model/player/Player.h"
#include "game/model/records/SendRecord.h"
#include "game/model/run/GameTempData.h"
#include "game/run/end/SettlementObjItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

// Each name serves as the last part of the label's language path, so a new counter needs a text of
// that name under UI/LoseWindow. The lines are filled in this order.
constexpr std::pair<const char*, int SettlementData::*> c_counters[] = {
    {"Text_passLevelCount", &SettlementData::passLevelCount},
    {"Text_passMapNodeCount", &SettlementData::passMapNodeCount},
    {"Text_gameShopActionCount", &SettlementData::gameShopActionCount},
    {"Text_gameEventCount", &SettlementData::gameEventCount},
    {"Text_bonfireCount", &SettlementData::bonfireCount},
    {"Text_killLittleMonsterCount", &SettlementData::killLittleMonsterCount},
    {"Text_killLittleBossCount", &SettlementData::killLittleBossCount},
    {"Text_killBossCount", &SettlementData::killBossCount},
    {"Text_littleTreasureChestCount", &SettlementData::littleTreasureChestCount},
    {"Text_bossTreasureChestCount", &SettlementData::bossTreasureChestCount},
    {"Text_getRelicCount", &SettlementData::getRelicCount},
};

// When each part of the show begins, in seconds after the opening.
constexpr float c_titleRises = 1;
constexpr float c_bandWidens = 1.5f;
// The moment when the widening ends: it starts at 1.5 s and takes 0.5 s.
constexpr float c_bandOpens = 2;
constexpr float c_scoreAppears = 2.4f;
constexpr float c_rewardsRise = 2.6f;
constexpr float c_buttonsCome = 3;

constexpr float c_darkenTime = 1;
constexpr float c_coveredAfter = 0.55f;  // a little more than the fade takes
constexpr float c_foldedBand = 125;
constexpr float c_openBand = 500;

}  // namespace

void LoseWindow::OpenWindow(bool isWon) {
    // Set before the window opens, because OnOpen chooses the whole look by it.
    isPassAllLevel = isWon;
    UIManager::OpenUIWindow<LoseWindow>();
    if (!isWon) SDKManager::Log("GameOver");
}

void LoseWindow::CloseWindow() {
    if (const auto window = UIManager::GetUI<LoseWindow>()) window->Close();
}

void LoseWindow::OnOpen() {
    AddOnClickListener("Btn_OK", {this, &LoseWindow::OnBtn_OK});
    AddOnClickListener("Btn_Restart", {this, &LoseWindow::OnBtn_Restart});
    GameData& run = *Player::GetGameData();
    if (!run.settlementData) {
        Logger::Error("A run has ended without its figures.");
        // Stored in the run itself, since the code below reads the figures through this pointer.
        run.settlementData = MakePtr<SettlementData>();
    }
    SetText("Text_Score", std::to_string(run.settlementData->score));
    SetActive("Text_NewScoreDes", run.settlementData->newScore);
    ShowCounters(run);
    ShowRewards(*run.settlementData);

    SetMood();
    RaiseTitle();
    UnfoldBand();
    RevealScoreAndRewards();
    BringInButtons();
}

void LoseWindow::OnClose() {
    // Lines go back in the order in which they were shown, so the next opening gives each counter
    // the same line.
    for (const Ref<GameObject>& line : std::exchange(showItems, {})) {
        line->SetActive(false);
        hideItems.push_back(line);
    }
    RemoveModelShowCamera(std::exchange(EFX_Win, nullptr));
    CleanUp();
}

// Delays the end of the closing, which animComplete reports. In the menu it comes at once.
// Elsewhere it first waits for a status switch to begin, then for the fade to cover the screen, so
// the window doesn't vanish in plain view.
Routine LoseWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (!ApplicationStatusManager::IsCurrent<MainStatus>()) {
        co_await WaitUntil(&ApplicationStatusManager::IsSwitching);
        co_await WaitUnscaledSeconds(c_coveredAfter);
    }
    animComplete(this, callBack, objs);
}

// --- The figures

void LoseWindow::ShowCounters(const GameData& run) {
    // This is the template that AddCounter clones; it stays hidden itself.
    SetActive("Text_LoseWinContent", false);
    for (const auto& [name, counter] : c_counters)
        AddCounter(name, *run.settlementData.*counter);
    // Kept with the run's resurgence state and not in the settlement, hence not in the table.
    AddCounter("ResurgenceTimes", run.resurgenceStateData->resurgenceTimes);
}

void LoseWindow::AddCounter(const std::string& name, int value) {
    // Clones a line only if no used one is left, so lines are created at the first opening and
    // reused later.
    if (hideItems.empty())
        hideItems.push_back(GetGameObject("Text_LoseWinContent")->Clone(GetGameObject("Details_OBj")));
    const Ref<GameObject> line = hideItems.front();
    hideItems.erase(hideItems.begin());
    showItems.push_back(line);
    line->SetActive(true);
    line->GetComponent<Text>()->SetText(Localize("UI/LoseWindow/" + name));
    // The line's own text is the label; its first child shows the number.
    line->GetChild(0)->GetComponent<Text>()->SetText(std::to_string(value));
}

void LoseWindow::ShowRewards(const SettlementData& settlement) {
    SettlementObjItemObj->SetActive(false);
    // Packs that share a picture become one reward: 2 of one id and 3 of another with the same
    // icon are shown as +5.
    std::map<std::string, int> packs;  // by their picture
    for (const Ptr<CardPackageInfo>& pack : settlement.packageInfos) {
        int& number = packs[UserRewardData::GetRewardTypeIcon(UserRewardType::CardPackage, pack->id)];
        // A picture that is new to the map starts at 0.
        number = SafeAdd(number, pack->number);
    }
    AddReward("Coin", "CLT_UI_Coin", settlement.coin);
    AddReward("Debris", "CLT_UI_Debris", settlement.debris);
    for (const auto& [icon, number] : packs)
        AddReward("CardPackage", icon, number);

    // Empty also when the settlement lists only amounts of 0, since AddReward creates no item for
    // them. At most one of the two notes is shown: the limit if it was reached, otherwise that
    // there is nothing.
    const bool isEmpty = GetItems().empty();
    SetActive("Text_GetRewards", isEmpty && settlement.coinlimitState);
    SetActive("Text_NoRewards", isEmpty && !settlement.coinlimitState);
    SetTextByLanguagePath("Text_GetRewards", "UI/LoseWindow/RewardIsLimit",
                          {settlement.todayLimitCoinNumber});
}

void LoseWindow::AddReward(const std::string& name, const std::string& icon, int amount) {
    if (amount <= 0) return;
    CreateItem<SettlementObjItem>(SettlementObjItemObj, "GetRewards")
        ->Inint(icon, Concat(Localize("UI/Public/" + name), " +", amount));
}

// --- The show

void LoseWindow::SetMood() {
    AudioGroupSystem::Play(isPassAllLevel ? "WinGame" : "LoseGame", 0.6f);
    AudioPlayManager::PlaySFX2D("SFX_Game_Settlement");
    for (const char* part : {"Backdrop_Win", "Raw_win", "Title_Win", "Rewards_Win", "Image_Light"})
        SetActive(part, isPassAllLevel);
    for (const char* part : {"Backdrop_Lose", "Raw_Lose", "Title_Lose", "Rewards_Lose"})
        SetActive(part, !isPassAllLevel);
    // Holds the effect of a defeat too, whatever its name says; OnClose hands it back in both
    // cases.
    EFX_Win = SetRawImageByModelShowCamera(isPassAllLevel ? "Raw_win" : "Raw_Lose",
                                           isPassAllLevel ? "EFX_UI_VictoryWindow" : "EFX_UI_loseWindow",
                                           {.orthographicSize = 3.99f});
    AddAnimData(AnimSystem::TguiAlpha(m_bgMask, 0, 0.7f, {.time = c_darkenTime}));
    FadeIn(isPassAllLevel ? "Backdrop_Win" : "Backdrop_Lose", c_darkenTime, 0);
}

// The title grows in the middle during the first half second, then moves up by 370 when
// c_titleRises is reached. A victory adds a light that grows once and keeps turning.
void LoseWindow::RaiseTitle() {
    const std::string name = isPassAllLevel ? "Title_Win" : "Title_Lose";
    const Ref<GameObject> title = GetGameObject(name);
    title->SetLocalScale(Vector3(0));
    AddAnimData(
        AnimSystem::Scale(title, Vector3(0), Vector3(1), {.time = 0.5f, .interp = InterpType::OutBack}));
    title->GetComponent<Animator>()->SetTrigger("Show");
    SlideIn(name, {0, 0, 0}, {0, 370, 0}, 0.4f, c_titleRises);
    if (!isPassAllLevel) return;

    const Ref<GameObject> light = GetGameObject("Image_Light");
    light->SetLocalScale(Vector3(0));
    AddAnimData(AnimSystem::Scale(light, Vector3(0), Vector3(1),
                                  {.time = 0.2f, .delayTime = c_bandWidens, .interp = InterpType::OutQuad}));
    // A full turn in 72 seconds, that is 5 degrees a second, repeated without end.
    AddAnimData(
        AnimSystem::Rotate(light, Vector3(0), {0, 0, 360}, {.time = 72, .repeatType = RepeatType::Loop}));
}

// Opens the band in two steps: from 1.5 s to 2 s it widens as a strip 125 high, then it grows to
// 500 in 0.4 s. It is done at 2.4 s, just when the score begins to appear.
void LoseWindow::UnfoldBand() {
    const Ref<GameObject> band = GetGameObject("Center");
    // Measured at the opening, so the band spans the window at its current width.
    const float width = GetRectTransform()->GetSize().x;
    band->GetRect()->SetSizeDelta({0, c_foldedBand});
    AddAnimData(
        AnimSystem::TguiSizeDelta(band, Vector2(0, c_foldedBand), {width, c_foldedBand},
                                  {.time = 0.5f, .delayTime = c_bandWidens, .interp = InterpType::OutQuad}));
    Timer::DelayCallBack(this, c_bandOpens, [this, band, width] {
        // Both animations drive the same size, so the first is stopped lest it write the folded
        // height again.
        AnimSystem::StopAnim(band);
        AddAnimData(AnimSystem::TguiSizeDelta(band, Vector2(width, c_foldedBand), {width, c_openBand},
                                              {.time = 0.4f, .interp = InterpType::OutQuad}));
    });
}

void LoseWindow::RevealScoreAndRewards() {
    constexpr float time = 0.5f;
    FadeIn("Image_ScoreIcon", time, c_scoreAppears);
    FadeIn("Rewards", time, c_rewardsRise);
    // Starts and ends with the fade above, so the rewards come up while they appear, from 2.6 s to
    // 3.1 s.
    SlideIn("Rewards", {0, -600, 0}, {0, -330, 0}, time, c_rewardsRise);
}

// Both buttons fade in from 3 s on and slide in from x = 290 to -220. The second slides 0.2 s
// later, so the show ends at about 3.5 s.
void LoseWindow::BringInButtons() {
    constexpr float time = 0.3f, outsideX = 290, insideX = -220;
    FadeIn("Btn_OK", time, c_buttonsCome);
    SlideIn("Btn_OK", {outsideX, 215, 0}, {insideX, 215, 0}, time, c_buttonsCome);
    FadeIn("Btn_Restart", time, c_buttonsCome);
    SlideIn("Btn_Restart", {outsideX, 76, 0}, {insideX, 76, 0}, time, c_buttonsCome + 0.2f);
}

void LoseWindow::SlideIn(const std::string& part, const Vector3& from, const Vector3& to, float time,
                         float delay) {
    // Puts the part at its start at once, so that it waits there during the delay and not at its
    // final place.
    SetAnchoredPosition(part, from.x, from.y);
    AddAnimData(AnimSystem::TguiMove(GetGameObject(part), from, to,
                                     {.time = time, .delayTime = delay, .interp = InterpType::OutQuad}));
}

void LoseWindow::FadeIn(const std::string& part, float time, float delay) {
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject(part), 0, 1, {.time = time, .delayTime = delay}));
}

// The shake needs the shaker of the top camera; the sound is played with or without it.
void LoseWindow::PlayRewardShake() {
    if (const auto shaker = CameraShakerManager::GetCameraShaker("TopCamera"))
        shaker->ShakeOnce(1.5f, 2, 0.1f, 0.3f, {30, 30, 0.15f});
    AudioPlayManager::PlaySFX2D("Punch_3");
}

// --- Buttons

void LoseWindow::OnBtn_OK() {
    // The menu closes this window once the screen is dark, so that the old stage doesn't come into view.
    if (!ApplicationStatusManager::IsCurrent<MainStatus>())
        return ApplicationStatusManager::EnterStatus<MainStatus>();
    // Already in the menu, no status switch follows that could close the window, so it closes
    // itself and has the menu set its audio.
    Close();
    ApplicationStatusManager::GetStatus<MainStatus>()->PlayAudioGroup("");
}

void LoseWindow::OnBtn_Restart() {
    Close();
    // Sends the start message that GameTempData holds, so a new run is asked for with the same
    // settings. The message has to be there, as it is used without a check.
    SendRecord(*GameTempData::GetInstance().newGameStart2ServerMsg);
}
