#pragma once

// Records that open, drive and end a fight. What happens in between arrives as fight events.

#include "game/model/Enumerations.h"
#include "game/model/fight/FightData.h"
#include "game/model/records/MessageClassInterface.h"

// --- Start and end ---

struct FightStart2Client : Published<FightStart2Client> {
    Ptr<FightData> fightData;
};
BOOST_DESCRIBE_STRUCT(FightStart2Client, (MessageClassInterface), (fightData))

// The stage is ready: from now on the server sends fight events.
struct ClientFightStart2Server {};
BOOST_DESCRIBE_STRUCT(ClientFightStart2Server, (), ())

// --- What the player does ---

// Asks whether a card can be played on a target.
struct OperationCanPut2Server {
    int targetID = 0;
    int cardID = 0;
};
BOOST_DESCRIBE_STRUCT(OperationCanPut2Server, (), (targetID, cardID))

struct OperationCanPut2Client : Published<OperationCanPut2Client> {
    int targetID = 0;
    int cardID = 0;
    bool canPut = false;
};
BOOST_DESCRIBE_STRUCT(OperationCanPut2Client, (MessageClassInterface), (targetID, cardID, canPut))

struct OperationPutCard2Server {
    int cardID = 0;
    int targetID = 0;
};
BOOST_DESCRIBE_STRUCT(OperationPutCard2Server, (), (cardID, targetID))

struct OperationSelectCard2Server {
    std::vector<int> cardIDs;
    bool cancel = false;
};
BOOST_DESCRIBE_STRUCT(OperationSelectCard2Server, (), (cardIDs, cancel))

struct OperationTargetChange2Server {
    int targetID = 0;
};
BOOST_DESCRIBE_STRUCT(OperationTargetChange2Server, (), (targetID))

struct OperationTurnEnd2Server {};
BOOST_DESCRIBE_STRUCT(OperationTurnEnd2Server, (), ())

struct OperationUsePet2Server {
    int targetID = 0;
    int skillID = 0;
};
BOOST_DESCRIBE_STRUCT(OperationUsePet2Server, (), (targetID, skillID))

struct GameFightFinished2Client : Published<GameFightFinished2Client> {
    FightResult fightResult = FightResult::None;
};
BOOST_DESCRIBE_STRUCT(GameFightFinished2Client, (MessageClassInterface), (fightResult))
