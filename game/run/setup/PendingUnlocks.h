#pragma once

#include <string>
#include <vector>

#include "game/model/player/PlayerRecords.h"

// The unlocks whose animation the run setup has not played yet. They are kept in a record on the device,
// where the latest push of the server stores them.
class PendingUnlocks {
public:
    using List = std::vector<Ptr<GameUnlockData>>;

    // Those of one chapter. A broken record counts as empty.
    static List Of(const std::string& chapterKey);
    // Removes the first equal entry.
    static void Remove(const GameUnlockData& entry);

    // The entries of any list that belong to the chapter.
    static List Filter(List unlocks, const std::string& chapterKey);

private:
    static List Read();
};
