#include "game/model/ModelTypes.h"

#include "game/model/fight/FightCardInfo.h"
#include "game/model/fight/FightCharacterBase.h"
#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/PublishedDispatch.h"

// Records of a fight.
void RegisterFightTypes() {
    Types::Register<FightCardInfo>("FightCardInfo");
    Types::Register<FightBuffInfo>("FightBuffInfo");
    Types::Register<FightTrapInfo>("FightTrapInfo");
    Types::Register<FightCharacterBase>("FightCharacterBase");
    Types::Register<SelectCardHandle>("SelectCardHandle");
    Types::Register<FightData>("FightData");
    Types::Register<FightAnimEvent>("FightAnimEvent");
    Types::Register<CardAnimEvent>("CardAnimEvent");
    Types::Register<NumberChangeAnimEvent>("NumberChangeAnimEvent");
    Types::Register<BuffAnimEvent>("BuffAnimEvent");
    Types::Register<TrapAnimEvent>("TrapAnimEvent");
    Types::Register<CharacterAnimEvent>("CharacterAnimEvent");
    Types::Register<RelicAnimEvent>("RelicAnimEvent");
    Types::Register<TurnAnimEvent>("TurnAnimEvent");
    Types::Register<IntentionAnimEvent>("IntentionAnimEvent");
    Types::Register<PetAnimEvent>("PetAnimEvent");
    Types::Register<SelectCardAnimEvent>("SelectCardAnimEvent");
    Types::Register<AnimControlEvent>("AnimControlEvent");
    Types::Register<FightStart2Client>("FightStart2Client");
    Types::Register<ClientFightStart2Server>("ClientFightStart2Server");
    Types::Register<OperationCanPut2Server>("OperationCanPut2Server");
    Types::Register<OperationCanPut2Client>("OperationCanPut2Client");
    Types::Register<OperationPutCard2Server>("OperationPutCard2Server");
    Types::Register<OperationSelectCard2Server>("OperationSelectCard2Server");
    Types::Register<OperationTargetChange2Server>("OperationTargetChange2Server");
    Types::Register<OperationTurnEnd2Server>("OperationTurnEnd2Server");
    Types::Register<OperationUsePet2Server>("OperationUsePet2Server");
    Types::Register<GameFightFinished2Client>("GameFightFinished2Client");
}
