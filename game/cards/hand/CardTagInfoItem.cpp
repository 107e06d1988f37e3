/*
 * Adds a symbol to the text row and holds its sprite by name until it is released.
 */
#include "game/cards/hand/CardTagInfoItem.h"

#include "engine/render/SpriteRenderer.h"
#include "framework/resources/ResourceManager.h"

void CardTagInfoItem::InitItem(const std::string& info, const std::string& image, float index,
                               const Ref<GameObject>& parent) {
    CardKeyItem::InitItem(info, index, parent);
    // The name of the earlier sprite must be given back before it is overwritten below.
    Release();
    cardTag->SetSprite(ResourceManager::Load<Sprite>(image));
    spriteName = image;
}

void CardTagInfoItem::Release() {
    if (!spriteName.empty()) ResourceManager::DestoryAssetsCounter(std::exchange(spriteName, {}), 1);
    cardTag->SetSprite(nullptr);
}
