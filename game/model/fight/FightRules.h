#pragma once

// The beginnings of fight rules on the device: what cards, buffs, traps and attacks would raise, and the
// moments at which they could act. The server plays the fights, so nothing creates these; fight events can
// be made from them.

#include "game/model/fight/FightCardInfo.h"
#include "game/model/fight/FightCharacterBase.h"

struct FightEvent {
    Cause cause = Cause::System;
    Ptr<FightCharacterBase> target;
    Ptr<FightCharacterBase> injurer;
    bool isCease = false;  // stopped

    // Everything but whether it was stopped.
    void CopyValue(const FightEvent& e);
};

struct AttackEvent : FightEvent {
    int damage = 0;
    int ignoreTrap = 0;
    bool isBreakArmor = false;
};

struct PropertyEvent : FightEvent {
    int changeNumber = 0;
};

struct BuffEvent : FightEvent {
    std::string buffID;
    int count = 0;
    int time = 0;
    Ptr<FightBuffInfo> buff;
};

struct TrapEvent : FightEvent {
    TrapChangeType trapChangeType = TrapChangeType::Add;
    std::string trapID;
    int bait = 0;
    Ptr<FightTrapInfo> trap;
};

struct CardEvent : FightEvent {
    CardEventType eventType = CardEventType::Shuffle;
    Ptr<FightCardInfo> card;
};

struct Buff {
    void OnTurnStart() {}
};
struct Trap {};
struct RequestFightData {};

// The moments of a fight at which something could act.
struct IFightStart {
    virtual ~IFightStart() = default;
    virtual void OnFightStart() = 0;
};
struct ITurnStart {
    virtual ~ITurnStart() = default;
    virtual void OnTurnStart() = 0;
};
struct ITurnEnd {
    virtual ~ITurnEnd() = default;
    virtual void OnTurnStart() = 0;
};
struct IPutCard {
    virtual ~IPutCard() = default;
    virtual void OnPutCard() = 0;
};
struct IDisCard {
    virtual ~IDisCard() = default;
    virtual void OnDisCard() = 0;
};
struct IExpendCard {
    virtual ~IExpendCard() = default;
    virtual void OnExpendCard() = 0;
};
struct IAttack {
    virtual ~IAttack() = default;
    virtual void OnAttack() = 0;
};
struct IDefense {
    virtual ~IDefense() = default;
    virtual void OnDefense() = 0;
};
