/*
 * Plays the shop of a run by pointer and checks what the window shows against the hero's cards,
 * relics and money. Each test has the server give the run a sum of money, enters the shop and taps
 * offers and services. After a purchase it waits until the window hides the offer, and only then
 * reads the hero. Broken or duplicate offers come from Restock, which edits the server's list, so
 * the client has to log in again to see them.
 */
#include "game/flow/services/ADManager.h"
#include "game/run/shop/ShopRelicItem.h"
#include "game/run/shop/ShopWindow.h"
#include "tests/play/support/RoomFixture.h"

namespace {

class Shop : public RoomFixture {
protected:
    Ref<ShopWindow> EnterWith(int money) {
        StartRun([money](ServerRun& run) { run.Data().roleInfo->money = money; });
        EnterRoom(MapItemType::Shop);
        return WaitFor<ShopWindow>();
    }

    // Changes the server's shop, and has the client open it again.
    Ref<ShopWindow> Restock(const std::function<void(std::vector<Ptr<GoodsInfo>>&)>& change) {
        // Reaches through shopInfo without a check, so the run must already be at the shop when
        // this is called.
        OnServer([&](ServerRun& run) { change(run.Data().shopInfo->shopList); });
        Relogin();
        return WaitFor<ShopWindow>();
    }
};

TEST_F(Shop, SellsACardARelicAndBothServices) {
    const Ref<ShopWindow> shop = EnterWith(900);
    SavePicture("shop.png");
    // Taken before anything is bought, because the deck and relics that a run starts with aren't
    // fixed here. The later checks are relative to these counts.
    const size_t deck = Hero().cardInfos.size(), relics = Hero().relicInfos.size();

    const Ref<CardUIItem> card = ItemsOf<CardUIItem>(shop).at(1);
    Tap(card->GetGameObject("Btn_ShopBuy"));
    // The card's root disappears when the sale has gone through. Checking the deck right after the
    // tap would race with the server's answer.
    ASSERT_TRUE(RunUntil([&] { return !Shows(card, "root"); }));
    EXPECT_EQ(Hero().cardInfos.size(), deck + 1);
    // The price is read from the offer itself: a card for 50 has to leave 850.
    EXPECT_EQ(shop->GetMoney(), 900 - card->goodsInfo->money);
    EXPECT_NE(shop->GetCarItemPos(card->gameCardInfo->key), Vector3(0));

    const Ref<UIBase> first = shop->GetUIBase("Relic0"), second = shop->GetUIBase("Relic1");
    Tap(first->GetGameObject("Icon"));
    EXPECT_TRUE(Shows(first, "InfoBg"));
    Tap(second->GetGameObject("Icon"));
    // Only one relic's description is open at a time, so tapping the second icon closes the first.
    EXPECT_FALSE(Shows(first, "InfoBg"));
    Run(3);
    SavePicture("shop_relic.png");
    Tap(second->GetGameObject("Btn_price"));
    ASSERT_TRUE(RunUntil([&] { return !Shows(second, "Icon"); }));
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);

    Tap(shop->GetGameObject("Button_Remove"));
    WaitFor<SelectCardWindow>();
    SavePicture("picker_deck.png");
    // Cancelling must not use up the service. The same button therefore has to open the picker
    // again below.
    CancelPicker();
    EXPECT_TRUE(Shows(shop, "Remove_Bg1"));
    Tap(shop->GetGameObject("Button_Remove"));
    const Ptr<GameCardInfo> removed = PickFirstCard();
    ASSERT_TRUE(RunUntil([&] { return !Shows(shop, "Remove_Bg1"); }));
    EXPECT_FALSE(Hero().GetCard(*removed));
    Tap(shop->GetGameObject("Button_Up"));
    const Ptr<GameCardInfo> upgraded = PickFirstCard();
    ASSERT_TRUE(RunUntil([&] { return !Shows(shop, "Up_Bg1"); }));
    EXPECT_EQ(Hero().GetCard(*upgraded)->level, 1);
    // With the upgrade used up, the tap goes to another object, which only answers with a hint.
    Tap(shop->GetGameObject("Up_False"));
    EXPECT_TRUE(ShowsHint("UI/ShopWindow/LevelUped"));
    Run(3);
    SavePicture("shop_sold.png");

    Tap(shop->GetGameObject("Button_Exit"));
    ExpectBackOnMap();
}

TEST_F(Shop, RefusesThePoorUntilAdvertsHavePaid) {
    const Ref<ShopWindow> shop = EnterWith(0);
    Tap(shop->GetGameObject("Button_Remove"));
    EXPECT_TRUE(ShowsHint("UI/ShopWindow/NoMony"));
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());
    // The price has monyColor only when the player can pay it. The same comparison is turned round
    // after the adverts.
    EXPECT_NE(shop->GetText("RemovePrice")->GetColor(), ShopWindow::monyColor);
    // The server would answer these with its error dialog, which would cover the advert button.
    Tap(ItemsOf<CardUIItem>(shop).at(0)->GetGameObject("Btn_ShopBuy"));
    Tap(shop->GetUIBase("Relic0")->GetGameObject("Btn_price"));

    // Each advert pays 40, so the totals awaited are 40, 80 and 120. The cooling time has to pass
    // before the next one can be watched.
    for (int adverts = 1; adverts <= 3; ++adverts) {
        WatchAdvert(shop);
        ASSERT_TRUE(RunUntil([&] { return shop->GetMoney() == 40 * adverts; }));
        Run(ADManager::coolingTime + 1);
    }
    EXPECT_EQ(shop->GetText("RemovePrice")->GetColor(), ShopWindow::monyColor);
    EXPECT_TRUE(shop->GetImage("Button_AD")->GetSharedMaterial());
    Tap(shop->GetGameObject("Button_AD"));
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
    EXPECT_TRUE(IsInSync());
}

TEST_F(Shop, TellsEqualOffersApartAndSkipsBrokenOnes) {
    // Both texts are logged on purpose by the broken offers below, and would otherwise fail the
    // test.
    errors.Allow("The shop can't show");
    errors.Allow("NoSuch");
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 900; });
    WalkTo(MapItemType::Shop);
    const Ref<ShopWindow> shop = Restock([](std::vector<Ptr<GoodsInfo>>& list) {
        // These indices count from the list as the server made it, so the extra offer is inserted
        // last. Inserting it first would shift each of them by one.
        list[1]->card->key = list[0]->card->key;
        list[2]->card->key = "NoSuchCard";
        list[3]->card = nullptr;
        for (const Ptr<GoodsInfo>& goods : list)
            if (goods->relic) goods->relic->key = "NoSuchRelic";
        list.insert(list.begin(),
                    MakePtr<GoodsInfo>(GoodsInfo{99, GoodsType::RemoveCard, nullptr, nullptr, 1, 1, 0}));
    });
    const auto cards = ItemsOf<CardUIItem>(shop);
    // Asserted, not just expected, because cards[1] is used below.
    ASSERT_EQ(cards.size(), 4u);
    EXPECT_FALSE(Shows(shop->GetUIBase("Relic0"), "Icon"));

    // Two offers now share a key. Buying the second must hide that one and leave the first, which
    // a lookup by key alone would confuse.
    Tap(cards[1]->GetGameObject("Btn_ShopBuy"));
    ASSERT_TRUE(RunUntil([&] { return !Shows(cards[1], "root"); }));
    EXPECT_TRUE(Shows(cards[0], "root"));
    Tap(shop->GetGameObject("Button_Remove"));  // the first offer of it is used up
    const Ptr<GameCardInfo> removed = PickFirstCard();
    EXPECT_TRUE(RunUntil([&] { return !Hero().GetCard(*removed); }));
    Tap(shop->GetGameObject("Button_Exit"));
    ExpectBackOnMap();
}

}  // namespace
