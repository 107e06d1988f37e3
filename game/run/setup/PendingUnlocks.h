#pragma once

#include <string>
#include <vector>

#include "game/model/player/PlayerRecords.h"

// The unlocks whose animation the run setup has not played yet. They are kept in a record on the device,
// where the latest push of the server stores them for the account that it was meant for.
class PendingUnlocks {
public:
    using List = std::vector<Ptr<GameUnlockData>>;

    // A broken record, or one of another account, counts as empty.
    static List Read();
    static void Save(const List& unlocks);
    // Those of one chapter.
    static List Of(const std::string& chapterKey);
    // Removes the first equal entry.
    static void Remove(const GameUnlockData& entry);

    // The entries of any list that belong to the chapter.
    static List Filter(List unlocks, const std::string& chapterKey);
};
