#pragma once

#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"

// A card in a fight. The screens outside of fights also use it to ask what a card costs to unlock and to
// level up.
struct FightCardInfo : GameCardInfo {
    int costChange = 0;  // how far the cost differs from the card's own, for display
    bool canPut = false;
    int limitCount = 0;  // uses left in this fight
    CreateCardPosition creatPosition = CreateCardPosition::Hand;

    FightCardInfo() = default;
    explicit FightCardInfo(const Ptr<GameCardInfo>& card);

    const Ptr<CardDataGenerate>& GetData();

    // Binds the row and builds the text; cost and values stay as the server sent them.
    void Init();

    // -1 when the card can't go higher. Fights allow one level more than the collection.
    int GetNextLevel(bool isFight) const;
    int GetLevelUpPrice(bool isFight);
    int GetUnlockPrice();
};
BOOST_DESCRIBE_STRUCT(FightCardInfo, (GameCardInfo), (costChange, canPut, limitCount, creatPosition))
