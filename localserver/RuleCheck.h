#pragma once

#include <vector>

#include "localserver/rules/GameTables.h"

// Finds what the server would stumble over in the middle of a game: words that it doesn't know, in the rules of
// its tables, the moves of monsters, rooms, events, start presents, tasks and rewards, and rows that it lacks.
std::vector<RuleMistake> FindRuleMistakes(const GameTables& tables);
