#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"
#include "tests/play/meta/store/StoreFixture.h"

// Each request of the shops fails in each way: the player gets a message, loses nothing and can leave.
class FailedPurchase : public StoreFixture, public testing::WithParamInterface<const char*> {
protected:
    struct Request {
        std::string record;
        std::function<void()> open, send, leave;
    };

    static Request InStore(const std::string& record, const std::string& tab) {
        return {record, [tab] { Choose(OpenFromMenu<StoreWindow>("Button_Store"), tab, 1); },
                [] {
                    Tap(UIManager::GetUI<StoreWindow>()->GetGameObject("Btn_Buy"));
                    Confirm();
                },
                [] { Leave(UIManager::GetUI<StoreWindow>(), "Btn_Close"); }};
    }

    static Request OpeningAPack() {
        return {"OpenPackage2Service",
                [] {
                    Tap(OpenFromMenu<StoreWindow>("Button_Store")->GetGameObject("Button_OpenPackage"));
                    Run(1);
                },
                [] { DropPack(UIManager::GetUI<StoreWindow>()); },
                [] {
                    Tap(UIManager::GetUI<StoreWindow>()->GetGameObject("Button_OpenReturn"));
                    Run(1);
                    Leave(UIManager::GetUI<StoreWindow>(), "Btn_Close");
                }};
    }

    static Request InPetsStore(const std::string& record, int place, const std::string& button) {
        return {record,
                [place] {
                    Tap(OpenFromMenu<PetsStoreWindow>("Button_Pet")
                            ->GetItemByIndex("PetsStoreItem", place)
                            ->GetGameObject());
                },
                [button] {
                    Tap(UIManager::GetUI<PetsStoreWindow>()->GetGameObject(button));
                    if (button == "Button_Unlock") Confirm();
                },
                [] { Leave(UIManager::GetUI<PetsStoreWindow>(), "Button_Close"); }};
    }

    static Request InMysteryShop() {
        return {"BuyMysteryGoods2Server",
                [] {
                    const auto shop = OpenFromMenu<ExpandStoreWindow>("Button_ExpandStore");
                    RunUntil([&] { return shop->GetItemIsExist("ExpandStoreItem"); });
                    Run(0.1f);
                },
                [] {
                    Tap(UIManager::GetUI<ExpandStoreWindow>()
                            ->GetItemByIndex("ExpandStoreItem", 1)
                            ->GetGameObject("Btn_Buy"));
                    AnswerDialog();
                },
                [] { Leave(UIManager::GetUI<ExpandStoreWindow>(), "Btn_Return"); }};
    }

    void BuyFirstPet() {
        SendRecord(BuyPets2Server{"Pet_01"});
        ASSERT_TRUE(RunUntil([] { return Mine().usePetKey == "Pet_01"; }));
    }

    void Sabotage(const std::string& failure, const std::string& record) {
        if (failure == "Refused") server->Script([&](ServerScript& script) { script.refuse = record; });
        if (failure == "Unanswered") server->Script([&](ServerScript& script) { script.ignore = record; });
        if (failure != "Unaffordable") return;
        // The client doesn't hear of it, so the answer carries the error code.
        server->Change([](World& world) {
            UserData& data = *GetAccount(world).data;
            data.coin = data.debris = data.packageInfos.at(0)->number = 0;
        });
    }

    static void DismissDialogs() {
        ASSERT_TRUE(RunUntil([] { return bool(UIManager::GetUI<NetErrorCodeWindow>()); }));
        Run(4);
        for (int i = 0; i < 2 && UIManager::GetUI<NetErrorCodeWindow>(); ++i) {
            AnswerDialog();
            Run(1);
        }
    }
};

TEST_P(FailedPurchase, EndsWithAMessageAndAWindowThatCloses) {
    const std::string failure = GetParam();
    errors.Allow("购买失败");
    BuyFirstPet();
    for (const Request& request :
         {InStore("StoreBuyCardPakage2Server", "Package"), InStore("GeneralShopBuyGoods2Server", "Coin"),
          OpeningAPack(), InPetsStore("BuyPets2Server", 2, "Button_Unlock"),
          InPetsStore("PetLevelUp2Server", 1, "Button_Upgrade"), InMysteryShop()}) {
        SCOPED_TRACE(request.record);
        request.open();
        const std::string before = Describe(Mine());
        Sabotage(failure, request.record);
        request.send();
        if (failure == "Unanswered")
            ASSERT_TRUE(RunUntil([] { return ShowsHint(Localize("UI/Tips/NoAnswer")); }));
        else
            DismissDialogs();
        Run(1.5f);
        EXPECT_EQ(Describe(Mine()), before);
        request.leave();
    }
}

INSTANTIATE_TEST_SUITE_P(, FailedPurchase, testing::Values("Refused", "Unaffordable", "Unanswered"),
                         [](const auto& one) { return std::string(one.param); });
