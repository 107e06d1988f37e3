#pragma once

#include "engine/input/PointerInput.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/store/ExpandStoreWindow.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/PetsStoreWindow.h"
#include "game/meta/store/StoreItem.h"
#include "game/meta/store/StoreWindow.h"
#include "localserver/account/AccountChanges.h"
#include "tests/play/support/RunFixture.h"

// A player in the main menu with 5000 coins, 200 fragments and one ordinary pack.
class StoreFixture : public RunFixture {
protected:
    void SetUp() override {
        RunFixture::SetUp();
        SignIn();
        SetBalance(5000, 200);
        WaitFor<MainMenuWindow>();
        CloseNotices();
    }

    static void CloseNotices() {
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        while (status->GetUIListCount() > 1)
            status->CloseUI(status->GetStatusTopUIWindow(), false);
    }

    static UserData& Mine() { return *Player::GetUserData(); }

    void SetBalance(int coins, int debris) {
        server->Change([&](World& world) {
            Account& account = GetAccount(world);
            AccountChanges changes(*world.tables, account);
            changes.ChangeCoin(coins - account.data->coin, UserCauseChangeType::Settlement);
            changes.ChangeDebris(debris - account.data->debris, UserCauseChangeType::Settlement);
        });
        ASSERT_TRUE(RunUntil([&] { return Mine().coin == coins && Mine().debris == debris; }));
    }

    template <class Window>
    static Ref<Window> OpenFromMenu(const std::string& button) {
        Tap(WaitFor<MainMenuWindow>()->GetGameObject(button));
        const Ref<Window> window = WaitFor<Window>();
        Run(0.6f);
        return window;
    }

    template <class Window>
    static void Leave(const Ref<Window>& window, const std::string& button) {
        Tap(window->GetGameObject(button));
        Run(1.5f);
        EXPECT_FALSE(UIManager::GetUI<Window>());
    }

    static Ref<UIBase> Choose(const Ref<StoreWindow>& store, const std::string& tab, int slot) {
        Tap(store->GetGameObject("Btn_Type_" + tab));
        Run(1.2f);
        const Ref<UIBase> item = store->GetItemByIndex("StoreItem", slot);
        Tap(item->GetGameObject("Btn"));
        return item;
    }

    static void Confirm() { Tap(WaitFor<ConfirmedWindow>()->GetGameObject("Btn_Confimed_OK")); }
    static void AnswerDialog() { Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0")); }

    static void AcceptSuccess() {
        const Ref<GameObject> button = WaitFor<PayWaitingWindow>()->GetGameObject("Btn_succeed");
        ASSERT_TRUE(RunUntil([&] { return button->IsActive(); }));
        Run(0.1f);
        Tap(button);
        Run(1.5f);
    }

    static Ref<UIBase> GetStack(const Ref<StoreWindow>& store, const std::string& id = "CardBag") {
        return store->GetItemByIndex("CardPackageItem_" + id, 1);
    }

    static void DropPack(const Ref<StoreWindow>& store, const std::string& id = "CardBag", float hold = 0) {
        PointerInput::Press(ScreenPoint(GetStack(store, id)->GetGameObject()));
        Run(0.1f + hold);
        const Vector2 counter = ScreenPoint(store->GetGameObject("Shopping"));
        for (const float distance : {200.f, 100.f, 0.f}) {
            PointerInput::Move(counter + Vector2(distance, 0));
            Run(0.1f);
        }
        PointerInput::Release();
        Run(0.2f);
    }

    static bool ShowsHint(const std::string& text) {
        const Ref<MiniHintWindow> hints = UIManager::GetUI<MiniHintWindow>();
        if (!hints) return false;
        return std::ranges::any_of(hints->GetGameObject()->GetComponentsBelow<Text>(false),
                                   [&](const Ref<Text>& label) { return label->GetText() == text; });
    }

    static std::string Describe(const UserData& data) {
        std::string text = Concat(data.coin, " coins, ", data.debris, " fragments, with ", data.usePetKey);
        for (const auto& packs : data.packageInfos)
            text += Concat("\n", packs->id, " x", packs->number);
        for (const auto& pet : data.buyPets)
            text += Concat("\n", pet->petKey, " level ", pet->level);
        for (const auto& card : data.cards)
            text += Concat("\n", card->key, " x", card->number);
        return text;
    }

    // Before and after signing in again.
    void ExpectInSync() {
        const std::string truth =
            server->With([](World& world) { return Describe(*GetAccount(world).data); });
        EXPECT_EQ(Describe(Mine()), truth);
        Relogin();
        EXPECT_EQ(Describe(Mine()), truth);
    }
};
