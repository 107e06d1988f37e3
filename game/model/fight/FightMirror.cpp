/*
 * Applies one fight event at a time to FightData, with the Apply overload picked by the event's
 * type. Resolve has to run first, since the overloads for life, armor, buffs, traps and intentions
 * work on the target it looks up. Some overloads also fill in the event's card, buff or trap for
 * later use. False means that the event needs a character the fight doesn't know. The player's
 * life and the relic counts are copied to the run as well.
 */
#include "game/model/fight/FightMirror.h"

#include "game/model/SafeAdd.h"
#include "game/model/player/Player.h"

namespace {

bool HasTarget(const FightAnimEvent& e) {
    if (!e.target) Logger::Error(Concat("A fight event names the unknown character ", e.targetID));
    return bool(e.target);
}

// The run keeps the player's life beyond the fight.
void ChangeLife(FightCharacterBase& character, NumberChangeType type, int change) {
    // The reference lets the same lines serve both values. When the player has 30 hit points, a
    // change of -8 leaves 22 here, and the same 22 is written to the run.
    int& value = type == NumberChangeType::Hp ? character.currentHp : character.maxHp;
    value = SafeAdd(value, change);
    const Ptr<GameData>& run = Player::GetGameData();
    if (character.id != 0 || !run) return;
    (type == NumberChangeType::Hp ? run->roleInfo->currentHp : run->roleInfo->maxHp) = value;
}

}  // namespace

void FightMirror::Resolve(const FightData& fight, FightAnimEvent& e) {
    e.target = fight.GetCharacter(e.targetID);
    e.injurer = fight.GetCharacter(e.injurerID);
}

// Events whose type has no overload of its own land here and change nothing.
bool FightMirror::Apply(FightData&, FightAnimEvent&) {
    return true;
}

bool FightMirror::Apply(FightData& fight, CharacterAnimEvent& e) {
    if (e.characterAnimType == CharacterAnimType::Create) {
        fight.CreateMonster(e);
        // The new character can be found only now that it is in the list, so the ids are looked up
        // once more.
        Resolve(fight, e);
    } else if (e.characterAnimType == CharacterAnimType::Escape) {
        if (!HasTarget(e)) return false;
        e.target->escape = true;
    } else if (e.characterAnimType == CharacterAnimType::Hide) {
        if (!HasTarget(e)) return false;
        e.target->hide = e.hide;
    }
    return true;
}

bool FightMirror::Apply(FightData&, BuffAnimEvent& e) {
    if (!HasTarget(e)) return false;
    e.buff = e.target->GetBuff(e.buffID);  // a loss may remove it
    e.target->ChangeBuff(e.buffID, e.count, e.buffTime);
    // A gain may just have created the buff, so it is fetched again. After a loss the earlier
    // pointer stays: 2 stacks with a count of -2 leave the target without the buff, but the event
    // still has it.
    if (e.count >= 0) e.buff = e.target->GetBuff(e.buffID);
    return true;
}

bool FightMirror::Apply(FightData& fight, PetAnimEvent& e) {
    if (e.petEventType == PetEventType::CountChange) fight.ChangePet(e);
    return true;
}

bool FightMirror::Apply(FightData& fight, CardAnimEvent& e) {
    const bool isCreated = e.cardEventType == CardEventType::Create;
    if (isCreated) fight.ChangeCard(e);
    // A shown card that isn't one of the fight's is built from the event and joins no pile. A
    // shuffle concerns no single card and leaves e.card as it is.
    if (e.cardEventType == CardEventType::Show && !e.existCard)
        e.card = fight.CreateCardIns(e);
    else if (e.cardEventType != CardEventType::Shuffle)
        e.card = fight.GetCard(e.cardID);
    if (!isCreated) fight.ChangeCard(e);
    return true;
}

bool FightMirror::Apply(FightData& fight, NumberChangeAnimEvent& e) {
    switch (e.numberChangeType) {
        case NumberChangeType::ActionPoint:
            // Action points belong to the fight, so no target is needed.
            fight.actionPoints = SafeAdd(fight.actionPoints, e.changeNumber);
            return true;
        case NumberChangeType::MaxActionPoint:
            fight.maxActionPoints = SafeAdd(fight.maxActionPoints, e.changeNumber);
            return true;
        case NumberChangeType::Hp:
        case NumberChangeType::MaxHp:
            Guard("OnNumberChangeAnimEvent ",
                  [&] { ChangeLife(*e.target, e.numberChangeType, e.changeNumber); });
            return true;
        case NumberChangeType::Armor:
            if (!HasTarget(e)) return false;
            e.target->armor = SafeAdd(e.target->armor, e.changeNumber);
            return true;
        default:
            return true;
    }
}

// Every bite counts, so that the last one leaves no bait.
bool FightMirror::Apply(FightData&, TrapAnimEvent& e) {
    if (!HasTarget(e)) return false;
    if (e.trapChangeType == TrapChangeType::Add) {
        // A new trap takes the event's bait as its start, while the other branches add it as a
        // change.
        e.target->AddTrap(e.trapKey, e.trapID)->bait = e.bait;
    } else if (e.trapChangeType == TrapChangeType::Remove) {
        e.target->RemoveTrap(e.trapID, e.bait, e.trapChangeType);
    } else if (const Ptr<FightTrapInfo> trap = e.target->GetTrap(e.trapID)) {
        trap->bait = SafeAdd(trap->bait, e.bait);
    }
    // Looked up after the change, so this is null once the trap is gone.
    e.trap = e.target->GetTrap(e.trapID);
    return true;
}

// The run's relics show the count between the fights.
bool FightMirror::Apply(FightData& fight, RelicAnimEvent& e) {
    const Ptr<GameRelicInfo> relic = fight.GetRelic(e.key);
    // An unknown relic leaves nothing to change and still counts as handled.
    if (!relic) return true;
    relic->count = SafeAdd(relic->count, e.countChange);
    // The run takes over the finished count: 3 with a change of -1 gives 2 in both places.
    if (const Ptr<GameData>& run = Player::GetGameData())
        for (const auto& owned : run->roleInfo->relicInfos)
            if (owned->key == e.key) owned->count = relic->count;
    return true;
}

bool FightMirror::Apply(FightData& fight, TurnAnimEvent& e) {
    fight.turnIndex = e.turnIndex;
    return true;
}

bool FightMirror::Apply(FightData&, IntentionAnimEvent& e) {
    if (!e.target) Logger::Log(Concat("ReceviceIntention e.target == null ", e.targetID));
    return bool(e.target);
}

// The choice stays open until the player has answered. One without a card needs no answer.
bool FightMirror::Apply(FightData& fight, SelectCardAnimEvent& e) {
    fight.selectCardHandle = nullptr;
    // The fields go in by position, and SelectCardHandle has max before min while the event has
    // min first. Both are int, so a swap would compile unnoticed.
    if (e.max > 0)
        fight.selectCardHandle =
            MakePtr<SelectCardHandle>(SelectCardHandle{e.cards, e.max, e.min, e.canCancel, e.content});
    return true;
}
