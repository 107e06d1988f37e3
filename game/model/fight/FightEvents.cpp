/*
 * Turns events of the fight's rules into the events that are shown. Each constructor sets its
 * kind, copies its own fields and lets TakeCharacters add who is involved.
 */
#include "game/model/fight/FightEvents.h"

#include "game/model/fight/FightRules.h"

void FightEvent::CopyValue(const FightEvent& e) {
    cause = e.cause;
    target = e.target;
    injurer = e.injurer;
}

// What a rule did to whom
static void TakeCharacters(FightAnimEvent& shown, const FightEvent& e) {
    shown.target = e.target;
    shown.injurer = e.injurer;
    // Without a target the id keeps its default 0, which is also the player's, so only the pointer
    // tells the two apart.
    if (e.target) shown.targetID = e.target->id;
    if (e.injurer) shown.injurerID = e.injurer->id;
}

CardAnimEvent::CardAnimEvent(const CardEvent& e) : cardEventType(e.eventType), card(e.card) {
    // effectType belongs to a base class and so can't go into the initializer list; unset it would
    // stay Character.
    effectType = c_kind;
    if (card) cardID = card->id;
    TakeCharacters(*this, e);
}

NumberChangeAnimEvent::NumberChangeAnimEvent(const FightEvent& e, NumberChangeType type, int change)
    : numberChangeType(type), changeNumber(change) {
    effectType = c_kind;
    TakeCharacters(*this, e);
}

BuffAnimEvent::BuffAnimEvent(const BuffEvent& e) : buffID(e.buffID), count(e.count), buff(e.buff) {
    effectType = c_kind;
    TakeCharacters(*this, e);
}

TrapAnimEvent::TrapAnimEvent(const TrapEvent& e) : trapChangeType(e.trapChangeType), trap(e.trap) {
    effectType = c_kind;
    if (trap) trapID = trap->trapID;
    TakeCharacters(*this, e);
}
