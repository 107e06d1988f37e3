/*
 * Shows one text and fades the item to full opacity within 0.1 seconds.
 */
#include "game/meta/collection/UICardKeyItem.h"

#include "framework/ui/tween/AnimSystem.h"

void UICardKeyItem::InitItem(const std::string& info) {
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 1, {.time = 0.1f}));
    SetText("info", info);
}
