/*
 * Picks the sprite name of an achievement and looks after a card widget that the caller holds by
 * reference. ShowCard creates the widget while that reference is null and otherwise just fills it
 * again; DestroyCard ends it and sets the reference to null, so a later ShowCard starts afresh.
 */
#include "game/meta/progress/AchievementPictures.h"

#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourcesConfigManager.h"
#include "framework/ui/Window.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/rows/ProgressRows.h"

static constexpr float c_cardHeight = 1000;

std::string AchievementPictures::GetIcon(const std::string& achievementKey) {
    // The key "Kill_10" gives "CLT_Kill_10", which is used if the resource configuration knows it.
    const std::string name = "CLT_" + achievementKey;
    return ResourcesConfigManager::GetIsExitRes(name) ? name : "CLT_Achievement_Test";
}

void AchievementPictures::ShowCard(Ref<CardUIItem>& card, UIBase& owner, const std::string& holder,
                                   const std::string& keyPrefix, const AchievementRewardDataGenerate& reward,
                                   float scale) {
    if (!card) {
        const Ref<GameObject> object =
            GameObjectManager::CreateGameObject("CardUIItem", owner.GetGameObject(holder));
        card = object->GetComponent<CardUIItem>();
        card->Init(owner.GetUIEventKey() + keyPrefix + reward.m_key, reward.m_Level);
        // Place, scale and size are set at creation; later calls change the card that is shown and
        // ignore a different scale.
        object->SetLocalPosition(Vector3(0));
        object->SetLocalScale(Vector3(scale));
        card->GetRectTransform()->SetSize(1, c_cardHeight);
    }
    card->InitCard(MakePtr<GameCardInfo>(reward.m_AwardKey, 0, nullptr), nullptr, nullptr);
}

void AchievementPictures::DestroyCard(Ref<CardUIItem>& card) {
    if (!card) return;
    card->Dispose();
    card->GetGameObject()->Destroy();
    card = nullptr;
}
