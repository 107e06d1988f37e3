#pragma once

#include "game/run/bar/GamePlayerStateWindow.h"
#include "localserver/account/AccountChanges.h"
#include "tests/play/meta/account/AccountFixture.h"

// The played client, with a hand on the player's account on the server.
class ProgressFixture : public AccountFixture {
protected:
    // The player hears of nothing that isn't sent through the account's outbox.
    void ChangeAccount(const std::function<void(Account&)>& change) {
        server->Change([&](World& world) { change(GetAccount(world)); });
    }
    // As if it had happened in play.
    void Count(Deed deed, int times) {
        server->Change(
            [&](World& world) { AccountChanges(*world.tables, GetAccount(world)).Count(deed, times); });
    }

    static void TapTopBar(const std::string& part) {
        Tap(UIManager::GetUI<GamePlayerStateWindow>()->GetGameObject(part));
    }
    static std::string TextOf(const Ref<UIBase>& element, const std::string& part) {
        return element->GetText(part)->GetText();
    }
    static bool IsShown(const Ref<UIBase>& element, const std::string& part) {
        return element->GetGameObject(part)->IsActiveSelf();
    }
    template <class Item>
    static std::vector<Ref<Item>> ItemsOf(const Ref<UIBase>& window) {
        std::vector<Ref<Item>> items;
        for (const Ref<UIBase>& item : window->GetItems())
            if (Item* typed = dynamic_cast<Item*>(item.Get())) items.emplace_back(typed);
        return items;
    }
};
