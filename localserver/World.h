#pragma once

#include <string>

#include "framework/util/time/LocalTime.h"
#include "localserver/Dice.h"
#include "localserver/ServerScript.h"
#include "localserver/account/AccountStore.h"
#include "localserver/rules/GameTables.h"

// What all players of a server share.
struct World {
    World(const Ptr<const GameTables>& tables, const std::string& statePath, uint32_t seed)
        : tables(tables), accounts(statePath), dice(seed) {}

    Ptr<const GameTables> tables;
    AccountStore accounts;
    Dice dice;
    ServerScript script;
    bool hasTutorial = false;  // otherwise new players count as having done it

    // "2024-05-31", by the machine's clock and zone.
    static std::string Today() { return LocalTime("%Y-%m-%d"); }
};
