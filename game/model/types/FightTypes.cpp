/*
 * Passes the types of a fight to the type registry, one call per type and without extra options.
 * The state of a fight comes first, then the animation events, and last the messages whose names
 * end in 2Client or 2Server. The calls share no variable and nothing guards against a repeat, so
 * running the function twice makes all the registrations twice. A type added to the list needs its
 * header among the includes.
 */
#include "game/model/ModelTypes.h"

#include "game/model/fight/FightCardInfo.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/PublishedDispatch.h"

// Records of a fight.
void RegisterFightTypes() {
    Types::Register<FightCardInfo>();
    Types::Register<FightBuffInfo>();
    Types::Register<FightTrapInfo>();
    Types::Register<FightCharacterBase>();
    Types::Register<SelectCardHandle>();
    Types::Register<FightData>();
    Types::Register<FightAnimEvent>();
    Types::Register<CardAnimEvent>();
    Types::Register<NumberChangeAnimEvent>();
    Types::Register<BuffAnimEvent>();
    Types::Register<TrapAnimEvent>();
    Types::Register<CharacterAnimEvent>();
    Types::Register<RelicAnimEvent>();
    Types::Register<TurnAnimEvent>();
    Types::Register<IntentionAnimEvent>();
    Types::Register<PetAnimEvent>();
    Types::Register<SelectCardAnimEvent>();
    Types::Register<AnimControlEvent>();
    Types::Register<FightStart2Client>();
    Types::Register<ClientFightStart2Server>();
    Types::Register<OperationCanPut2Server>();
    Types::Register<OperationCanPut2Client>();
    Types::Register<OperationPutCard2Server>();
    Types::Register<OperationSelectCard2Server>();
    Types::Register<OperationTargetChange2Server>();
    Types::Register<OperationTurnEnd2Server>();
    Types::Register<OperationUsePet2Server>();
    Types::Register<GameFightFinished2Client>();
}
