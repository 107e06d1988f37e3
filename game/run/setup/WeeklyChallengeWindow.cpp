/*
 * Shows either the running festival or the week's effects as a list of rows, and turns the
 * prepared run request into one for that mode. GetFestival decides between the two, both when the
 * window opens and again on confirming. OnOpen creates the rows first and then fits the sheet to
 * their number. InitWindow has to deliver the request before the player confirms, because Confirm
 * only adds the mode and the festival's key to it.
 */
#include "game/run/setup/WeeklyChallengeWindow.h"

#include <algorithm>

#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "game/meta/progress/RankWindow.h"
#include "game/model/player/Player.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/setup/WeeklyItem.h"

static constexpr size_t c_visibleRows = 3;
static constexpr float c_rowHeight = 168;
static constexpr float c_sheetMargin = 356;

// The table's times look like "2026-09-20_00:00".
static std::string GetDay(const std::string& time) {
    // "2026-09-20_00:00" becomes "2026-09-20". Without an underscore, find gives npos and the
    // whole text is kept.
    return time.substr(0, time.find('_'));
}

Ptr<ActivityDataGenerate> WeeklyChallengeWindow::GetFestival() {
    // With several entries, the first one counts.
    return Player::activityDatas.empty() ? nullptr : Player::activityDatas.front();
}

void WeeklyChallengeWindow::OnOpen() {
    AddOnClickListener("Btn_Start", {this, &WeeklyChallengeWindow::Confirm});
    AddOnClickListener("Btn_Rank", {this, &WeeklyChallengeWindow::OpenRanking});
    AddOnClickListener("alpha", [this] { Close(); });
    AddOnClickListener("Button_Close", [this] { Close(); });
    SetActive("txt_Time", IsActiveChallenge());
    SetActive("txt_Week", !IsActiveChallenge());
    if (IsActiveChallenge())
        ShowFestival(*GetFestival());
    else
        ShowWeek();
    // Counted after the rows are made. One row gives a height of 356 + 168 = 524, three or more
    // give 860; an empty list still gets the space of one row.
    const auto rows = float(std::clamp<size_t>(GetItems().size(), 1, c_visibleRows));
    GetRectTransform("Sheet")->SetSize(1, c_sheetMargin + c_rowHeight * rows);
    Layout::RebuildNow(*GetGameObject("Content"));
}

void WeeklyChallengeWindow::OnClose() {
    // Takes back the camera change made in OpenRanking.
    if (rankWindow) UIManager::ResetUICamera(rankWindow);
    CleanUp();
}

void WeeklyChallengeWindow::ShowFestival(const ActivityDataGenerate& festival) {
    SetTextByLanguagePath("txt_Tile", festival.m_titleName);
    SetText("txt_Time", Localize("UI/SelectDifficultyWindow/ActivityTime") + GetDay(festival.m_startTime) +
                            "~" + GetDay(festival.m_endTime));
    if (festival.m_iconNames.size() != festival.m_content.size())
        Logger::Error("The festival " + festival.m_key + " needs as many icons as texts.");
    // If the counts differ, the surplus is left out: four icons and three texts make three rows.
    for (size_t i = 0; i < std::min(festival.m_iconNames.size(), festival.m_content.size()); ++i)
        CreateItem<WeeklyItem>("WeeklyItem", "Content")->InitItem(festival, i);
}

void WeeklyChallengeWindow::ShowWeek() {
    SetTextByLanguagePath("txt_Tile", "UI/SelectDifficultyWindow/WeeklyChallenge");
    const Ptr<WeeklyChallengeEffectConfig>& week = Player::weeklyChallengeConfig;
    // Without a configuration for the week, only the title is shown.
    if (!week) return;
    // Good effects come first, then neutral ones, then curses. Each has its own guard, so one that
    // fails doesn't keep the rest from being listed.
    for (const auto& keys : {week->goodEffects, week->neutralityEffects, week->curseEffects})
        for (const std::string& key : keys)
            Guard("A weekly effect can't be shown: ", [&] {
                const auto relic = DataGenerateManager<RelicDataGenerate>::GetData(key);
                CreateItem<WeeklyItem>("WeeklyItem", "Content")->InitItem(*relic);
            });
}

void WeeklyChallengeWindow::Confirm() {
    const Ptr<ActivityDataGenerate> festival = GetFestival();
    // The other fields stay as the run setup filled them in. The weekly challenge also leaves
    // activityKey untouched, as only a festival has a key to give.
    newGameStart2Server.activityModeType =
        festival ? ActivityModeType::Festival : ActivityModeType::WeeklyChallenge;
    if (festival) newGameStart2Server.activityKey = festival->m_key;
    SendRecord(newGameStart2Server);
}

void WeeklyChallengeWindow::OpenRanking() {
    rankWindow = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<RankWindow>();
    if (!rankWindow) return;
    UIManager::ChangeUICamera(rankWindow, "TopCamera");  // above this pop-up
    rankWindow->ChangeRankType(RankType::WeeklyChallenge);
}

// --- Animations

Vector3 WeeklyChallengeWindow::GetPlaceAbove() const {
    // One window height up, where the sheet comes from and goes back to.
    return {0, GetRectTransform()->GetHeight(), 0};
}

Routine WeeklyChallengeWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // OutBack runs a little past the target and settles there. The mask takes just as long, so its
    // end can report the whole entrance as complete.
    AddAnimData(AnimSystem::TguiMove(m_uiRoot, GetPlaceAbove(), {0, -61, 0},
                                     {.time = animTime, .interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::TguiAlpha(
        m_bgMask, 0.f, 1, {.time = animTime, .callBack = [=, this] { animComplete(this, callBack, objs); }}));
    co_return;
}

Routine WeeklyChallengeWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Stops an entrance that is still running, which would pull the sheet down against this move.
    CleanAnim();
    AddAnimData(AnimSystem::TguiMove(m_uiRoot, std::nullopt, GetPlaceAbove(),
                                     {.time = animTime, .interp = InterpType::InBack}));
    AddAnimData(AnimSystem::TguiAlpha(m_bgMask, std::nullopt, 0, {.time = animTime, .callBack = [=, this] {
                                                                      animComplete(this, callBack, objs);
                                                                  }}));
    co_return;
}
