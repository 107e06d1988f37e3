/*
 * Brings changes to the character, the pet, the attributes, the deck and the relics from the
 * server to the client's listeners. Every struct derives from Published, so listeners are reached
 * by record type and each kind of change can be handled on its own. Where a record holds both a
 * new value and a difference, the new value is the one to store. The three card records override
 * DispatchMessage because their cards need preparing; the others use the version from Published.
 */
#pragma once

// Changes of the run outside the fight events. They carry the new values; the client never computes them.

#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/run/GameRelicInfo.h"

// --- The character ---

struct GeneralHPChange2Client : Published<GeneralHPChange2Client> {
    // The value after the change. Healing from 40 to 46 gives a currentHp of 46 and a changeHP of
    // 6; adding the two would count the healing twice.
    int currentHp = 0;
    int changeHP = 0;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;
};
BOOST_DESCRIBE_STRUCT(GeneralHPChange2Client, (MessageClassInterface), (currentHp, changeHP, causeChangeType))

// changeHP is the change of the maximum.
struct GeneralMaxHPChange2Client : Published<GeneralMaxHPChange2Client> {
    int maxHP = 0;
    // Sent along with the new maximum, so the current value is taken from here and not worked out
    // from changeHP. Raising the maximum from 80 to 90 gives a changeHP of 10, whatever currentHp
    // is.
    int currentHp = 0;
    int changeHP = 0;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;
};
BOOST_DESCRIBE_STRUCT(GeneralMaxHPChange2Client, (MessageClassInterface),
                      (maxHP, currentHp, changeHP, causeChangeType))

struct GeneralMoneyChange2Client : Published<GeneralMoneyChange2Client> {
    int nowValue = 0;
    int changeMoney = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralMoneyChange2Client, (MessageClassInterface), (nowValue, changeMoney))

// --- The pet ---

struct GeneralPetLevelUp2Client : Published<GeneralPetLevelUp2Client> {
    // The level reached, with no difference beside it. A handler that needs the number of levels
    // gained has to compare it with the old level before overwriting that.
    int newLevel = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralPetLevelUp2Client, (MessageClassInterface), (newLevel))

struct GeneralPetMaxRemainChange2Client : Published<GeneralPetMaxRemainChange2Client> {
    // The maximum travels without the current value, unlike the character's HP, so a handler of
    // this record can't refresh both from it.
    int nowValue = 0;
    int changeValue = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralPetMaxRemainChange2Client, (MessageClassInterface), (nowValue, changeValue))

struct GeneralPetRemainChange2Client : Published<GeneralPetRemainChange2Client> {
    int nowValue = 0;
    int changeValue = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralPetRemainChange2Client, (MessageClassInterface), (nowValue, changeValue))

// --- The three attributes ---

struct GeneralSkillChange2Client : Published<GeneralSkillChange2Client> {
    // The same two fields appear in the strength and wisdom records. Only the record's type tells
    // which attribute changed, so the three can't be merged without adding a field that says so.
    int nowValue = 0;
    int changeValue = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralSkillChange2Client, (MessageClassInterface), (nowValue, changeValue))

struct GeneralStrengthChange2Client : Published<GeneralStrengthChange2Client> {
    int nowValue = 0;
    int changeValue = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralStrengthChange2Client, (MessageClassInterface), (nowValue, changeValue))

struct GeneralWisdomChange2Client : Published<GeneralWisdomChange2Client> {
    int nowValue = 0;
    int changeValue = 0;
};
BOOST_DESCRIBE_STRUCT(GeneralWisdomChange2Client, (MessageClassInterface), (nowValue, changeValue))

// --- The deck and the relics ---

struct GeneralCardsChange2Client : Published<GeneralCardsChange2Client> {
    // Starts as true, while addRelic in GeneralRelicChange2Client starts as false. Code that
    // builds either record should set the flag and not rely on the default.
    bool addCard = true;
    std::vector<Ptr<GameCardInfo>> cardInfos;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(GeneralCardsChange2Client, (MessageClassInterface),
                      (addCard, cardInfos, causeChangeType))

struct GeneralUpgradeCard2Client : Published<GeneralUpgradeCard2Client> {
    // Holds card objects and no add or remove flag: the cards stay in the deck and only their
    // state is new.
    std::vector<Ptr<GameCardInfo>> cardInfos;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(GeneralUpgradeCard2Client, (MessageClassInterface), (cardInfos, causeChangeType))

// The worn-out uses of the cards are restored.
struct GeneralRecoverCardAllLossCount2Client : Published<GeneralRecoverCardAllLossCount2Client> {
    // Carries no count of restored uses, so the new state has to be read from the cards
    // themselves.
    std::vector<Ptr<GameCardInfo>> cardInfos;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(GeneralRecoverCardAllLossCount2Client, (MessageClassInterface),
                      (cardInfos, causeChangeType))

struct GeneralRelicChange2Client : Published<GeneralRelicChange2Client> {
    // False stands for a relic that is taken away. There is no override of DispatchMessage here,
    // so the relic reaches the listeners just as it was received.
    bool addRelic = false;
    Ptr<GameRelicInfo> relicInfo;
    GameCauseChangeType causeChangeType = GameCauseChangeType::Event;
};
BOOST_DESCRIBE_STRUCT(GeneralRelicChange2Client, (MessageClassInterface),
                      (addRelic, relicInfo, causeChangeType))
