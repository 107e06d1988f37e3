#pragma once

// What happens in a fight, as the server reports it. Each event belongs to a group; an AnimControlEvent with
// the group's number closes it, and only then it is shown. Before that the fight status has brought the
// fight's data up to date and filled in whom and what an event is about.

#include "game/model/fight/FightCardInfo.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/records/MessageClassInterface.h"

struct BuffEvent;
struct CardEvent;
struct FightEvent;
struct TrapEvent;

struct FightAnimEvent : Published<FightAnimEvent> {
    EffectType effectType = EffectType::Character;  // always sent: the c_kind of the record's class
    bool jump = false;                              // shown at once instead of with the group
    int animGroup = 0;
    std::string effectID;  // the row of effects, sounds and waits; may be empty
    int targetID = 0;      // whom it happens to
    int injurerID = 0;     // who does it

    // Not sent: the characters of these ids.
    Ptr<FightCharacterBase> target;
    Ptr<FightCharacterBase> injurer;
};
BOOST_DESCRIBE_STRUCT(FightAnimEvent, (MessageClassInterface),
                      (effectType, jump, animGroup, effectID, targetID, injurerID))

struct CardAnimEvent : Published<CardAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Card;

    int cardID = 0;
    CardEventType cardEventType = CardEventType::Shuffle;
    std::string cardKey;
    CreateCardPosition position = CreateCardPosition::Hand;  // the pile of a created card
    int level = 0;
    // The card after the event
    int cost = 0;
    int costChange = 0;
    bool canPut = false;
    int limitChange = 0;  // a created card's limit; otherwise the change of the limit or of the loss count
    std::optional<std::vector<std::string>> describe;  // its values: key, value, key, value...
    bool existCard = false;  // Put: the card is consumed. Show: it is one of the fight's cards.
    std::string describeKey;

    Ptr<FightCardInfo> card;  // not sent

    CardAnimEvent() = default;
    explicit CardAnimEvent(const CardEvent& e);
};
BOOST_DESCRIBE_STRUCT(CardAnimEvent, (FightAnimEvent),
                      (cardID, cardEventType, cardKey, position, level, cost, costChange, canPut, limitChange,
                       describe, existCard, describeKey))

struct NumberChangeAnimEvent : Published<NumberChangeAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::NumberChange;

    NumberChangeType numberChangeType = NumberChangeType::Hp;
    int changeNumber = 0;
    int index = 0;

    NumberChangeAnimEvent() = default;
    NumberChangeAnimEvent(const FightEvent& e, NumberChangeType type, int change);
};
BOOST_DESCRIBE_STRUCT(NumberChangeAnimEvent, (FightAnimEvent), (numberChangeType, changeNumber, index))

struct BuffAnimEvent : Published<BuffAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::BuffChange;

    BuffChangeType changeType = BuffChangeType::Add;
    std::string buffID;
    int count = 0;     // change of the stacks
    int buffTime = 0;  // turns left after the event

    Ptr<FightBuffInfo> buff;  // not sent

    BuffAnimEvent() = default;
    explicit BuffAnimEvent(const BuffEvent& e);
};
BOOST_DESCRIBE_STRUCT(BuffAnimEvent, (FightAnimEvent), (changeType, buffID, count, buffTime))

struct TrapAnimEvent : Published<TrapAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::TrapChange;

    std::string trapKey;
    int trapID = 0;
    TrapChangeType trapChangeType = TrapChangeType::Add;
    int bait = 0;  // change of the bait

    Ptr<FightTrapInfo> trap;  // not sent

    TrapAnimEvent() = default;
    explicit TrapAnimEvent(const TrapEvent& e);
};
BOOST_DESCRIBE_STRUCT(TrapAnimEvent, (FightAnimEvent), (trapKey, trapID, trapChangeType, bait))

struct CharacterAnimEvent : Published<CharacterAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Character;

    CharacterAnimType characterAnimType = CharacterAnimType::Attack;
    bool isChoke = false;
    float time = 0;
    bool hide = false;                  // the new state after a Hide
    Ptr<FightCharacterBase> character;  // the new character of a Create
};
BOOST_DESCRIBE_STRUCT(CharacterAnimEvent, (FightAnimEvent),
                      (characterAnimType, isChoke, time, hide, character))

struct RelicAnimEvent : Published<RelicAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Relic;

    std::string key;
    int countChange = 0;
    RelicAnimType relicAnimType = RelicAnimType::CountChange;

    RelicAnimEvent() { effectType = c_kind; }
};
BOOST_DESCRIBE_STRUCT(RelicAnimEvent, (FightAnimEvent), (key, countChange, relicAnimType))

struct TurnAnimEvent : Published<TurnAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Turn;

    TurnAnimType turnAnimType = TurnAnimType::FightStart;
    int turnIndex = 0;  // 0: the player's turn
    FightResult fightResult = FightResult::None;

    TurnAnimEvent() { effectType = c_kind; }
};
BOOST_DESCRIBE_STRUCT(TurnAnimEvent, (FightAnimEvent), (turnAnimType, turnIndex, fightResult))

// The target announces what it will do next.
struct IntentionAnimEvent : Published<IntentionAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Intention;

    IntentionType intentionType = IntentionType::Attack_Low;
    int damage = 0;  // a hit
    int count = 0;   // hits

    IntentionAnimEvent() { effectType = c_kind; }
};
BOOST_DESCRIBE_STRUCT(IntentionAnimEvent, (FightAnimEvent), (intentionType, damage, count))

struct PetAnimEvent : Published<PetAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Pet;

    PetEventType petEventType = PetEventType::CountChange;
    int countChange = 0;
    bool canUse = false;

    PetAnimEvent() { effectType = c_kind; }
};
BOOST_DESCRIBE_STRUCT(PetAnimEvent, (FightAnimEvent), (petEventType, countChange, canUse))

// The player has to choose cards.
struct SelectCardAnimEvent : Published<SelectCardAnimEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::SelectCard;

    std::vector<Ptr<FightCardInfo>> cards;
    int min = 0;
    int max = 0;
    bool canCancel = false;
    std::string content;  // the prompt
};
BOOST_DESCRIBE_STRUCT(SelectCardAnimEvent, (FightAnimEvent), (cards, min, max, canCancel, content))

// Closes the group of its number.
struct AnimControlEvent : Published<AnimControlEvent, FightAnimEvent> {
    static constexpr EffectType c_kind = EffectType::Control;

    AnimControlEvent() { effectType = c_kind; }
};
BOOST_DESCRIBE_STRUCT(AnimControlEvent, (FightAnimEvent), ())
