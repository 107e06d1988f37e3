/*
 * Takes cards from the object pool, lays them out in a row and gives them back.
 */
#include "game/cards/hand/PooledCards.h"

#include <utility>

#include "framework/resources/GameObjectManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"

Ref<CardItem> TakeCard(const Ref<GameObject>& parent) {
    return GameObjectManager::CreateGameObjectByPool(CardContainer::c_cardItemName, parent)
        ->GetComponent<CardItem>();
}

void ReturnCards(CardItems& cards) {
    // The list is emptied before the first card goes back, and null entries are skipped.
    for (const Ref<CardItem>& card : std::exchange(cards, {}))
        if (card) card->ReturnToPool();
}

void LayOutRow(const CardItems& cards, float spacing) {
    // Three cards at spacing 100 land at -100, 0 and 100.
    float x = -spacing * (float(cards.size()) - 1) / 2;
    for (const Ref<CardItem>& card : cards) {
        card->GetGameObject()->SetLocalScale({1, 1, 1});
        card->GetGameObject()->SetLocalEulerAngles({0, 0, 0});
        card->GetGameObject()->SetLocalPosition({x, 0, 0});
        card->ChangeAimPos({x, 0, 0});
        x += spacing;
    }
}
