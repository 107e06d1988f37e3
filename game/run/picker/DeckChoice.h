#pragma once

#include "game/cards/hand/CardContainer.h"

// Asks the player for one card of the run's deck, in the card picker. The callback gets null if they cancel.
class DeckChoice {
public:
    using ChosenCallBack = CallBack<const Ptr<GameCardInfo>&>;

    static void AskToUpgrade(const ChosenCallBack& onChosen);
    static void AskToRemove(CardContainer::ManyCardType mode, const ChosenCallBack& onChosen);
};
