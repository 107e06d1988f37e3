#pragma once

#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"

// Keeps the fight's data in step with the server's fight events.
namespace FightMirror {

// Looks up the characters that an event names. This comes first.
void Resolve(const FightData& fight, FightAnimEvent& e);

// Applies the event, and completes it with the card, buff or trap that it is about. False means that it makes
// no sense, so it must not be shown.
bool Apply(FightData& fight, FightAnimEvent& e);  // kinds that change nothing
bool Apply(FightData& fight, CharacterAnimEvent& e);
bool Apply(FightData& fight, BuffAnimEvent& e);
bool Apply(FightData& fight, PetAnimEvent& e);
bool Apply(FightData& fight, CardAnimEvent& e);
bool Apply(FightData& fight, NumberChangeAnimEvent& e);
bool Apply(FightData& fight, TrapAnimEvent& e);
bool Apply(FightData& fight, RelicAnimEvent& e);
bool Apply(FightData& fight, TurnAnimEvent& e);
bool Apply(FightData& fight, IntentionAnimEvent& e);
bool Apply(FightData& fight, SelectCardAnimEvent& e);

}  // namespace FightMirror
