#include "localserver/run/Activities.h"

#include <algorithm>

#include "localserver/Dice.h"
#include "localserver/World.h"

// They change on Mondays, with the rankings. Relics that work when they are found are of no use to a run that
// begins with them.
WeeklyChallengeEffectConfig WeeklyEffects(const GameTables& tables) {
    Dice dice(uint32_t(std::stoi(LocalTime("%G%V"))));
    auto draw = [&](RelicType type) {
        std::vector<std::string> keys;
        for (const auto& row : tables.relics.rows)
            if (row->m_relicType == type && row->m_UnlockState && row->m_ProfessionTypeUse.empty() &&
                !tables.RelicSteps(row->m_key).steps.empty() &&
                tables.relicRules.Get(row->m_key).m_When != RelicMoment::Get)
                keys.push_back(row->m_key);
        return dice.Draw(keys, 1);
    };
    WeeklyChallengeEffectConfig config;
    config.goodEffects = draw(RelicType::Advanced);
    config.neutralityEffects = draw(RelicType::General);
    config.curseEffects = draw(RelicType::Curse);
    return config;
}

// The times of the table begin with a day: "2026-09-20_00:00".
std::vector<std::string> RunningFestivals(const GameTables& tables) {
    std::string today = World::Today();
    std::vector<std::string> keys;
    for (const auto& row : tables.activities.rows)
        if (row->m_startTime.substr(0, today.size()) <= today &&
            today <= row->m_endTime.substr(0, today.size()))
            keys.push_back(row->m_key);
    return keys;
}

std::vector<std::string> ActivityRelics(const GameTables& tables, ActivityModeType mode,
                                        const std::string& key) {
    std::vector<std::string> relics;
    if (mode == ActivityModeType::WeeklyChallenge) {
        WeeklyChallengeEffectConfig week = WeeklyEffects(tables);
        for (const auto& list : {week.goodEffects, week.neutralityEffects, week.curseEffects})
            relics.insert(relics.end(), list.begin(), list.end());
    }
    if (const ActivityDataGenerate* row =
            mode == ActivityModeType::Festival ? tables.activities.Find(key) : nullptr)
        relics = row->m_relicKeys;
    return relics;
}
