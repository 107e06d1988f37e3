#pragma once

#include "framework/ui/UIBase.h"

class ExpandStoreWindow;
struct ChapterGenerate;

// A chapter's tab in the mystery shop. Without a chapter it says "coming soon".
class StoreChapterItem : public UIBase {
public:
    void InitItem(const Ptr<ChapterGenerate>& chapter, const Ref<ExpandStoreWindow>& window);
    void SelectItem(bool isSelected) { SetActive("Select", isSelected); }

    Ptr<ChapterGenerate> chapterGenerate;

private:
    void Btn_Click();

    Ref<ExpandStoreWindow> expandStoreWindow;
    bool isUnlock = false;
};
BOOST_DESCRIBE_STRUCT(StoreChapterItem, (UIBase), ())
