// The first page of the run setup: the chapters' cards, the difficulty panels between them, and the unlocks.
#include "framework/ui/Window.h"
#include "game/model/rows/RunRows.h"
#include "game/run/setup/ChapterItem.h"
#include "game/run/setup/DifficultyItem.h"
#include "game/run/setup/SelectDifficultyWindow.h"

void SelectDifficultyWindow::InitAllChaper() {
    const auto chapterGenerates = DataGenerateManager<ChapterGenerate>::GetAllDataList();
    int index = 0;
    for (const Ptr<ChapterGenerate>& row : chapterGenerates) {
        chapterItems.push_back(CreateItem<ChapterItem>("ChapterItem", "Content"));
        // Cards count from 0, and the placeholder below takes the next number: with three rows the
        // cards get 0 to 2 and it gets 3.
        chapterItems.back()->InitItem(row, index++, this);
    }
    chapterItem0 = GetPart<ChapterItem>("ChapterItem0");
    chapterItem0->InitItem(nullptr, index, nullptr);
    chapterItem0->GetGameObject()->SetAsLastSibling();
    // An empty key means that no difficulty panel is open.
    chapterItemKey.clear();
    gameUnlockData.clear();
}

void SelectDifficultyWindow::ClearAllChaper() {
    for (const Ref<ChapterItem>& card : std::exchange(chapterItems, {}))
        DestroyItem(card);
}

void SelectDifficultyWindow::InitDiffculty() {
    // Two panels take turns, so that one can fold away while the other unfolds at a different
    // card.
    difficultyItem = lastDifficultyItem = nullptr;
    difficultyItem1 = GetPart<DifficultyItem>("DifficultyItem");
    difficultyItem2 = GetPart<DifficultyItem>("DifficultyItem2");
    isDifficultyItem1 = false;
    for (const Ref<DifficultyItem>& panel : {difficultyItem1, difficultyItem2}) {
        panel->InitItem(this);
        // InitAllChaper has just emptied gameUnlockData, so every button that has a row starts out
        // locked.
        panel->UpdateUnlockDelay(0);
        panel->SetSizeDelta(0, 0);
    }
}

// Opens the panel of a chapter, moves on from another chapter, or closes the panel if its own
// chapter is tapped again. Both tweens are finished first because their callbacks look up
// difficultyItem and lastDifficultyItem when they run, and would otherwise resize the wrong panel.
void SelectDifficultyWindow::ChangeChapter(int childIndex, const std::string& chapterKey,
                                           const PendingUnlocks::List& unlocks) {
    // The panels are about to swap their roles.
    for (const Ptr<AnimData>& tween : {unfolding, folding})
        if (AnimSystem::IsRunning(tween)) AnimSystem::FinishAnim(tween);

    // This has to be set before the panel is updated below, since UpdateUnlock reads it.
    gameUnlockData = unlocks;
    // The placeholder card gives the unfolded size. If it measures 400 by 900, the panel runs
    // between 0 by 900 and 400 by 900.
    const Vector2 difficultyItemChangeTo = chapterItem0->GetRectTransform()->GetSize();
    const Vector2 difficultyItemChangeFrom(0, difficultyItemChangeTo.y);
    lastDifficultyItem = difficultyItem;
    if (lastDifficultyItem) lastDifficultyItem->Selected(false, 0);
    // After a close difficultyItem still points to the old panel, so the key and not the pointer
    // tells whether there is something to fold.
    if (!chapterItemKey.empty())
        folding = AddAnimData(AnimSystem::CustomMethodToVector2(
            {this, &SelectDifficultyWindow::DifficultyItemBack}, difficultyItemChangeTo,
            difficultyItemChangeFrom, {.time = 0.7f, .interp = InterpType::OutExpo}));
    // The fold is already under way here, and the empty key makes IsOpenPanel refuse taps on the
    // panel meanwhile.
    if (chapterKey == chapterItemKey) return chapterItemKey.clear();

    chapterItemKey = chapterKey;
    difficultyItem = GetNextPanel();
    isDifficultyItem1 = !isDifficultyItem1;
    difficultyItem->GetGameObject()->SetSiblingIndex(childIndex);
    difficultyItem->Selected(false, 0);
    difficultyItem->UpdateUnlockDelay(0);
    difficultyItem->UpdateDiffBtn();
    unfolding = AddAnimData(AnimSystem::CustomMethodToVector2(
        {this, &SelectDifficultyWindow::DifficultyItemChange}, difficultyItemChangeFrom,
        difficultyItemChangeTo, {.time = 0.3f, .interp = InterpType::InCubic}));
    ChangeStartType(StartType::Chapter);
}

// Takes the same path as a tap, so it has an effect only while the panel is open on the chapter
// page.
void SelectDifficultyWindow::ChooseIntro() {
    difficultyItem->SelectDifficulty(DifficultyItem::c_introButton);
}

bool SelectDifficultyWindow::IsOpenPanel(const DifficultyItem& panel) const {
    return IsOnChapterPage() && !chapterItemKey.empty() && difficultyItem.Get() == &panel;
}

void SelectDifficultyWindow::DifficultyItemChange(const Vector2& size) {
    if (difficultyItem) difficultyItem->SetSizeDelta(size.x, size.y);
}

void SelectDifficultyWindow::DifficultyItemBack(const Vector2& size) {
    if (lastDifficultyItem) lastDifficultyItem->SetSizeDelta(size.x, size.y);
}

// Tells whether an unlock of the given kind is waiting for its animation. Only the endless case
// removes its entry here; the others leave it in the record, where DifficultyItem::PlayUnlockAnim
// finds it and removes it.
bool SelectDifficultyWindow::PlayUnlockAnim(UnlockAnimType type, const std::string& chapterKey,
                                            GameDifficulty diff) {
    for (const Ptr<GameUnlockData>& unlock : PendingUnlocks::Of(chapterKey)) {
        const bool isEndless = unlock->playModeType == GamePlayModeType::Endless;
        if (type == UnlockAnimType::Endless && isEndless && unlock->levelDifficuly == diff) {
            Logger::Warning("The endless mode is newly unlocked in chapter " + chapterKey);
            ClearUnlockData(unlock);
            return true;
        }
        // A chapter counts as new when its Normal difficulty is waiting in a mode other than
        // endless.
        if (type == UnlockAnimType::Chapter && !isEndless &&
            unlock->levelDifficuly == GameDifficulty::Normal) {
            Logger::Warning("Chapter " + chapterKey + " is newly unlocked");
            return true;
        }
        if (type == UnlockAnimType::Difficuly && !isEndless) return true;
    }
    return false;
}

void SelectDifficultyWindow::ClearUnlockData(const Ptr<GameUnlockData>& entry) {
    if (entry) PendingUnlocks::Remove(*entry);
}
