#pragma once

#include "game/model/Enumerations.h"

// Plays what the server says about a fight, one event after the other.
class ShowManager {
public:
    static ShowManager& GetInsatnece() {
        static ShowManager instance;
        return instance;
    }

    bool isFightEnd = false;
    bool willFightEnd = false;  // the end is among what is still to be played

    void GameEnd(FightResult /*result*/) {}
};
