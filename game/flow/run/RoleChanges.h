#pragma once

#include "game/model/records/RunChangeRecords.h"
#include "game/model/run/GameRoleInfo.h"

// Copies the server's changes of the run's character into its mirror, and refreshes the top bar where it
// doesn't listen to the record itself. A change of the pet throws when the run has none.
namespace RoleChanges {

void Apply(GameRoleInfo& role, const GeneralHPChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralMaxHPChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralMoneyChange2Client& e);

void Apply(GameRoleInfo& role, const GeneralStrengthChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralWisdomChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralSkillChange2Client& e);

void Apply(GameRoleInfo& role, const GeneralRelicChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralCardsChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralUpgradeCard2Client& e);
void Apply(GameRoleInfo& role, const GeneralRecoverCardAllLossCount2Client& e);

void Apply(GameRoleInfo& role, const GeneralPetLevelUp2Client& e);
void Apply(GameRoleInfo& role, const GeneralPetRemainChange2Client& e);
void Apply(GameRoleInfo& role, const GeneralPetMaxRemainChange2Client& e);

}  // namespace RoleChanges
