#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/ui/SlidingWindow.h"

class CardUIItem;
class ProfessionItem;
class QualityItem;
class SingleData;
struct CardDataGenerate;
struct GameCardInfo;
struct LevelUpCard2Client;
struct UserResolveCard2Client;
struct UserUnlockCardResult2Client;

// The player's collection: the cards of one profession in a grid, filtered by quality and ownership. A tap
// opens LevelUpCardWindow; this window sends what the player confirms there.
class CollectWindow : public SlidingWindow {
public:
    inline static bool isOpen = false;  // set by whoever opens it

    // Marks the list of all cards as stale; the next InitAllCardData rebuilds it.
    static void ReSetNewPlayer() {}
    static void InitAllCardData() {}
    // Whether the row belongs to the collection.
    static bool CanShowCard(const SingleData& row);
    // Whether the card shows its own picture.
    static bool CanShowCard(const CardDataGenerate& row);
};
BOOST_DESCRIBE_STRUCT(CollectWindow, (SlidingWindow), ())
