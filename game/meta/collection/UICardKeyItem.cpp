#include "game/meta/collection/UICardKeyItem.h"

#include "framework/ui/tween/AnimSystem.h"

void UICardKeyItem::InitItem(const std::string& info) {
    AddAnimData(AnimSystem::TguiAlpha(GetGameObject(), std::nullopt, 1, {.time = 0.1f}));
    // Keywords are written small inside the cards' English texts.
    std::string line = info;
    if (!line.empty() && line[0] >= 'a' && line[0] <= 'z') line[0] = char(line[0] - 'a' + 'A');
    SetText("info", line);
}
