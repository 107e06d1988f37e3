// The card stage's two fixed rows: cards to choose from, and the cards of the run's shop. Nothing in the game
// fills them: SelectCardWindow and ShopWindow show flat cards, CardUIItem.
#include "engine/scene/GameObject.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/cards/hand/PooledCards.h"
#include "game/model/player/Player.h"
#include "game/model/run/RoomData.h"
#include "game/run/shop/ShopWindow.h"

namespace {

constexpr float c_cardWidth_select = 5;
constexpr float c_cardWidth_shop = 4;

}  // namespace

// --- Cards to choose from

void CardContainer::InitSelectCard(SelectCardWindow* /*window*/) {
    canDrawCard = true;
}

void CardContainer::CreatSelectCard(const Ptr<GameCardInfo>& card) {
    selectCardItems.emplace_back(TakeCard(go_rootSelect))->InitSelect(card);
    ResetSelectCardPos();
}

void CardContainer::ResetSelectCardPos() {
    LayOutRow(selectCardItems, c_cardWidth_select);
}

void CardContainer::ReleaseSelectCard() {
    ReturnCards(selectCardItems);
    canDrawCard = false;
}

// --- The shop

void CardContainer::InitShopCard(const Ref<ShopWindow>& window) {
    shopWindow = window;
    canDrawCard = true;
}

void CardContainer::UpdateShopCards() {
    ReleaseShopCard();
    goodsInfos_card.clear();
    for (const Ptr<GoodsInfo>& goods : Player::GetGameData()->shopInfo->shopList) {
        if (goods->goodsType != GoodsType::Card) continue;
        goods->card->Init();
        goodsInfos_card.push_back(goods);
        CreatShopCard(goods);
    }
    ResetShopCardPos();
    canDrawCard = true;
}

void CardContainer::CreatShopCard(const Ptr<GoodsInfo>& goods) {
    const Ref<CardItem> item = shopCardItems.emplace_back(TakeCard(go_rootShop));
    item->InitShop(goods);
    item->GetGameObject()->SetActive(goods->times > 0);  // a sold card leaves a gap
}

void CardContainer::ResetShopCardPos() {
    LayOutRow(shopCardItems, c_cardWidth_shop);
}

void CardContainer::BuyCard(const Ptr<GoodsInfo>& goods) {
    shopWindow->BuyGood(goods);
}

void CardContainer::ReleaseShopCard() {
    ReturnCards(shopCardItems);
    canDrawCard = false;
}
