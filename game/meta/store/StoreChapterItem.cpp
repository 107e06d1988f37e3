/*
 * Shows one chapter tab and passes a tap on to the shop window, or answers with a hint when the
 * tab can't be entered.
 */
#include "game/meta/store/StoreChapterItem.h"

#include "framework/ui/Window.h"
#include "game/meta/store/ExpandStoreWindow.h"
#include "game/model/rows/RunRows.h"

void StoreChapterItem::InitItem(const Ptr<ChapterGenerate>& chapter, const Ref<ExpandStoreWindow>& window) {
    chapterGenerate = chapter;
    expandStoreWindow = window;
    // A missing chapter counts as unlocked, so "coming soon" shows no padlock. The key must start
    // with a number, or std::stoi throws.
    isUnlock =
        !chapter || ExpandStoreWindow::GoodIsUnlocked(std::stoi(chapter->m_key), GameDifficulty::Normal);
    SetText("Name", Localize(chapter ? chapter->m_Name : "UI/ExpandStore/ComingSoon"));
    SetImageSprite("Img", "CLT_ExpandWindow_" + (chapter ? chapter->m_key : "Soon"));
    SetActive("Lock", !isUnlock);
    SelectItem(false);
    AddOnClickListener("Btn_Click", {this, &StoreChapterItem::Btn_Click});
}

void StoreChapterItem::Btn_Click() {
    // This check comes first because isUnlock is true without a chapter.
    if (!chapterGenerate) return MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/ComingSoon");
    if (!isUnlock) return MiniHintWindow::ShowHint("UI/SelectDifficultyWindow/ChepterIsLock");
    expandStoreWindow->ChangeChapter(this);
}
