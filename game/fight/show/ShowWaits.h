#pragma once

#include <span>
#include <string>

#include "game/model/fight/FightEvents.h"

// How long the show waits after each kind of event, in scaled seconds. Hits and skills take their times from
// the column NumChangeChokeTime of their SkillEffectData row, which has one entry for each hit of a combo.
struct ShowWaits {
    using Events = std::span<const Ptr<FightAnimEvent>>;

    int comboNum = 0;
    int turnIndex = 0;

    // `hit` counts the hits of a combo from 1; `later` is the rest of the event's group.
    float ChokeTime(const FightAnimEvent& e, int hit, Events later) const;
    // The least time that a whole group takes.
    float GroupTime(Events group) const;

    // After a hit has landed; the fallback for a hit beyond the row's list.
    static float HitTime(const std::string& effectID, int hit, float fallback);
    // After a skill has started; the list's last entry for a combo beyond it.
    float EffectTime(const std::string& effectID, float fallback) const;
};

// The event as the class that its effectType promises. Throws when it is another one.
template <class Event>
const Event& EventAs(const FightAnimEvent& e) {
    const auto* typed = dynamic_cast<const Event*>(&e);
    if (!typed) throw Error("A fight event of the type " + EnumName(e.effectType) + " has the wrong class");
    return *typed;
}

// The table row of the card, or of the key when there is no card.
Ptr<CardDataGenerate> CardRowOf(const Ptr<FightCardInfo>& card, const std::string& cardKey);
