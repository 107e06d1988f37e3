/*
 * Leads the player from a chapter and a difficulty to a profession, and then asks for the run. The
 * panels set canPlayNormal and canPlayEndless through the button setters, and startType records
 * how far the choice has come. Three buttons each choose a mode and meet in BtnStartGame2, which
 * slides to the professions on the first page and calls StartGame on the second once a card is
 * chosen. StartGame gathers the open chapter, the panel's difficulty, the mode and the profession
 * into one request. The intro skips the second page.
 */
#include "game/run/setup/SelectDifficultyWindow.h"

#include "engine/anim/Animator.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/Window.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/player/Player.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/ProgressRows.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/setup/DifficultyItem.h"
#include "game/run/setup/ProfessionInfoItem.h"
#include "game/run/setup/StartAnimWindow.h"
#include "game/run/setup/WeeklyChallengeWindow.h"

static constexpr const char* c_startSound = "Button_11";
static constexpr const char* c_noChapter = "UI/SelectDifficultyWindow/NoChepter";

void SelectDifficultyWindow::OpenInMainMenu() {
    const Ref<MainStatus> status = MainStatus::GetIfCurrent();
    // Does nothing outside the main status, or while a run is waiting there.
    if (status && !status->HasRunWaiting()) status->OpenUI<SelectDifficultyWindow>();
}

// Finds the index that puts the panel right behind the card, allowing for the gap that the panel
// leaves when it moves. With the card at 2 and the panel at 5 the answer is 3; with the panel at 0
// the card slides down to 1, so the answer is 2.
int SelectDifficultyWindow::GetIndexBehind(const GameObject& card, const GameObject& panel) {
    const int index = card.GetSiblingIndex();
    return panel.GetSiblingIndex() > index ? index + 1 : index;
}

// --- Opening and closing

void SelectDifficultyWindow::OnOpen() {
    if (const Ref<MainStatus> status = MainStatus::GetIfCurrent()) status->PlayAudioGroup("DifficultySelect");
    if (GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->SetAllClose();
    CreateEFX();
    ShowWeeklyButton();
    InitAllChaper();
    InitDiffculty();
    InitProfession();
    // Nothing is chosen yet, so both start buttons begin closed until a difficulty is selected.
    SetStartBtn(false);
    SetEndlessStartBtn(false);
    AddOnClickListener("Btn_Start", {this, &SelectDifficultyWindow::BtnStartGame});
    AddOnClickListener("Btn_StartEndless", {this, &SelectDifficultyWindow::Btn_StartEndless});
    AddOnClickListener("Btn_StartWeekly", {this, &SelectDifficultyWindow::BtnStartActivityGame});
    AddOnClickListener("Btn_Return", {this, &SelectDifficultyWindow::BtnReturn});
    UISystemEvent::RegisterEvent(ClassName<WeeklyChallengeWindow>(), UIEvent::OnClosed,
                                 {this, &SelectDifficultyWindow::OnWeeklyClosed});
    // Clears the marks that an earlier visit may have left on the endless and weekly buttons.
    SetMode(GamePlayModeType::Normal);
    ChangeStartType(StartType::Chapter);
}

void SelectDifficultyWindow::OnClose() {
    // Takes back the registration from OnOpen with the same arguments; otherwise the weekly
    // window's closing would still call this one.
    UISystemEvent::RemoveEvent(ClassName<WeeklyChallengeWindow>(), UIEvent::OnClosed,
                               {this, &SelectDifficultyWindow::OnWeeklyClosed});
    ClearEFX();
    ClearAllChaper();
    professionInfoItems.clear();
    CleanUp();
}

void SelectDifficultyWindow::CreateEFX() {
    EFX_Anniu = SetRawImageByModelShowCamera("EFX_Anniu", "EFX_Anniu", {.orthographicSize = 1.59f});
    EFX_Fire = SetRawImageByModelShowCamera("EFX_Fire", "EFX_Fire", {.orthographicSize = 1.59f});
    EFX_Endless = SetRawImageByModelShowCamera("Raw_endless", "EFX_Anniu_01", {.orthographicSize = 2.31f});
    EFX_Weekly =
        SetRawImageByModelShowCamera("Raw_weekly", "EFX_UI_meizhoutiaozhan_01", {.orthographicSize = 2.31f});
}

void SelectDifficultyWindow::ClearEFX() {
    CleanModelShowCameraList();
    EFX_Anniu = EFX_Fire = EFX_Endless = EFX_Weekly = nullptr;
    // The panels are null until InitDiffculty has run, hence the check.
    for (const Ref<DifficultyItem>& panel : {difficultyItem1, difficultyItem2})
        if (panel) panel->ClearEFX();
}

void SelectDifficultyWindow::ShowWeeklyButton() {
    // Without a festival the button falls back to the plain weekly icon and title.
    const Ptr<ActivityDataGenerate> festival = WeeklyChallengeWindow::GetFestival();
    SetImageSprite("Btn_StartWeekly",
                   festival ? festival->m_startGameIcon : "UI_WeeklyChallengeWindow_Weekly");
    SetTextByLanguagePath("txt_StartWeekly",
                          festival ? festival->m_titleName : "UI/SelectDifficultyWindow/WeeklyChallenge");
}

Routine SelectDifficultyWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    // Everything but this is captured by value, because the tween calls it after the coroutine has
    // ended.
    const auto end = [=, this] { animComplete(this, callBack, objs); };
    AddAnimData(AnimSystem::TguiAlpha(m_uiRoot, 0.5f, 1, {.time = 0.1f}));
    AddAnimData(AnimSystem::Scale(m_uiRoot, Vector3(0.3f), Vector3(1),
                                  {.interp = InterpType::OutCubic, .callBack = end}));
    // The routine ends as soon as the tweens have started; animComplete reports the real end, when
    // the scaling is done.
    co_return;
}

Routine SelectDifficultyWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    if (GamePlayerStateWindow::Instance) GamePlayerStateWindow::Instance->SetTopMainUI(true);
    CleanAnim();
    const auto end = [=, this] { animComplete(this, callBack, objs); };
    // The fade waits 0.25 seconds and lasts 0.15, so it ends together with the scaling at 0.4,
    // whose callback reports the end.
    AddAnimData(AnimSystem::TguiAlpha(m_uiRoot, 1.f, 0, {.time = 0.15f, .delayTime = 0.25f}));
    AddAnimData(AnimSystem::Scale(m_uiRoot, Vector3(1), Vector3(0.2f), {.time = 0.4f, .callBack = end}));
    co_return;
}

// --- What the buttons show

void SelectDifficultyWindow::ChangeStartType(StartType type) {
    startType = type;
    // The label says "Start" only when the next tap really leads into the run: with a profession
    // chosen, or in the intro.
    const bool starts = type == StartType::Start || IsIntroOpen();
    SetTextByLanguagePath("txt_Start", starts ? "UI/SelectDifficultyWindow/Start"
                                              : "UI/SelectDifficultyWindow/SelectProfession");
}

void SelectDifficultyWindow::SetStartBtn(bool canStart) {
    // This flag gates all three mode buttons, not just the normal one.
    canPlayNormal = canStart;
    SetActive("Btn_Light", canStart);
    SetActive("Btn_Light2", canStart);
    // The weekly button stays dark in the intro, in line with BtnStartActivityGame, which refuses
    // it there.
    SetActive("Btn_WeeklyLight2", canStart && !IsIntroOpen());
}

void SelectDifficultyWindow::SetEndlessStartBtn(bool canStart) {
    canPlayEndless = canStart;
    SetActive("Btn_EndlessLight2", canStart);
    // The lock is the exact opposite of the flag, so a caller that wants the opening animation has
    // to play it after this call.
    SetActive("LockAnimItemEndless", !canStart);
    if (!canStart) GetPart<Animator>("LockAnimItemEndless")->Play("Lock");
}

// Mode and activity are set together, so a call that names no activity also takes back an earlier
// weekly choice.
void SelectDifficultyWindow::SetMode(GamePlayModeType mode, ActivityModeType activity) {
    selectMode = mode;
    activityModeType = activity;
    SetActive("EndlessChosen", mode == GamePlayModeType::Endless);
    SetActive("WeeklyChosen", activity != ActivityModeType::None);
}

// --- What the buttons do

// On the second page it starts the mode that is marked.
void SelectDifficultyWindow::BtnStartGame() {
    if (!canPlayNormal) return MiniHintWindow::ShowHint(c_noChapter);
    // The intro goes straight into the run and must not reach BtnStartGame2, which would slide to
    // the professions.
    if (IsIntroOpen()) return StartIntro();
    if (IsOnChapterPage()) SetMode(GamePlayModeType::Normal);
    BtnStartGame2();
}

void SelectDifficultyWindow::Btn_StartEndless() {
    if (!canPlayNormal) return MiniHintWindow::ShowHint(c_noChapter);
    // The first check catches a missing choice, this one a chosen difficulty whose endless mode is
    // still locked, so the hints differ.
    if (!canPlayEndless) return MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/EndlessIsLock");
    SetMode(GamePlayModeType::Endless);
    BtnStartGame2();
}

void SelectDifficultyWindow::BtnStartActivityGame() {
    if (!canPlayNormal || IsIntroOpen()) return MiniHintWindow::ShowHint(c_noChapter);
    // The weekly challenge is a normal run with an activity attached; StartGame tells it apart by
    // the activity.
    SetMode(GamePlayModeType::Normal, ActivityModeType::WeeklyChallenge);
    BtnStartGame2();
}

// The step that all three mode buttons share: on to the professions, or off into the run.
void SelectDifficultyWindow::BtnStartGame2() {
    AudioPlayManager::PlaySFX2D(c_startSound);
    // On the second page startType is Profession until a card is chosen and Start afterwards, so a
    // tap too early ends in the hint.
    if (IsOnChapterPage())
        SelectProfession(true);
    else if (startType == StartType::Start)
        StartGame();
    else
        MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/NoProfession");
}

void SelectDifficultyWindow::StartIntro() {
    Close();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<StartAnimWindow>()->InitAnim("StartAnim1", true);
    SetMode(GamePlayModeType::Normal);
    StartGame();
    AudioPlayManager::PlaySFX2D(c_startSound);
}

NewGameStart2Server SelectDifficultyWindow::StartGame() {
    // Without a chosen card, as in the intro, the run gets the Hunter. A chosen card's key has to
    // name a ProfessionType, as there is no fallback for one that doesn't parse.
    const ProfessionType profession = selectedProfession
                                          ? ParseEnum<ProfessionType>(selectedProfession->key).value()
                                          : ProfessionType::Hunter;
    // Needs an open chapter: the key "3" becomes 3, but std::stoi throws on an empty one.
    const NewGameStart2Server request(std::stoi(chapterItemKey), difficultyItem->gameDifficulty, selectMode,
                                      profession, activityModeType, "");
    Logger::Warning("activityModeType " + EnumName(activityModeType));
    // A weekly run isn't sent from here; the request goes to the weekly window instead.
    if (activityModeType == ActivityModeType::WeeklyChallenge)
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<WeeklyChallengeWindow>()->InitWindow(request);
    else
        SendRecord(request);
    return request;
}

// Goes back one step: from the professions to the chapters, or from the chapters to the main menu.
void SelectDifficultyWindow::BtnReturn() {
    if (!IsOnChapterPage()) {
        // The mode was marked on the way to the second page, so going back drops it and the player
        // chooses again.
        SetMode(GamePlayModeType::Normal);
        return SelectProfession(false);
    }
    Close();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<MainMenuWindow>();
    if (const Ref<MainStatus> status = MainStatus::GetIfCurrent()) status->PlayAudioGroup("MainMenu");
    ChangeStartType(StartType::Difficulty);
}
