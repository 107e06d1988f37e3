/*
 * Draws one tag badge from the card's table row and places it in a centred row with its siblings.
 */
#include "game/cards/lists/CardTypeUIItem.h"

#include "framework/ui/Window.h"
#include "game/model/rows/CardRows.h"

void CardTypeUIItem::InitItem(const CardDataGenerate& data, int index, int allNum) {
    SetImageSprite("Bg", "CLT_border_TagBg_" + data.m_Profession);
    SetImageSprite("Icon", "CLT_border_Tag_" + data.m_Tag.at(size_t(index)));
    SetImageAlpha("Bg", 1);
    SetImageAlpha("Icon", 1);
    // With three badges and a width of 70, the places -1, 0 and 1 give x = -70, 0 and 70.
    const float place = float(index) - float(allNum - 1) / 2;
    GetGameObject()->SetLocalPosition({place * width, 0, 0});
    GetGameObject()->SetLocalEulerAngles(Vector3(0));
}

void CardTypeUIItem::SetMaterial(const Ptr<Material>& material) {
    GetImage("Bg")->SetMaterial(material);
    GetImage("Icon")->SetMaterial(material);
}
