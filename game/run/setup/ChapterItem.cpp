/*
 * Shows one chapter with its lock state and passes a tap on to the difficulty window. InitItem
 * ties the item to a table row, and InitLock works out the lock from the player's unlock data. If
 * the window wants to play an unlock animation, the chapter appears locked for a moment before
 * InitShow restores its real state.
 */
#include "game/run/setup/ChapterItem.h"

#include "framework/ui/Window.h"
#include "game/model/player/Player.h"
#include "game/model/rows/RunRows.h"
#include "game/run/setup/DifficultyItem.h"
#include "game/run/setup/SelectDifficultyWindow.h"

void ChapterItem::InitItem(const Ptr<ChapterGenerate>& row, int index,
                           const Ref<SelectDifficultyWindow>& window) {
    chapterGenerate = row;
    selectDifficultyWindow = window;
    GetGameObject()->SetLocalPosition(Vector3(0));
    // An item without a row gets no texts and no tap listener.
    if (!row) return;
    // The intro comes first and has no number.
    SetText("Number", index > 0 ? Localize("UI/SelectDifficultyWindow/Chapter", {index}) : "");
    InitShow();
    // This has to follow InitShow, which would overwrite the locked look at once.
    PlayUnluckAnim();
    AddOnClickListener("BG", {this, &ChapterItem::SelectChapter});
}

void ChapterItem::InitShow() {
    if (!chapterGenerate) return;
    InitLock(*chapterGenerate);
    SetImageSprite("Icon", chapterGenerate->m_BgTexture);
    ShowLock();
}

void ChapterItem::InitLock(const ChapterGenerate& row) {
    gameUnlockData = PendingUnlocks::Filter(Player::GetUserData()->unlockDatas, row.m_key);
    // A single matching unlock entry is enough to open the chapter.
    isUnlock = !gameUnlockData.empty();
}

void ChapterItem::ShowLock() {
    SetTextByLanguagePath("Name", isUnlock ? chapterGenerate->m_Name : "UI/SelectDifficultyWindow/Lock");
    SetActive("Lock", !isUnlock);
}

void ChapterItem::PlayUnluckAnim() {
    if (!selectDifficultyWindow ||
        !selectDifficultyWindow->PlayUnlockAnim(UnlockAnimType::Chapter, chapterGenerate->m_key))
        return;
    // The locked state is only for show. After 0.01 InitShow reads the unlock data again and sets
    // the flag back.
    isUnlock = false;
    ShowLock();
    Timer::DelayCallBack(this, 0.01f, {this, &ChapterItem::InitShow});
}

void ChapterItem::SelectChapter() {
    if (!selectDifficultyWindow->IsOnChapterPage()) return;  // a tap while the page slides away
    if (!isUnlock) return MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/ChepterIsLock");
    selectDifficultyWindow->ChangeChapter(GetChildIndex(), chapterGenerate->m_key, gameUnlockData);
    selectDifficultyWindow->SetStartBtn(false);
    selectDifficultyWindow->SetEndlessStartBtn(false);
    if (selectDifficultyWindow->IsIntroOpen()) selectDifficultyWindow->ChooseIntro();
}

int ChapterItem::GetChildIndex() const {
    return SelectDifficultyWindow::GetIndexBehind(*GetGameObject(),
                                                  *selectDifficultyWindow->GetNextPanel()->GetGameObject());
}
