#pragma once

#include "game/model/records/RoomRecords.h"

class Run;

// A bonfire: one of its offers, then the way on.
class BonfireRoom {
public:
    explicit BonfireRoom(Run& run) : run(run) {}

    void Open();
    void Receive(const BonfireSelectItem2Server& request);

private:
    Run& run;
};
