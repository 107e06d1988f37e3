#include "base/PlainText.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/meta/store/OpenPackageItem.h"
#include "game/meta/store/OpenPackageWindow.h"
#include "game/meta/store/Purse.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/ShopRecords.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/setup/SelectDifficultyWindow.h"
#include "tests/play/meta/store/StoreFixture.h"

using Store = StoreFixture;

TEST_F(Store, DoesNotBringBackAMenuThatHasClosed) {
    const auto menu = WaitFor<MainMenuWindow>();
    const auto store = OpenFromMenu<StoreWindow>("Button_Store");
    ApplicationStatusManager::GetCurrentAppStatus()->CloseAllUI(false);
    Run(1);
    EXPECT_FALSE(UIManager::GetIsExits(store));
    EXPECT_FALSE(menu->GetGameObject()->IsActive());

    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<MainMenuWindow>();
    EXPECT_TRUE(CanTap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Store")));
}

TEST_F(Store, OpensAtTheTabThatTheBalancesPlusNeedsAndKeepsTheDoorShut) {
    const auto bar = WaitFor<GamePlayerStateWindow>();
    const Ref<GameObject> door = WaitFor<MainMenuWindow>()->GetGameObject("door_Start");
    PointerInput::Tap(ScreenPoint(bar->GetGameObject("Button_Add_Debris")));
    Run(0.02f);
    PointerInput::Tap(ScreenPoint(door));  // while the screen fades
    const auto store = WaitFor<StoreWindow>();
    Run(2);
    EXPECT_FALSE(UIManager::GetUI<SelectDifficultyWindow>());
    EXPECT_TRUE(store->GetGameObject("Btn_Type_GiftLight")->IsActive()) << "gifts hold fragments";
    Tap(bar->GetGameObject("Button_Add_Coin"));
    EXPECT_TRUE(store->GetGameObject("Btn_Type_CoinLight")->IsActive());
}

TEST_F(Store, AndAchievementsComeUpAgainWhenOneCoversTheOther) {
    const auto bar = WaitFor<GamePlayerStateWindow>();
    const auto menu = WaitFor<MainMenuWindow>();
    OpenFromMenu<StoreWindow>("Button_Store");
    Tap(bar->GetGameObject("Btn_Achievement"));
    WaitFor<AchievementWindow>();
    Tap(bar->GetGameObject("Button_Add_Debris"));
    Run(2);
    const auto store = UIManager::GetUI<StoreWindow>();
    EXPECT_TRUE(CanTap(store->GetGameObject("Btn_Close")));
    EXPECT_TRUE(store->GetGameObject("Btn_Type_GiftLight")->IsActive());
    Tap(bar->GetGameObject("Btn_Achievement"));
    Run(2);
    Leave(UIManager::GetUI<AchievementWindow>(), "Btn_Close");
    Leave(store, "Btn_Close");
    EXPECT_TRUE(CanTap(menu->GetGameObject("Button_Store"))) << "nothing is open twice";
}

TEST_F(Store, SellsAPackAndOpensIt) {
    const auto store = OpenFromMenu<StoreWindow>("Button_Store");
    Choose(store, "Package", 4);
    SavePicture("store_packs.png");
    Tap(store->GetGameObject("Btn_Buy"));
    WaitFor<ConfirmedWindow>();
    SavePicture("confirm.png");
    Confirm();
    AcceptSuccess();
    EXPECT_EQ(Mine().coin, 4750);
    Tap(store->GetGameObject("Button_OpenPackage"));
    Run(1);
    SavePicture("counter.png");

    const Vector2 shelf = ScreenPoint(GetStack(store, "CardBagRare")->GetGameObject());
    Drag(shelf, ScreenPoint(store->GetGameObject("Shopping")) + Vector2(260, 0), 0.2f);
    EXPECT_FALSE(store->isOpeningPackage) << "dropped beside the seal";
    DropPack(store, "CardBagRare");
    Tap(store->GetGameObject("Button_OpenReturn"));
    EXPECT_TRUE(store->isOpenPackagePlank);
    Run(0.45f);
    SavePicture("opening.png");

    const auto result = WaitFor<OpenPackageWindow>();
    SavePicture("face_down.png");
    const auto& cards = CardContainer::GetInstance()->allCardItems;
    ASSERT_EQ(cards.size(), 5u);
    Drag({1200, 230}, {950, 230});
    EXPECT_FALSE(cards.back()->isShow) << "too short for a swipe";
    Drag({1200, 230}, {600, 230}, 0.1f);
    Run(0.1f);
    EXPECT_TRUE(cards.back()->isShow);
    EXPECT_FALSE(cards.front()->isShow);
    EXPECT_FALSE(result->GetGameObject("Btn_Close")->IsActive());
    Run(3);
    Leave(result, "Btn_Close");
    EXPECT_TRUE(cards.empty());
    EXPECT_FALSE(store->isOpeningPackage);
    EXPECT_FALSE(StoreWindow::CanOpenBag("CardBagRare"));
    EXPECT_FALSE(store->GetItemIsExist("CardPackageItem_CardBagRare"));
    EXPECT_EQ(GetStack(store)->GetText("Num")->GetText(), "1") << "the other kind stays on the shelf";
    ExpectInSync();
}

TEST_F(Store, OpensHeldPacksTogetherAndCelebratesAGoldenCard) {
    server->Change([](World& world) {
        AccountChanges(*world.tables, GetAccount(world))
            .ChangePackages("CardBag", 2, UserCauseChangeType::Settlement);
    });
    const auto store = OpenFromMenu<StoreWindow>("Button_Store");
    Tap(store->GetGameObject("Button_OpenPackage"));
    Run(1);

    // Only holding counts: a slow drag takes one, also when a push arrives meanwhile.
    const Vector2 shelf = ScreenPoint(GetStack(store)->GetGameObject());
    PointerInput::Press(shelf);
    Run(0.1f);
    PointerInput::Move(shelf - Vector2(100, 0));
    SetBalance(4000, 100);
    Run(1.5f);
    EXPECT_TRUE(store->openPackageItem->GetGameObject()->IsActive());
    EXPECT_EQ(store->openPackageItem->openNum, 1);
    EXPECT_EQ(GetStack(store)->GetText("Num")->GetText(), "2");
    PointerInput::Release();
    Run(0.2f);
    EXPECT_EQ(GetStack(store)->GetText("Num")->GetText(), "3");

    DropPack(store, "CardBag", 1.5f);
    auto result = WaitFor<OpenPackageWindow>();
    SavePicture("summary.png");
    EXPECT_TRUE(result->GetGameObject("allCardInfo")->IsActive());
    EXPECT_FALSE(StoreWindow::CanOpenBag("CardBag"));
    Leave(result, "Btn_Close");
    EXPECT_TRUE(store->GetGameObject("Text_NoPackage")->IsActive());
    AnswerDialog();  // the rating prompt
    EXPECT_THAT(openedPages, testing::ElementsAre("https://example.org/rate"));

    OpenPackage2Client lucky;
    for (const char* key : {"Slashing", "Volley", "Execute", "Meteor", "Slashing"})
        lucky.cardInfos.push_back(MakePtr<GameCardInfo>(key, 0, nullptr));
    server->Push(lucky);
    result = WaitFor<OpenPackageWindow>();
    EXPECT_FALSE(result->GetGameObject("Golden")->IsActive());
    Drag({600, 230}, {1200, 230});
    Run(2.6f);
    SavePicture("golden.png");
    EXPECT_TRUE(result->GetGameObject("Golden")->IsActive());
    Leave(result, "Btn_Close");

    server->Push(OpenPackage2Client());
    Leave(WaitFor<OpenPackageWindow>(), "Btn_Close");  // without cards there is nothing to wait for
}

TEST_F(Store, ChargesTheShownPriceInItsCurrencyAndKeepsLimits) {
    SetBalance(920, 220);
    auto store = OpenFromMenu<StoreWindow>("Button_Store");
    Choose(store, "Coin", 5);
    SavePicture("store_coins.png");
    EXPECT_EQ(store->GetText("Info_quantity")->GetText(), Purse::Describe(PriceType::Coin, 1100))
        << "with the free ones";
    Choose(store, "Coin", 2);
    Tap(store->GetGameObject("Btn_Buy"));
    EXPECT_TRUE(
        ShowsHint(Localize("UI/Public/NoEnough", {PlainText::ToLower(Localize("UI/Public/Debris"))})));

    EXPECT_TRUE(Choose(store, "Package", 5)->GetGameObject("discount")->IsActive());
    EXPECT_EQ(store->GetText("GoldNum")->GetText(), "  920");
    Tap(store->GetGameObject("Btn_Buy"));
    Confirm();
    AcceptSuccess();
    EXPECT_EQ(Mine().coin, 0);

    EXPECT_EQ(Choose(store, "Coin", 1)->GetText("Name")->GetText(), Localize("Game/StoreName/Coin_100"));
    Tap(store->GetGameObject("Btn_Buy"));
    Confirm();
    AcceptSuccess();
    EXPECT_EQ(Mine().coin, 100);
    EXPECT_EQ(Mine().debris, 20);

    SetBalance(400, 0);
    const Ref<UIBase> gift = Choose(store, "Gift", 1);
    Tap(store->GetGameObject("Btn_Buy"));
    Confirm();
    AcceptSuccess();
    EXPECT_TRUE(gift->GetGameObject("Buyed")->IsActive());
    Run(3);
    SavePicture("store_gifts.png");
    Tap(store->GetGameObject("Btn_Buy"));
    EXPECT_TRUE(ShowsHint(Localize("ErrorCodeMessage/30101")));

    Choose(store, "Gift", 2);
    Run(3);
    SavePicture("store_period.png");
    Tap(store->GetGameObject("Btn_info"));
    EXPECT_EQ(WaitFor<NetErrorCodeWindow>()->GetItems().size(), 4u);
    SavePicture("gift_contents.png");
    AnswerDialog();
    Run(1);
    Leave(store, "Btn_Close");
    store = OpenFromMenu<StoreWindow>("Button_Store");
    EXPECT_TRUE(store->GetGameObject("Btn_Type_CoinLight")->IsActive());
    ExpectInSync();
}

TEST_F(Store, SellsLevelsAndChoosesPets) {
    const auto pets = OpenFromMenu<PetsStoreWindow>("Button_Pet");
    SavePicture("pets_locked.png");
    for (int place : {1, 2}) {
        Tap(pets->GetItemByIndex("PetsStoreItem", place)->GetGameObject());
        EXPECT_FALSE(pets->GetGameObject("Button_Upgrade")->IsActive());
        Tap(pets->GetGameObject("Button_Unlock"));
        Confirm();
        AcceptSuccess();
    }
    EXPECT_EQ(Mine().usePetKey, "Pet_01");
    Tap(pets->GetGameObject("Button_Use"));
    ASSERT_TRUE(RunUntil([] { return Mine().usePetKey == "Pet_02"; }));

    SetBalance(4500, 0);
    for (int level = 1; level <= 4; ++level) {
        const int price = 450 * level, before = Mine().coin;
        EXPECT_EQ(pets->GetText("Text_NeedMoney")->GetText(), std::to_string(price));
        Tap(pets->GetGameObject("Button_Upgrade"));
        ASSERT_TRUE(RunUntil([&] { return Mine().GetGamePetInfo("Pet_02")->level == level; }));
        EXPECT_EQ(Mine().coin, before - price);
        Run(0.4f);
        if (level == 3) SavePicture("pets_level.png");
    }
    EXPECT_FALSE(pets->GetGameObject("Button_Upgrade")->IsActive());
    EXPECT_TRUE(pets->GetUIBase("Skill_Level_Current")->GetGameObject("Skill2")->IsActive());
    pets->GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(0);
    Leave(pets, "Button_Close");
    OpenFromMenu<PetsStoreWindow>("Button_Pet");
    EXPECT_EQ(pets->GetText("Text_PetName")->GetText(), Localize("Game/PetName/Pet_02"));
    EXPECT_FLOAT_EQ(pets->GetScrollRect("Scroll View")->GetVerticalNormalizedPosition(), 1)
        << "the second pet is in use";
    SavePicture("pets_max.png");
    ExpectInSync();
}

TEST_F(Store, SellsAMysteryOnce) {
    auto shop = OpenFromMenu<ExpandStoreWindow>("Button_ExpandStore");
    ASSERT_TRUE(RunUntil([&] { return shop->GetItemIsExist("ExpandStoreItem"); }));
    Run(0.1f);
    SavePicture("mystery.png");
    Tap(shop->GetItemByIndex("StoreChapterItem", 2)->GetGameObject("Btn_Click"));
    EXPECT_TRUE(ShowsHint(Localize("UI/SelectDifficultyWindow/ChepterIsLock")));
    Tap(shop->GetItemByIndex("ExpandStoreItem", 4)->GetGameObject("Btn_Buy"));
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>()) << "Hard is not unlocked";

    Tap(shop->GetItemByIndex("ExpandStoreItem", 1)->GetGameObject("Btn_Buy"));
    AnswerDialog();
    AcceptSuccess();
    EXPECT_EQ(Mine().coin, 4750);
    EXPECT_TRUE(shop->GetItemByIndex("ExpandStoreItem", 1)->GetGameObject("img_buyed")->IsActive());
    Leave(shop, "Btn_Return");
    ExpectInSync();

    CloseNotices();
    shop = OpenFromMenu<ExpandStoreWindow>("Button_ExpandStore");
    ASSERT_TRUE(RunUntil([&] { return shop->GetItemIsExist("ExpandStoreItem"); }));
    Run(0.1f);
    const Ref<UIBase> bought = shop->GetItemByIndex("ExpandStoreItem", 1);
    Tap(bought->GetGameObject("Icon"));
    SavePicture("mystery_bought.png");
    EXPECT_TRUE(bought->GetGameObject("InfoBg")->IsActive());
    Tap(bought->GetGameObject("Btn_Buy"));
    EXPECT_TRUE(ShowsHint(Localize("UI/ExpandStore/Buyed")));

    // The bar opens the store above this window, and a gift there holds one of its relics.
    GeneralShopBuyGoods2Client gift;
    gift.goodsID = "Gift_Big";
    server->Push(gift);
    EXPECT_TRUE(RunUntil([&] { return shop->IsBuyed("Hourglass"); }));
}

TEST_F(Store, SaysOnceThatARequestIsRefused) {
    const auto openMystery = [] { Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_ExpandStore")); };
    const auto openAchievements = [] {
        Tap(UIManager::GetUI<GamePlayerStateWindow>()->GetGameObject("Btn_Achievement"));
    };
    const std::pair<const char*, CallBack<>> windows[] = {{"QueryMysteryShopUnLock2Service", openMystery},
                                                          {"AskAchivemenDatas2Server", openAchievements}};
    for (const auto& [request, open] : windows) {
        SCOPED_TRACE(request);
        server->Script([&](ServerScript& script) { script.refuse = request; });
        open();
        AnswerDialog();
        for (float time = 0; time < ReplyTimeOut::c_seconds; time += 0.5f) {
            Run(0.5f);
            ASSERT_FALSE(ShowsHint(Localize("UI/Tips/NoAnswer")));
        }
        CloseNotices();
    }
}

TEST_F(Store, SaysWhenAnAnswerStaysOutAndShowsAPackThatComesLate) {
    const auto sabotage = [&](const char* request) {
        server->Script([=](ServerScript& script) { script.ignore = request; });
    };
    const auto isHinted = [] { return ShowsHint(Localize("UI/Tips/NoAnswer")); };
    sabotage("QueryMysteryShopUnLock2Service");
    const auto shop = OpenFromMenu<ExpandStoreWindow>("Button_ExpandStore");
    EXPECT_TRUE(RunUntil(isHinted));
    Leave(shop, "Btn_Return");

    ASSERT_TRUE(RunUntil([&] { return !isHinted(); }));
    sabotage("StoreBuyCardPakage2Server");
    const auto store = OpenFromMenu<StoreWindow>("Button_Store");
    Choose(store, "Package", 1);
    Tap(store->GetGameObject("Btn_Buy"));
    Confirm();
    ASSERT_TRUE(RunUntil(isHinted));
    Run(1.5f);
    const std::string before = GetStack(store)->GetText("Num")->GetText();
    server->Change([](World& world) {
        AccountChanges(*world.tables, GetAccount(world))
            .ChangePackages("CardBag", 3, UserCauseChangeType::CardBagStore);
    });
    StoreBuyCardPakage2Client bought;
    bought.id = "CardBag";
    bought.number = 3;
    server->Push(bought);
    EXPECT_TRUE(RunUntil([&] { return GetStack(store)->GetText("Num")->GetText() != before; }));
}
