#pragma once

#include <string>
#include <vector>

#include "game/model/player/PlayerRecords.h"
#include "localserver/rules/GameTables.h"

// What is special about the runs of these days: the week's challenge and the festivals. Both put relics into
// the run.

// One good, one neutral and one bad relic, other ones each week.
WeeklyChallengeEffectConfig WeeklyEffects(const GameTables& tables);
std::vector<std::string> RunningFestivals(const GameTables& tables);
std::vector<std::string> ActivityRelics(const GameTables& tables, ActivityModeType mode,
                                        const std::string& key);
