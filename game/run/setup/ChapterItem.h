#pragma once

#include "framework/ui/UIBase.h"
#include "game/run/setup/PendingUnlocks.h"

class SelectDifficultyWindow;
struct ChapterGenerate;

// The card of one chapter in the run setup. A tap on an unlocked one unfolds the difficulties beside it.
class ChapterItem : public UIBase {
public:
    // Without a row and a window it is the placeholder at the end of the list, and keeps its template's look.
    void InitItem(const Ptr<ChapterGenerate>& row, int index, const Ref<SelectDifficultyWindow>& window);
    void InitShow();
    void InitLock(const ChapterGenerate& row);
    // A newly unlocked chapter still looks locked for a moment.
    void PlayUnluckAnim();

    void SelectChapter();
    // The sibling index that puts the next difficulty panel right behind this card.
    int GetChildIndex() const;

private:
    void ShowLock();

    Ptr<ChapterGenerate> chapterGenerate;
    Ref<SelectDifficultyWindow> selectDifficultyWindow;
    bool isUnlock = false;
    PendingUnlocks::List gameUnlockData;  // what the player has unlocked of this chapter
};
BOOST_DESCRIBE_STRUCT(ChapterItem, (UIBase), ())
