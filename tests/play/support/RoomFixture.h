#pragma once

#include "game/cards/lists/CardUIItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/picker/SelectCardWindow.h"
#include "tests/play/support/FightFixture.h"

// The taps that several kinds of room share: the card picker, adverts, and the way back to the map.
class RoomFixture : public FightFixture {
public:
    static GameRoleInfo& Hero() { return *ClientRun().roleInfo; }

    // The list items of a window, in the order of creation.
    template <class Item>
    static std::vector<Ref<Item>> ItemsOf(const Ref<UIBase>& window) {
        std::vector<Ref<Item>> items;
        for (const Ref<UIBase>& item : window->GetItems())
            if (auto* typed = dynamic_cast<Item*>(item.Get())) items.push_back(typed);
        return items;
    }
    static bool Shows(const Ref<UIBase>& element, const std::string& part) {
        return element->GetGameObject(part)->IsActive();
    }
    static std::string TextOf(const Ref<UIBase>& element, const std::string& part) {
        return element->GetText(part)->GetText();
    }
    static bool ShowsHint(const std::string& key) {
        const Ref<MiniHintWindow> hints = UIManager::GetUI<MiniHintWindow>();
        return hints &&
               std::ranges::any_of(hints->GetGameObject()->GetComponentsBelow<Text>(),
                                   [&](const Ref<Text>& text) { return text->GetText() == Localize(key); });
    }

    // Picks and confirms the picker's first card, and returns it when the picker has closed.
    static Ptr<GameCardInfo> PickFirstCard() {
        const Ref<SelectCardWindow> picker = WaitFor<SelectCardWindow>();
        const Ref<CardUIItem> item = picker->GetCardItems().at(0);
        const Ptr<GameCardInfo> card = item->gameCardInfo;
        Tap(item->GetGameObject("Img_Border"));
        if (picker->manyCardType == CardContainer::ManyCardType::ShopLevelUp)
            Tap(WaitFor<LevelUpCardWindow>()->GetGameObject("Btn_OK"));
        else
            Tap(picker->GetGameObject("Btn_close"));
        WaitForPickerToClose();
        return card;
    }
    static void CancelPicker() {
        Tap(WaitFor<SelectCardWindow>()->GetGameObject("Btn_close"));
        WaitForPickerToClose();
    }

    // Taps the window's advert button and agrees.
    static void WatchAdvert(const Ref<UIBase>& window) {
        Tap(window->GetGameObject("Button_AD"));
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    }

    // Leaves the run for the main menu, as a player does.
    static void Save() {
        Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Option"));
        Tap(WaitFor<OptionWindow>()->GetGameObject("Btn_save"));
        ASSERT_TRUE(Reaches("MainStatus"));
    }

    void ExpectBackOnMap() {
        ASSERT_TRUE(Reaches("GameStatus"));
        EXPECT_TRUE(IsInSync());
        EXPECT_EQ(ClientRun().mapRuntimeData->currentPlayNode, -1);
    }

private:
    static void WaitForPickerToClose() {
        if (!RunUntil([] {
                return !UIManager::GetUI<SelectCardWindow>() && !UIManager::GetUI<LevelUpCardWindow>();
            }))
            throw Error("the picker stays open");
        Run(1);
    }
};
