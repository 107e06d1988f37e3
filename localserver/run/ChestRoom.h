#pragma once

#include <string>
#include <vector>

#include "game/model/records/RoomRecords.h"

class Run;

// A chest with relics to choose from: one on the way, and one behind each boss.
class ChestRoom {
public:
    explicit ChestRoom(Run& run) : run(run) {}

    void Open(bool isBoss);
    void Receive(const TreasureChestSelect2Server& request);
    void Refill();  // after an advert, with other relics

private:
    // With none of those relics.
    void Fill(bool isBoss, const std::vector<std::string>& excluded);

    Run& run;
};
