#pragma once

#include "base/Ptr.h"
#include "base/Value.h"
#include "framework/core/IApplicationStatus.h"

class FightScene;
struct FightCardInfo;
struct FightCharacterBase;
struct FightData;
struct GameData;
struct OperationCanPut2Client;
struct RewardComplete2Client;
struct RewardItemData2Client;

// Why a card can't be played: too few action points, no target, or the card forbids it.
enum class NoPutType { None, Action, Target, Unknow };

// The status in which a fight is played. It builds the stage and sends what the player does. From its
// creation on, whatever status is current, it applies each of the server's fight events to the fight's data;
// while the stage stands, it then passes the event on to the show. The data is therefore always ahead of the
// screen.
class FightStatus : public IApplicationStatus {
public:
    static constexpr const char* c_TalkNoPhy = "UI/FightWindow/NoPhy";
    static constexpr const char* c_TalkContPut = "UI/FightWindow/ContPut";
    static constexpr const char* c_TalkNoTarget = "UI/FightWindow/NoTarget";

    const Ptr<FightData>& GetFightData() const { return fightData; }

    // --- What the player does. A null target is sent as -1.
    void PutCard(int cardID, int targetID);
    void SendTarget(const Ptr<FightCharacterBase>& target);
    void UsePet(const Ptr<FightCharacterBase>& target, int skillId);
    void EndTurn();
    void SendCanPut(const Ptr<FightCardInfo>& card, const Ptr<FightCharacterBase>& target);
    // Why the card can't be played now, if so; with log set a hint tells the player.
    NoPutType GetCanPut(const Ptr<FightCardInfo>& card, bool log, const Ptr<FightCharacterBase>& target);

    // Hooks that nothing needs so far.
    void AnimFinish() {}
    void Discard(const Ptr<FightCardInfo>& /*card*/) {}

    void OnCreate() override;
    void OnEnterStatus() override;
    void OnExitStatus() override;

private:
    void ShowFight(const GameData& run);
    void KeepTarget();
    void LeaveWithoutFight();
    void RaiseTargetGuides();

    template <class... Events>
    void ListenToFightEvents();
    template <class Event>
    void OnFightEvent(const Ptr<Event>& e);
    void OnCanPut(const Ptr<OperationCanPut2Client>& e);
    void OnReward(const Ptr<RewardItemData2Client>& e);
    void OnRewardComplete(const Ptr<RewardComplete2Client>& e);

    Ptr<FightData> fightData;
    Ptr<FightScene> fightScene;
    Ptr<FightCharacterBase> lastTarget;  // when the stage was left
};
BOOST_DESCRIBE_STRUCT(FightStatus, (IApplicationStatus), ())
