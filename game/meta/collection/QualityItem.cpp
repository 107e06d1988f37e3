/*
 * Picks the border sprite by the item's own quality, so cardQualityType must be set before
 * InitItem: White gives CLT_border_Quality_White. Taps go to the window.
 */
#include "game/meta/collection/QualityItem.h"

#include "game/meta/collection/CollectWindow.h"

void QualityItem::InitItem(const Ref<CollectWindow>& window) {
    collectWindow = window;
    SetImageSprite("Icon", "CLT_border_Quality_" + EnumName(cardQualityType));
    SelectQuality(false);
    AddOnClickListener("Icon", {this, &QualityItem::SelectItem});
}

void QualityItem::SelectQuality(bool isSelected) {
    SetActive("Light", isSelected);
}

void QualityItem::SelectItem() {
    collectWindow->SelectQuality(this);
}
