#pragma once

#include <string>

#include "base/Ptr.h"
#include "base/Types.h"

struct PetDataGenerate;

// A pet: one that the player has bought, or the one taken into a run with its uses.
struct GamePetInfo {
    static constexpr int MaxPetLevel = 4;
    static constexpr int defaultMaxRemainCount = 3;

    std::string petKey;
    int level = 0;
    int maxRemainCount = defaultMaxRemainCount;  // uses a fight
    int remainCount = 0;                         // uses left
    bool canUse = false;

    // The pet's row, bound on first use.
    const Ptr<PetDataGenerate>& GetData();
    void Init();

    bool CanAddRemainCount() const { return remainCount < maxRemainCount; }
    // Gives how much the maximum has really changed.
    int ChangeMaxRemain(int changeValue);

private:
    Ptr<PetDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(GamePetInfo, (), (petKey, level, maxRemainCount, remainCount, canUse))
