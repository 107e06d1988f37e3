/*
 * Shows what the run's shop sells and asks the server for each purchase. A tap is checked against
 * the money shown here, then a request is sent; nothing counts as sold until OnBuyResult brings
 * the answer. Goods are read from the run's GameShopInfo on every refresh, so cards, relics and
 * services follow its state, while a money change recolours all prices. The window also tells
 * where on the counter a bought card or relic starts its flight.
 */
#include "game/run/shop/ShopWindow.h"

#include <cmath>

#include "engine/ui/layout/Layout.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/player/Player.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/ResultCodes.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/FightRows.h"
#include "game/run/picker/DeckChoice.h"
#include "game/run/shop/ShopRelicItem.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr int c_relicPlaces = 3;
constexpr Vector2 c_cardSize{296, 434};
// In the normalized scroll position, where the whole range is 1.
constexpr float c_scrollThatClosesInfo = 0.1f;

constexpr Vector3 c_offScreen{-1920, 0, 0};
constexpr Vector3 c_goblinFrom{-600, -132, 0};
constexpr Vector3 c_goblinTo{-165.8f, -224, 0};
constexpr Vector3 c_goblinFromRo{0, 0, 17};
constexpr Vector3 c_goblinToRo{0, 0, 12.9f};

// Null when the run is over.
Ptr<GameShopInfo> FindShop() {
    return Player::GetGameData() ? Player::GetGameData()->shopInfo : nullptr;
}

std::vector<Ptr<GoodsInfo>> GetGoods(GoodsType type) {
    // The list is a copy, so filtering leaves the shop's own list alone, but the entries are still
    // the shop's objects. Sold goods stay in it, and without a shop it is empty.
    std::vector<Ptr<GoodsInfo>> list;
    if (const Ptr<GameShopInfo> shop = FindShop()) list = shop->shopList;
    std::erase_if(list, [type](const Ptr<GoodsInfo>& goods) { return !goods || goods->goodsType != type; });
    return list;
}

// The first offer of the service that isn't used up, or null.
Ptr<GoodsInfo> FindService(GoodsType type) {
    for (const Ptr<GoodsInfo>& goods : GetGoods(type))
        if (goods->times > 0) return goods;
    return nullptr;
}

}  // namespace

void ShopWindow::OnOpen() {
    AddButtonListeners();
    AddEventListener<BuyGoodsResult2Client>({this, &ShopWindow::OnBuyResult});
    AddEventListener<GeneralReceiveMessage2Client>({this, &ShopWindow::OnAcknowledged});
    AddEventListener<GeneralMoneyChange2Client>({this, &ShopWindow::OnMoneyChange});
    // Has to come before the goods are shown, because their price colours depend on money. It also
    // needs a run to exist.
    SetMoney(Player::GetGameData()->roleInfo->money);
    advert.Attach(*this, FindShop() ? FindShop()->adPlayData : nullptr);

    for (const Ptr<GoodsInfo>& goods : GetGoods(GoodsType::Card))
        Guard("The shop can't show a card: ", [&] { CreateCard(goods); });
    // The content must have its final width before the list can be scrolled to its left end.
    Layout::RebuildNow(*GetGameObject("Content"));
    GetScrollRect("Scroll View")->SetHorizontalNormalizedPosition(0);
    ShowServices();
    ShowRelics();
}

void ShopWindow::OnClose() {
    CleanUp();
    // OnOpen appends new cards, so the old ones have to go. The relic places belong to the window
    // itself and are kept.
    cardUIItems.clear();
}

void ShopWindow::AddButtonListeners() {
    AddOnClickListener("Button_Exit", [] { SendRecord(LeaveShop2Server()); });
    AddOnClickListener("Button_Up", {this, &ShopWindow::OnButton_Up});
    AddOnClickListener("Button_Remove", {this, &ShopWindow::OnButton_Remove});
    AddOnClickListener("Up_False", [] { MiniHintWindow::ShowHint("UI/ShopWindow/LevelUped"); });
    AddOnClickListener("Remove_false", [] { MiniHintWindow::ShowHint("UI/ShopWindow/Removed"); });
}

// --- What is on offer

void ShopWindow::SetMoney(int value) {
    money = value;
    SetText("Money", ShowManager::GetPriceInfo(value, PriceType::Money));
}

Color ShopWindow::GetPriceColor(int price) const {
    // A price equal to the money can be paid: with 50, a price of 50 has the usual colour and 51
    // the other.
    return money < price ? CardUIItem::c_tooDearColor : monyColor;
}

void ShopWindow::CreateCard(const Ptr<GoodsInfo>& goods) {
    goods->card->Init();
    const Ref<CardUIItem> item = cardUIItems.emplace_back(CreateItem<CardUIItem>("CardUIItem", "Content"));
    item->SetSizeDelta(c_cardSize.x, c_cardSize.y);
    item->goodsInfo = goods;
    item->InitCard(goods->card, goods->money, goods->initialPrice, this,
                   {this, &ShopWindow::OnButton_BuyCard});
    // A sold card gets its item too, only hidden, so cardUIItems has an entry for it that the
    // purchase and flight lookups can find.
    item->ChangeRootActive(goods->times > 0);
}

void ShopWindow::ShowRelics() {
    // The places are looked up once, as Relic0 to Relic2, and filled again on later calls.
    if (shopRelicItems.empty())
        for (int i = 0; i < c_relicPlaces; ++i)
            shopRelicItems.push_back(GetPart<ShopRelicItem>(Concat("Relic", i)));
    std::vector<Ptr<GoodsInfo>> relics;
    for (const Ptr<GoodsInfo>& goods : GetGoods(GoodsType::Relic))
        Guard("The shop can't show a relic: ", [&] {
            goods->relic->Init();
            // Reached only if Init succeeds, so a relic that fails takes no place and the next one
            // moves up.
            relics.push_back(goods);
        });
    // Makes the list as long as the counter: two relics are followed by a null, which InitItem
    // shows as an empty place, and a fourth relic is cut off.
    relics.resize(shopRelicItems.size());
    for (size_t i = 0; i < relics.size(); ++i)
        shopRelicItems[i]->InitItem(this, relics[i]);
}

void ShopWindow::ShowServices() {
    // The offer is looked up each time. If one for 75 is used up and one for 100 is left, the
    // price changes to 100. With none left, the price is 0.
    const Ptr<GoodsInfo> upgrade = FindService(GoodsType::UpgradeCard);
    SetActive("Up_Bg1", upgrade != nullptr);
    levelUpPrice = upgrade ? upgrade->money : 0;
    SetText("UpPrice", ShowManager::GetPriceInfo(levelUpPrice, PriceType::Money));
    SetTextColor("UpPrice", GetPriceColor(levelUpPrice));

    const Ptr<GoodsInfo> removal = FindService(GoodsType::RemoveCard);
    SetActive("Remove_Bg1", removal != nullptr);
    removePrice = removal ? removal->money : 0;
    SetText("RemovePrice", std::to_string(removePrice));
    for (const char* text : {"RemovePrice", "RemoveCurrency"})
        SetTextColor(text, GetPriceColor(removePrice));
}

void ShopWindow::ShowPrices() {
    for (const Ref<CardUIItem>& item : cardUIItems)
        item->ChangeShopPrice();
    for (const Ref<ShopRelicItem>& item : shopRelicItems)
        item->ShowPrice();
    ShowServices();
}

void ShopWindow::HideOtherRelicInfo(const std::string& key) {
    // Places without goods are closed as well. ShowInfo(false) doesn't call back here, so the two
    // methods can't go round in circles.
    for (const Ref<ShopRelicItem>& item : shopRelicItems)
        if (!item->goodsInfo || item->goodsInfo->relic->key != key) item->ShowInfo(false);
}

void ShopWindow::OnScrollViewChange(Vector2 position) {
    // Measured from the previous call: a step from 0.2 to 0.35 closes the descriptions, one from
    // 0.2 to 0.25 doesn't.
    if (std::abs(position.x - lastScrollViewPos) > c_scrollThatClosesInfo) HideOtherRelicInfo();
    lastScrollViewPos = position.x;
}

// --- Buying

bool ShopWindow::CanPay(int price) const {
    // Shows a hint besides answering, so ask only in response to a tap, not while drawing prices.
    if (money < price) MiniHintWindow::ShowHint("UI/ShopWindow/NoMony");
    return money >= price;
}

void ShopWindow::BuyGood(const Ptr<GoodsInfo>& goods) {
    SendRecord(BuyGoodsData2Server{goods});
}

void ShopWindow::BuyRelic(const Ptr<GoodsInfo>& goods) {
    if (CanPay(goods->money)) BuyGood(goods);
}

void ShopWindow::OnButton_BuyCard(const Ptr<GameCardInfo>&, const Ref<CardUIItem>& item) {
    if (CanPay(item->goodsInfo->money)) BuyGood(item->goodsInfo);
}

bool ShopWindow::CanUseService(GoodsType type) const {
    const Ptr<GoodsInfo> service = FindService(type);
    // The order matters: a missing offer must be ruled out before it is used, and CanPay comes
    // last, so its hint doesn't appear for a request that is held back anyway.
    return service && !RunRequests::HoldsBack(BuyGoodsData2Server{service}) && CanPay(service->money);
}

void ShopWindow::OnButton_Up() {
    if (!CanUseService(GoodsType::UpgradeCard)) return;
    // The choice ends later, so the callback takes only the card, and BuyService looks for the
    // offer again.
    DeckChoice::AskToUpgrade(
        [this](const Ptr<GameCardInfo>& card) { BuyService(GoodsType::UpgradeCard, card); });
}

void ShopWindow::OnButton_Remove() {
    if (!CanUseService(GoodsType::RemoveCard)) return;
    DeckChoice::AskToRemove(CardContainer::ManyCardType::Shop, [this](const Ptr<GameCardInfo>& card) {
        BuyService(GoodsType::RemoveCard, card);
    });
}

void ShopWindow::BuyService(GoodsType type, const Ptr<GameCardInfo>& card) {
    // The offer may have been used up while the player was choosing. Without an offer or a card
    // nothing is sent, but the choice is still finished below.
    if (const Ptr<GoodsInfo> service = FindService(type); service && card) {
        // Written into the shop's own entry, which the request then carries with the chosen card.
        service->card = card;
        BuyGood(service);
    }
    CardContainer::GetInstance()->ReceiveManyItems();
}

// --- The server's answers. The run already knows them.

void ShopWindow::OnBuyResult(const Ptr<BuyGoodsResult2Client>& e) {
    if (!e->buyGoods || !FindShop()) return;
    const GoodsInfo& goods = *e->buyGoods;
    TextMap report{{"GoodsType", std::to_string(goods.id)}};
    // Only code 0 changes the counter; after any other answer the goods stay as they were.
    if (e->code == 0) {
        for (const Ref<CardUIItem>& item : cardUIItems) {
            // Matched by id, since two offers can hold the same card.
            if (item->goodsInfo->id != goods.id) continue;
            item->ChangeRootActive(goods.times > 0);
            report["Card"] = item->goodsInfo->card->key;
        }
        // Sets up all relic places again, which also closes an open description. ShowPrices then
        // refreshes the services, whose offer may be the one just used.
        ShowRelics();
        ShowPrices();
    }
    // Failed purchases are logged too, but without a card.
    SDKManager::Log("GameShopBuyGoods", report);
}

void ShopWindow::OnMoneyChange() {
    // The message can arrive when the run is already gone.
    if (!Player::GetGameData()) return;
    SetMoney(Player::GetGameData()->roleInfo->money);
    ShowPrices();
}

void ShopWindow::OnAcknowledged(const Ptr<GeneralReceiveMessage2Client>& e) {
    if (e->returnMsgType == GeneralReceiveMsgConstant::LeaveShop2Server)
        CardContainer::GetInstance()->ReleaseShopCard();
}

// --- Where bought goods start their flight

Vector3 ShopWindow::GetRelicItemPos(const std::string& icon) {
    // A bought relic is still found, because its place keeps the goods. If two relics share an
    // icon, the first place is taken.
    for (const Ref<ShopRelicItem>& item : shopRelicItems)
        if (item->goodsInfo && item->goodsInfo->relic->GetData()->m_Icon == icon)
            return WorldPosToUIPos(item->GetPosition("Icon", false) - m_uiRoot->GetPosition(), cameraKey);
    return Vector3(0);
}

Vector3 ShopWindow::GetCarItemPos(const std::string& cardKey) {
    // Hidden cards are searched as well, so the card that was just bought still has a position.
    // The first one with the key counts.
    for (const Ref<CardUIItem>& item : cardUIItems)
        if (item->goodsInfo->card->key == cardKey)
            return WorldPosToUIPos(item->GetGameObject()->GetPosition() - m_uiRoot->GetPosition(), cameraKey);
    return Vector3(0);
}

std::optional<FlightSource::FlightStart> ShopWindow::GetCardFlightStart(const std::string& cardKey) {
    // This is never nullopt: a card that isn't in the shop starts from the zero position.
    return FlightStart{GetCarItemPos(cardKey)};
}

std::optional<FlightSource::FlightStart> ShopWindow::GetRelicFlightStart(const std::string& icon) {
    return FlightStart{GetRelicItemPos(icon)};
}

// --- Animations

Routine ShopWindow::EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    AudioGroupSystem::Play("Map_Shop", 0.6f);
    // The goblin moves only after the window has slid in. Placed here, it is already at its
    // starting point during the slide and doesn't jump there afterwards.
    SetAnchoredPosition("Goblin", c_goblinFrom.x, c_goblinFrom.y);
    AddAnimData(AnimSystem::TguiMove(m_uiRoot, c_offScreen, Vector3(0), {.callBack = [=, this] {
                                         animComplete(this, callBack, objs);
                                         PlayGoblinAnim();
                                     }}));
    co_return;
}

void ShopWindow::PlayGoblinAnim() {
    const Ref<GameObject> goblin = GetGameObject("Goblin");
    AddAnimData(AnimSystem::TguiMove(goblin, c_goblinFrom, c_goblinTo, {.interp = InterpType::OutBack}));
    AddAnimData(AnimSystem::Rotate(goblin, c_goblinFromRo, c_goblinToRo, {.interp = InterpType::OutBack}));
}

Routine ShopWindow::ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) {
    CardContainer::GetInstance()->ReleaseShopCard();
    // Ends a slide or goblin movement that is still running before the window leaves to the left,
    // the side it came from.
    CleanAnim();
    AnimSystem::TguiMove(m_uiRoot, std::nullopt, c_offScreen,
                         {.callBack = [=, this] { animComplete(this, callBack, objs); }});
    co_return;
}
