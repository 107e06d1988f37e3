/*
 * Dresses a badge with a background and an icon, and remembers both sprite names until the badge
 * is recycled or destroyed.
 */
#include "game/cards/hand/CardTagItem.h"

#include "engine/render/MeshRenderer.h"
#include "engine/scene/GameObject.h"
#include "framework/resources/ResourceManager.h"
#include "game/model/rows/CardRows.h"

void CardTagItem::InitItem(const CardDataGenerate& data, int index, int allNum) {
    ShowSprite(go_Bg, "CLT_border_TagBg_" + data.m_Profession);
    ShowSprite(go_Icon, "CLT_border_Tag_" + data.m_Tag.at(size_t(index)));
    // Three badges stand at -1, 0 and 1 widths, two at -0.5 and 0.5.
    const float fromCenter = float(index) - float(allNum - 1) / 2;
    GetGameObject()->SetLocalPosition({fromCenter * width, 0.73f, 0});
    GetGameObject()->SetLocalScale({4, 4, 4});
    GetGameObject()->SetLocalEulerAngles({0, 0, 0});
}

void CardTagItem::ShowSprite(const Ref<GameObject>& part, const std::string& name) {
    part->GetComponent<MeshRenderer>()->SetSprite(ResourceManager::Load<Sprite>(name));
    loadSpriteNames.push_back(name);
}

void CardTagItem::ReleaseSprites() {
    // Emptying the list first keeps a recycle followed by a destroy from giving a sprite back
    // twice.
    for (const std::string& name : std::exchange(loadSpriteNames, {}))
        ResourceManager::DestoryAssetsCounter(name, 1);
}
