#pragma once

#include <memory>
#include <string>

#include "game/model/records/FightRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunRecords.h"

class Fight;
class Run;

// A fight of the run with what follows it: the reward, the boss's chest, the offer to rise again, or the end.
class FightRoom {
public:
    explicit FightRoom(Run& run);
    ~FightRoom();

    // A group for the room's kind, or the given one. `isInserted` fights belong to a story event.
    void Open(const std::string& group = "", bool isInserted = false);
    void ResumeReward();  // from a saved run

    void Receive(const ClientFightStart2Server& request);
    void Receive(const OperationPutCard2Server& request);
    void Receive(const OperationCanPut2Server& request);
    void Receive(const OperationSelectCard2Server& request);
    void Receive(const OperationUsePet2Server& request);
    void Receive(const OperationTargetChange2Server& request);
    void Receive(const OperationTurnEnd2Server& request);
    void Receive(const ResurgencePlayer2Server& request);
    void Receive(const SelectRewardItemsData2Server& request);
    void Receive(const RewardComplete2Server& request);

    void RefreshReward();  // other cards, after an advert

    // The fight; null when only its reward is left of it, after a restart. A scripted player reads it.
    Fight* GetFight() const { return fight.get(); }

private:
    template <class Operation>
    void Operate(Operation operation);
    void LookAtResult();
    void Win();
    void Escape();
    void Lose();
    void OfferReward();
    void DrawRewardCards(RewardItemsData& reward);
    void TakeEliteRelic();

    Run& run;
    std::unique_ptr<Fight> fight;
    MonsterType foes = MonsterType::LittleMonsters;  // what kind of fight they make
    bool isInserted = false;
    bool isSettled = false;  // the result has been acted on
};
