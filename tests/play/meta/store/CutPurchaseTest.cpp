#include "game/run/bar/GamePlayerStateWindow.h"
#include "tests/play/meta/store/StoreFixture.h"

// The connection breaks in the middle of a purchase. After the relogin the screen shows what has become of
// it.
class CutPurchase : public StoreFixture {
protected:
    // The server carries the purchase out, but its answer is lost.
    void LoseAnswer(const std::function<void()>& buy) {
        const auto describeAccount = [&] {
            return server->With([](World& world) { return Describe(*GetAccount(world).data); });
        };
        const std::string before = describeAccount();
        server->Script([](ServerScript& script) { script.delay = 600'000; });
        buy();
        ASSERT_TRUE(RunUntil([&] { return describeAccount() != before; }));
        server->Script([](ServerScript& script) { script.delay = 0; });
        Relogin();
        EXPECT_EQ(Describe(Mine()), describeAccount());
        ExpectNoWaiting();
    }

    static void ExpectNoWaiting() {
        Run(1);
        EXPECT_FALSE(UIManager::GetUI<PayWaitingWindow>());
        EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>()) << "no failure is claimed";
        EXPECT_EQ(GamePlayerStateWindow::Instance->GetText("Text_Coin")->GetText(), Concat(Mine().coin));
    }
};

TEST_F(CutPurchase, OfALimitedGift) {
    const auto store = OpenFromMenu<StoreWindow>("Button_Store");
    const Ref<UIBase> gift = Choose(store, "Gift", 1);
    const auto buy = [&] {
        Tap(store->GetGameObject("Btn_Buy"));
        Confirm();
    };
    server->Script([](ServerScript& script) { script.ignore = "GeneralShopBuyGoods2Server"; });
    buy();
    ASSERT_TRUE(
        RunUntil([&] { return server->With([](World& world) { return world.script.ignore.empty(); }); }));
    Relogin();
    EXPECT_TRUE(ShowsHint(Localize("UI/ShopWindow/Interrupted")));
    SavePicture("purchase_cut.png");
    ExpectNoWaiting();
    EXPECT_EQ(Mine().coin, 5000);

    LoseAnswer(buy);
    EXPECT_TRUE(gift->GetGameObject("Buyed")->IsActive());
    Leave(store, "Btn_Close");
}

TEST_F(CutPurchase, OfAPetAndItsLevel) {
    const auto pets = OpenFromMenu<PetsStoreWindow>("Button_Pet");
    LoseAnswer([&] {
        Tap(pets->GetGameObject("Button_Unlock"));
        Confirm();
    });
    EXPECT_FALSE(pets->GetGameObject("Button_Unlock")->IsActive());
    LoseAnswer([&] { Tap(pets->GetGameObject("Button_Upgrade")); });
    EXPECT_EQ(pets->GetText("Text_NeedMoney")->GetText(), "400");
    Tap(pets->GetGameObject("Button_Upgrade"));
    EXPECT_TRUE(RunUntil([] { return Mine().GetGamePetInfo("Pet_01")->level == 2; }));
}

TEST_F(CutPurchase, OfAMystery) {
    const auto shop = OpenFromMenu<ExpandStoreWindow>("Button_ExpandStore");
    ASSERT_TRUE(RunUntil([&] { return shop->GetItemIsExist("ExpandStoreItem"); }));
    Run(0.1f);
    LoseAnswer([&] {
        Tap(shop->GetItemByIndex("ExpandStoreItem", 1)->GetGameObject("Btn_Buy"));
        AnswerDialog();
    });
    EXPECT_TRUE(RunUntil(
        [&] { return shop->GetItemByIndex("ExpandStoreItem", 1)->GetGameObject("img_buyed")->IsActive(); }));
    Leave(shop, "Btn_Return");
}
