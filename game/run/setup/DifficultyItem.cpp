/*
 * Fills a panel of three difficulty buttons and keeps their locks, texts and the player's choice
 * in step. UpdateUnlock sorts the window's gameUnlockData into two lists of open buttons, and the
 * locks, descriptions and the check on a tap follow from these. InitItem has to run first, as it
 * sets the window, the rows and the lock objects that the other methods use. A choice ends in
 * gameDifficulty, which the window puts into its request for a run. Two routines hold back the
 * open state while an unlock animation plays.
 */
#include "game/run/setup/DifficultyItem.h"

#include <algorithm>

#include "engine/anim/Animator.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/model/rows/RunRows.h"
#include "game/run/setup/SelectDifficultyWindow.h"

namespace {

// The template counts its buttons and their labels from 1.
std::string PartName(const char* kind, int diffIndex) {
    // Index 1 with "Button" gives "Button2". The EFX_diff images count from 0 and don't go through
    // here.
    return Concat(kind, diffIndex + 1);
}

bool Contains(const std::vector<int>& buttons, int diffIndex) {
    return std::ranges::count(buttons, diffIndex) > 0;
}

}  // namespace

void DifficultyItem::InitItem(const Ref<SelectDifficultyWindow>& window) {
    selectDifficultyWindow = window;
    configs = DataGenerateManager<DifficultyModeDataGenerate>::GetAllDataList();
    // With too few rows the panel still comes up: UpdateUnlock passes over a button without a row,
    // which keeps the lock from InitDifficults.
    if (std::ssize(configs) < c_buttonCount)
        Logger::Error("DifficultyModeData lacks a row for a difficulty.");
    selected = GetGameObject("Select");
    InitDifficults();
    Selected(false, 0);
}

void DifficultyItem::InitDifficults() {
    for (int i = 0; i < c_buttonCount; ++i) {
        const std::string button = PartName("Button", i);
        AddOnClickListener(
            button, [this, i] { SelectDifficulty(i); }, std::to_string(i));
        const Ref<GameObject> lock =
            GameObjectManager::CreateGameObjectByPool("LockAnimItem", GetGameObject(button));
        // A pooled object may still carry the transform of its last use, so scale and position are
        // set anew under the button.
        lock->SetLocalScale(Vector3(1));
        lock->GetRect()->SetAnchoredPosition3D(Vector3(0));
        // The lock has to be in the list before ShowLock, which looks it up by the button's index.
        lockAnimItems.push_back(lock);
        ShowLock(i, true);
    }
}

// The panel is a part of the window's template, so closing the window doesn't dispose it.
void DifficultyItem::ClearEFX() {
    RemoveAllListener();
    CleanModelShowCameraList();
    // Null makes the next call of Selected create the three effects again.
    EFX_Diff0 = EFX_Diff1 = EFX_Diff2 = nullptr;
    ClearLockAnim();
}

void DifficultyItem::ClearLockAnim() {
    // The member is emptied before the loop, so the next InitDifficults starts again at index 0
    // and the lock indices match the buttons.
    for (const Ref<GameObject>& lock : std::exchange(lockAnimItems, {}))
        GameObjectManager::DestroyGameObjectByPool(lock);
}

// --- The choice

void DifficultyItem::SelectDifficulty(int diffIndex) {
    // A panel that is folding away, or one on the page that has slid off, still exists and could
    // be tapped; its choice must not count.
    if (!selectDifficultyWindow->IsOpenPanel(*this)) return;
    // The intro offers its button whatever the player has unlocked, so the list isn't asked then.
    if (!selectDifficultyWindow->IsIntroOpen() && !Contains(unlockInfoNormal, diffIndex))
        return MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/DiffIsLock");
    gameDifficulty = configs.at(size_t(diffIndex))->m_difficultyType;
    // There is one marker for the whole panel: it becomes a child of the chosen button and moves
    // to its origin.
    selected->SetParent(GetGameObject(PartName("Button", diffIndex)), false);
    selected->SetLocalPosition(Vector3(0));
    Selected(true, diffIndex);
    // This has to follow Selected, which stops delayedEndless and would otherwise cancel the
    // routine started here.
    PlayEndLessUnlockAnim(diffIndex);
    selectDifficultyWindow->SetStartBtn(true);
    selectDifficultyWindow->ChangeStartType(StartType::Difficulty);
}

void DifficultyItem::Selected(bool select, int diffIndex) {
    delayedEndless.Stop();  // it belongs to the last choice
    // EFX_Diff0 stands for all three effects, which are created together on the first call.
    if (!EFX_Diff0) {
        const ModelShowOptions options{.orthographicSize = 1.4f};
        EFX_Diff0 = SetRawImageByModelShowCamera("EFX_diff0", "EFX_Anniu_Juxing_Putong", options);
        EFX_Diff1 = SetRawImageByModelShowCamera("EFX_diff1", "EFX_Anniu_Juxing_Zhongdeng", options);
        EFX_Diff2 = SetRawImageByModelShowCamera("EFX_diff2", "EFX_Anniu_Juxing_Gaoji", options);
    }
    selected->SetActive(select);
    // The effect follows the index and not the flag: Selected(false, 0) hides the marker but
    // leaves EFX_diff0 active.
    for (int i = 0; i < c_buttonCount; ++i)
        SetActive(Concat("EFX_diff", i), i == diffIndex);
}

// --- Locks

void DifficultyItem::ShowLock(int diffIndex, bool isLocked, const std::string& state) {
    const Ref<GameObject>& lock = lockAnimItems.at(size_t(diffIndex));
    lock->SetActive(isLocked);
    if (isLocked) lock->GetComponent<Animator>()->Play(state);
    const Ref<Button> button = GetButton(PartName("Button", diffIndex));
    button->SetInteractable(!isLocked);  // greys it
    button->SetEnabled(!isLocked);
}

// The step is taken by value, so the coroutine keeps its own copy after the caller's temporary is
// gone.
Routine DifficultyItem::After(float seconds, CallBack<> step) {
    co_await WaitSeconds(seconds);
    step();
}

// UpdateUnlock only appends, so the lists are emptied here first, and a routine still waiting is
// stopped so that it can't append a second time.
void DifficultyItem::UpdateUnlockDelay(float delay) {
    delayedUnlock.Stop();
    unlockInfoNormal.clear();
    unlockInfoEndLess.clear();
    if (delay > 0)
        delayedUnlock = StartRoutine(After(delay, {this, &DifficultyItem::UpdateUnlock}));
    else
        UpdateUnlock();
}

void DifficultyItem::UpdateUnlock() {
    for (int i = 0; i < c_buttonCount && i < std::ssize(configs); ++i) {
        const DifficultyModeDataGenerate& row = *configs[size_t(i)];
        // An unlock with the row's difficulty puts the button's index into one of the lists, by
        // its mode. A duplicate adds the index twice, which does no harm because Contains asks for
        // more than zero.
        for (const Ptr<GameUnlockData>& unlock : selectDifficultyWindow->gameUnlockData)
            if (unlock->levelDifficuly == row.m_difficultyType)
                (unlock->playModeType == GamePlayModeType::Normal ? unlockInfoNormal : unlockInfoEndLess)
                    .push_back(i);
        // The normal mode alone decides whether the button opens; an endless unlock affects just
        // the endless start button.
        ShowLock(i, !Contains(unlockInfoNormal, i));
        SetTextByLanguagePath(PartName("Name", i), row.m_title);
        SetTextByLanguagePath(PartName("Description", i), Contains(unlockInfoNormal, i)
                                                              ? row.m_description
                                                              : "UI/SelectDifficultyWindow/DiffIsLock");
    }
}

void DifficultyItem::UpdateDiffBtn() {
    const bool isIntro = selectDifficultyWindow->IsIntroOpen();
    for (int i = 0; i < c_buttonCount; ++i)
        SetActive(PartName("Button", i), !isIntro || i == c_introButton);
    if (!isIntro) return PlayUnlockAnim();
    // Lock and texts replace what UpdateUnlock has just written, which is why ChangeChapter calls
    // UpdateUnlockDelay before this method.
    ShowLock(c_introButton, false);
    SetTextByLanguagePath(PartName("Name", c_introButton), "UI/SelectDifficultyWindow/StartAnim");
    SetTextByLanguagePath(PartName("Description", c_introButton), "UI/SelectDifficultyWindow/StartAnimInfo");
}

// One unlock is shown each time the panel opens.
void DifficultyItem::PlayUnlockAnim() {
    UpdateUnlockDelay(0);
    for (const Ptr<GameUnlockData>& unlock : PendingUnlocks::Of(selectDifficultyWindow->chapterItemKey)) {
        // Endless entries stay in the record until their difficulty is chosen, when
        // PlayEndLessUnlockAnim asks for them.
        if (unlock->playModeType != GamePlayModeType::Normal) continue;
        const int diffIndex = int(unlock->levelDifficuly);
        if (diffIndex >= 0 && diffIndex < c_buttonCount) {
            ShowLock(diffIndex, true, "UnLock");
            // The lists stay empty for 1.5 seconds while the lock opens; then UpdateUnlock sets
            // the final state.
            UpdateUnlockDelay(c_playUnlockTime);
        }
        // The entry goes even if its difficulty has no button, so that it can't hold up the ones
        // behind it.
        return selectDifficultyWindow->ClearUnlockData(unlock);
    }
}

void DifficultyItem::PlayEndLessUnlockAnim(int diffIndex) {
    SelectDifficultyWindow& window = *selectDifficultyWindow;
    // The question also uses up the entry, so a second tap on the same button takes the branch
    // below and goes by unlockInfoEndLess.
    if (!window.PlayUnlockAnim(UnlockAnimType::Endless, window.chapterItemKey,
                               static_cast<GameDifficulty>(diffIndex)))
        return window.SetEndlessStartBtn(Contains(unlockInfoEndLess, diffIndex));
    window.SetEndlessStartBtn(false);
    // SetEndlessStartBtn(false) shows the lock and plays "Lock", so "UnLock" has to come after it.
    window.GetPart<Animator>("LockAnimItemEndless")->Play("UnLock");
    delayedEndless =
        StartRoutine(After(c_playUnlockTime, [this] { selectDifficultyWindow->SetEndlessStartBtn(true); }));
}
