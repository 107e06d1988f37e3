/*
 * Fills one profession tab from its table row and passes taps on to the window. A tap changes no
 * light here: it hands the tab to the window, and SelectItem sets the light when called.
 */
#include "game/meta/collection/ProfessionItem.h"

#include "framework/data/language/LanguageManager.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/model/rows/FightRows.h"

void ProfessionItem::InitItem(const Ptr<ProfessionDataGenerate>& row, const Ref<CollectWindow>& window) {
    professionDataGenerate = row;
    collectWindow = window;
    SetImageSprite("Icon", row->m_Icon);
    SetText("Name", Localize(row->m_Name));
    SelectItem(false);
    AddOnClickListener("Icon", {this, &ProfessionItem::Btn_Select});
}

void ProfessionItem::SelectItem(bool isSelected) {
    SetActive("Light", isSelected);
}

void ProfessionItem::ShowNewCardNum(int count) {
    // A count of 0 hides the badge, though its text is still set.
    SetActive("Num", count > 0);
    SetText("NumText", std::to_string(count));
}

void ProfessionItem::Btn_Select() {
    collectWindow->SelectProfession(this);
}
