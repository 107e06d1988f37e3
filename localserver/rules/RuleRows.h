#pragma once

// The tables that only the server reads: what cards, relics, buffs, traps and pets do. Their texts are rules,
// see Rule.h.

#include "framework/data/tables/TableRow.h"

// Put is done when the card is played, Hold at the end of each turn in which it stays in the hand.
struct CardRule : TableRow<CardRule> {
    std::string m_key;
    std::string m_Put;
    std::string m_Hold;
};
BOOST_DESCRIBE_STRUCT(CardRule, (DataGenerateBase), (m_key, m_Put, m_Hold))

// Get is when the relic is found: its steps then change the run, as those of events do. All others are moments of
// a fight; Card is any card that has been played, Attack to Treasure one of that type.
enum class RelicMoment {
    None,
    Get,
    FightStart,
    TurnStart,
    TurnEnd,
    FightWin,
    Card,
    Attack,
    Skill,
    Defense,
    Disturb,
    Treasure,
    Hurt,
    Death,
    Kill,
    Shuffle,
};
BOOST_DESCRIBE_ENUM(RelicMoment, None, Get, FightStart, TurnStart, TurnEnd, FightWin, Card, Attack, Skill,
                    Defense, Disturb, Treasure, Hurt, Death, Kill, Shuffle)

enum class RelicGift {
    Energy,    // action points a turn
    Draw,      // cards a turn
    Gold,      // percent more after a fight
    Rest,      // life at a bonfire
    Choice,    // cards to choose from after a fight
    Discount,  // percent in shops
};
BOOST_DESCRIBE_ENUM(RelicGift, Energy, Draw, Gold, Rest, Choice, Discount)

// A relic does its steps at every m_Every-th moment of the kind m_When; with 0 only once in the run. m_Gives are
// lasting numbers, each behind a RelicGift: "Energy 1;Draw 1".
struct RelicRule : TableRow<RelicRule> {
    std::string m_key;
    RelicMoment m_When = RelicMoment::None;
    int m_Every = 1;
    std::string m_Steps;
    std::string m_Gives;
};
BOOST_DESCRIBE_STRUCT(RelicRule, (DataGenerateBase), (m_key, m_When, m_Every, m_Steps, m_Gives))

enum class BuffMoment { None, TurnStart, TurnEnd, Hit };
BOOST_DESCRIBE_ENUM(BuffMoment, None, TurnStart, TurnEnd, Hit)

// A buff changes the damage that its owner deals and takes (in percent), does its steps at a moment of the
// owner's, and fades by a number or by half at the end of the owner's turn. With the fade "Time" it doesn't
// stack: its amounts are the rounds that it lasts.
struct BuffRule : TableRow<BuffRule> {
    std::string m_key;
    BuffMoment m_When = BuffMoment::None;
    std::string m_Steps;
    std::string m_Fade;
    int m_Deal = 0;
    int m_Take = 0;
    bool m_StopsTurn = false;
    bool m_StopsAttack = false;
    bool m_KeepsArmor = false;
};
BOOST_DESCRIBE_STRUCT(BuffRule, (DataGenerateBase),
                      (m_key, m_When, m_Steps, m_Fade, m_Deal, m_Take, m_StopsTurn, m_StopsAttack,
                       m_KeepsArmor))

// Done to the enemy that eats the last of a trap's bait.
struct TrapRule : TableRow<TrapRule> {
    std::string m_key;
    std::string m_Steps;
};
BOOST_DESCRIBE_STRUCT(TrapRule, (DataGenerateBase), (m_key, m_Steps))

// The skills of a pet, numbered from 1. Their amounts name the number columns of the pet.
struct PetRule : TableRow<PetRule> {
    std::string m_key;
    std::string m_Skill_1;
    std::string m_Skill_2;
    std::string m_Skill_3;
};
BOOST_DESCRIBE_STRUCT(PetRule, (DataGenerateBase), (m_key, m_Skill_1, m_Skill_2, m_Skill_3))

// What a gift code brings: "Coin 200;CardPackage 2 CardBag".
struct GiftCodeRule : TableRow<GiftCodeRule> {
    std::string m_key;
    std::string m_Rewards;
};
BOOST_DESCRIBE_STRUCT(GiftCodeRule, (DataGenerateBase), (m_key, m_Rewards))

// What a profession starts a run with, beside its row of the client's table.
struct ProfessionRule : TableRow<ProfessionRule> {
    std::string m_key;
    std::vector<std::string> m_Cards;
};
BOOST_DESCRIBE_STRUCT(ProfessionRule, (DataGenerateBase), (m_key, m_Cards))

// A level of a chapter: its map, its monsters by kind of room, and how strong they are (in percent).
struct LevelRule : TableRow<LevelRule> {
    std::string m_key;
    std::string m_MapSetting;
    std::vector<std::string> m_LittleMonsters;
    std::vector<std::string> m_LittleBoss;
    std::vector<std::string> m_Boss;
    int m_Life = 100;
    int m_Damage = 100;
    // For the tutorial: the monsters of the first room, and the cards that are drawn first there.
    std::string m_FirstFight;
    std::vector<std::string> m_FirstHand;
};
BOOST_DESCRIBE_STRUCT(LevelRule, (DataGenerateBase),
                      (m_key, m_MapSetting, m_LittleMonsters, m_LittleBoss, m_Boss, m_Life, m_Damage,
                       m_FirstFight, m_FirstHand))

// The enumerations that columns of these tables name.
void RegisterRuleTypes();
