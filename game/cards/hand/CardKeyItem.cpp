/*
 * Fills a row with its text and hangs it at a given depth under its panel.
 */
#include "game/cards/hand/CardKeyItem.h"

#include "engine/render/TextMesh.h"
#include "engine/scene/GameObject.h"

void CardKeyItem::InitItem(const std::string& info, float index, const Ref<GameObject>& parent) {
    txt->SetText(info);
    GetGameObject()->SetParent(parent, false);
    // A pooled row may carry another transform, so all of it is set.
    GetGameObject()->SetLocalScale({1, 1, 1});
    GetGameObject()->SetLocalEulerAngles({0, 0, 0});
    GetGameObject()->SetLocalPosition({0, -index, 0});
}
