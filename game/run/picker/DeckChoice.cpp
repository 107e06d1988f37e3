/*
 * Both questions end in Ask, which opens the card picker for a single card and reduces its list of
 * picks to one card or null.
 */
#include "game/run/picker/DeckChoice.h"

#include "framework/ui/Window.h"
#include "game/model/player/Player.h"
#include "game/run/picker/SelectCardWindow.h"

static void Ask(const SelectCardWindow::Cards& cards, CardContainer::ManyCardType mode,
                const std::string& title, const DeckChoice::ChosenCallBack& onChosen) {
    // The pick count is both minimum and maximum, so giving up arrives as an empty list and
    // becomes null.
    const auto onComplete = [onChosen](const SelectCardWindow::Cards& picks, bool isTooFew) {
        onChosen(isTooFew || picks.empty() ? nullptr : picks.front());
    };
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<SelectCardWindow>()->Init(
        cards, 1, 1, true, onComplete, mode, title);
}

void DeckChoice::AskToUpgrade(const ChosenCallBack& onChosen) {
    // This is a copy, so the filter below leaves the deck itself untouched.
    SelectCardWindow::Cards cards = Player::GetGameData()->roleInfo->cardInfos;
    std::erase_if(cards, [](const Ptr<GameCardInfo>& card) { return !card->CanLevelUP(); });
    Ask(cards, CardContainer::ManyCardType::ShopLevelUp, "SelectCardToLevel", onChosen);
}

void DeckChoice::AskToRemove(CardContainer::ManyCardType mode, const ChosenCallBack& onChosen) {
    Ask(Player::GetGameData()->roleInfo->cardInfos, mode, "SelectToRemove", onChosen);
}
