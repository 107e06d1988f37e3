/*
 * Fills one row of a keyword list. A tap hands the row's own copy of the keyword to the list,
 * which opens the pop-up and then closes itself.
 */
#include "game/run/event/Button_ShowDetailItem.h"

#include "framework/ui/Window.h"
#include "game/run/event/ShowDetailButtonControl.h"

void Button_ShowDetailItem::Init(const Ref<ShowDetailButtonControl>& list, const KeywordInfo& keyword,
                                 bool isEndOne) {
    control = list;
    info = keyword;
    const Ref<Button> Button_Item = GetGameObject()->GetComponent<Button>();
    AddOnClickListenerByCreate(Button_Item, Concat(GetUIName(), GetUIID()),
                               [this] { control->ClickButtonItem(info); });
    SetText("Text_Name", info.GetShowKeyword());
    SetActive("Image_Line", !isEndOne);
}
