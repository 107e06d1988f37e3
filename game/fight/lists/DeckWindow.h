#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/model/cards/GameCardInfo.h"

// Lists cards: those of the whole run, or a pile of the fight.
class DeckWindow : public UIWindowBase {
public:
    enum class CardsType { Deck, Cemetery, AllCard };

    void InitCards(const std::vector<Ptr<GameCardInfo>>& /*cards*/, CardsType /*type*/) {}
};
