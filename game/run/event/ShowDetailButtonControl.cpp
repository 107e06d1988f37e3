/*
 * Explains a single keyword at once, or opens a list of rows at the tapped button. Opening and
 * closing both clear the old rows and listeners, so one list can serve many buttons.
 */
#include "game/run/event/ShowDetailButtonControl.h"

#include "framework/ui/Window.h"
#include "game/run/event/Button_ShowDetailItem.h"

void ShowDetailButtonControl::Explain(const Ref<RectTransform>& buttonItem,
                                      const std::vector<KeywordInfo>& infoList) {
    if (infoList.size() == 1) return infoList.front().ShowKeywordInfo();
    GetGameObject()->SetActive(true);
    Init(buttonItem, infoList);
}

void ShowDetailButtonControl::Init(const Ref<RectTransform>& buttonItem,
                                   const std::vector<KeywordInfo>& infoList) {
    // Has to come before the listener is added, since it removes all listeners.
    RemoveRows();
    AddOnClickListener("Button_Elsewhere", {this, &ShowDetailButtonControl::Close});
    Details_Items = GetRectTransform("Details_Items");
    button_ShowDetailItem = GetGameObject("Button_ShowDetailItem");
    button_ShowDetailItem->SetActive(false);

    Details_Items->GetGameObject()->SetPosition(buttonItem->GetGameObject()->GetPosition());
    // Moves the list left by half its width: 150 for a width of 300.
    Details_Items->SetAnchoredPosition(Details_Items->GetAnchoredPosition() -
                                       Vector2(Details_Items->GetWidth() / 2, 0));
    for (const KeywordInfo& info : infoList) {
        items.push_back(CreateItem<Button_ShowDetailItem>(button_ShowDetailItem, "Details_Items"));
        // The first row made counts as the end one and has no line.
        items.back()->Init(this, info, items.size() == 1);
    }
}

// Takes a copy, because Close clears away the row that holds the original.
void ShowDetailButtonControl::ClickButtonItem(KeywordInfo info) {
    info.ShowKeywordInfo();
    Close();
}

void ShowDetailButtonControl::Close() {
    RemoveRows();
    GetGameObject()->SetActive(false);
}

void ShowDetailButtonControl::RemoveRows() {
    RemoveAllListener();
    CleanItem();
    items.clear();
}
