#pragma once

#include <string>
#include <vector>

#include "localserver/rules/GameTables.h"

struct RuleMistake {
    std::string source;  // the table or dialog that holds it: "CardRule"
    std::string text;    // "Slashing.Put: there is no verb hti"
};

// Finds the words that the server would stumble over in the middle of a game: in the rules of its tables, the
// moves of monsters, rooms, events, start presents, and the keys of tasks and achievements.
std::vector<RuleMistake> FindRuleMistakes(const GameTables& tables);
