#pragma once

#include "base/Ptr.h"

struct DebrisUnlockCardDataGenerate;
struct GameCardInfo;

// What it costs to unlock or level a collection card as it is now, and whether the player can pay that.
// "Debris" is the currency that the screens call fragments.
class CardPrices {
public:
    static constexpr int c_highestLevel = 3;  // a run goes one higher

    explicit CardPrices(GameCardInfo& card);

    int GetUnlockPrice() const;
    // Both are -1 if the table has no entry for the card's level.
    int GetLevelUpPrice() const;
    int GetCopiesToEat() const;
    int GetDebrisPerCopy() const;

    // It can be neither unlocked nor levelled, whatever the player has.
    bool IsCurse() const { return isCurse; }
    bool HasUnlockPrice() const;
    bool CanUnlock() const;
    bool CanLevelUpWithDebris() const;
    bool CanLevelUpWithCopies() const;

private:
    Ptr<DebrisUnlockCardDataGenerate> row;
    int level;
    int spareCopies;
    bool isCurse;
};
