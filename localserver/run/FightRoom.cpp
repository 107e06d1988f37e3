/*
 * Plays one fight of a run and deals with its outcome. Open picks the monsters and starts the
 * fight; the player's moves then go through Operate, which looks at the result after each of them
 * and leads on to a reward, an escape, an offer to revive or the end of the run. What must outlast
 * a restart is in the run's record, while the fight object, the kind of foes and the flags live
 * here. The reward stays open until RewardComplete clears it together with the fight and hands
 * over to the story event, the chest or the map.
 */
#include "localserver/run/FightRoom.h"

#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/fight/Fight.h"
#include "localserver/run/Run.h"

namespace {

// Paid from the account's coins, not from the money of the run.
constexpr int c_revivePrice = 100;
// Holds for the whole run, because the counter is in the run's record and not in the fight.
constexpr int c_mostRevives = 1;
constexpr int c_eliteGold = 150;  // percent of what the monsters drop

// Moves those of the cards that the deck has to its top, so that they are drawn in this order.
void StackDeck(FightData& fight, const std::vector<std::string>& keys) {
    // The top of the deck is its back. Each card found is swapped to just below those already
    // placed and leaves the searched range, so a key listed twice takes two different copies. Keys
    // A, B make the deck end in B, A. A key that the deck lacks is skipped.
    auto unstacked = fight.deck.end();
    for (const std::string& key : keys) {
        const auto found =
            std::find_if(fight.deck.begin(), unstacked, [&](const auto& card) { return card->key == key; });
        if (found != unstacked) std::iter_swap(found, --unstacked);
    }
}

}  // namespace

FightRoom::FightRoom(Run& run) : run(run) {}

FightRoom::~FightRoom() = default;

void FightRoom::Open(const std::string& group, bool inserted) {
    const LevelRule& level = run.Level();
    std::string key = group;
    std::string& scripted = run.GetWorld().script.nextMonsters;
    // A scripted group goes before even the given one. The exchange empties it, so it serves for
    // one fight.
    if (!scripted.empty()) key = std::exchange(scripted, "");
    // The level's fixed first fight needs a map without a passed node, and neither a given nor a
    // scripted group.
    const bool isFixed =
        key.empty() && !level.m_FirstFight.empty() && run.Data().mapRuntimeData->passNodeIDs.empty();
    if (isFixed) key = level.m_FirstFight;
    // The boss was already drawn when the level was set up and is in the record; the other groups
    // are drawn now.
    if (key.empty())
        key = run.Room() == MapItemType::Boss         ? run.Data().mapRuntimeData->levelBossKey
              : run.Room() == MapItemType::LittleBoss ? run.GetDice().Pick(level.m_LittleBoss)
                                                      : run.GetDice().Pick(level.m_LittleMonsters);
    isInserted = inserted;
    isSettled = false;
    foes = run.Tables().groups.Get(key).m_monsterType;
    fight = std::make_unique<Fight>(run.Tables(), run.GetDice(), run.Data(), run.Out(), key, run.Power());
    if (isFixed) StackDeck(*fight->GetData(), level.m_FirstHand);
    // The record shares the fight's data. As long as this is set without a reward, Run::GetSaved
    // goes back to the state from before the fight.
    run.Data().fightData = fight->GetData();
    FightStart2Client start;
    start.fightData = fight->GetData();
    run.Out().Send(start);
}

void FightRoom::ResumeReward() {
    // The flag and the kind of foes are not in the record, but RewardComplete needs both: one to
    // know where to go on, the other for the elite's relic. The fight's data is still there,
    // because it is dropped together with the reward.
    const Ptr<EventRuntimeData>& story = run.Data().eventData->eventRuntimeData;
    isInserted = story && story->insertGameType == DialogInsertGameType::Fight;
    foes = run.Tables().groups.Get(run.Data().fightData->randomMonsterKey).m_monsterType;
}

template <class Operation>
void FightRoom::Operate(Operation operation) {
    if (!fight) return;
    operation(*fight);
    // Has to stay the last step: settling the result can destroy the fight or end the run.
    LookAtResult();
}

void FightRoom::Receive(const ClientFightStart2Server&) {
    Operate([](Fight& fight) { fight.Begin(); });
}
void FightRoom::Receive(const OperationPutCard2Server& request) {
    Operate([&](Fight& fight) { fight.PutCard(request.cardID, request.targetID); });
}
void FightRoom::Receive(const OperationCanPut2Server& request) {
    // This only asks and plays nothing, so it goes past Operate and the result isn't looked at.
    if (!fight) return;
    OperationCanPut2Client answer;
    answer.cardID = request.cardID;
    answer.targetID = request.targetID;
    answer.canPut = fight->CanPut(request.cardID, request.targetID);
    run.Out().Send(answer);
}
void FightRoom::Receive(const OperationSelectCard2Server& request) {
    Operate([&](Fight& fight) { fight.SelectCards(request.cardIDs, request.cancel); });
}
void FightRoom::Receive(const OperationUsePet2Server& request) {
    Operate([&](Fight& fight) { fight.UsePet(request.targetID, request.skillID); });
}
void FightRoom::Receive(const OperationTargetChange2Server& request) {
    if (fight) fight->SetTarget(request.targetID);
}
void FightRoom::Receive(const OperationTurnEnd2Server&) {
    Operate([](Fight& fight) { fight.EndTurn(); });
}

void FightRoom::LookAtResult() {
    // Moves can still arrive after the last blow. Without the flag, each of them would count the
    // kills and deal the reward again.
    if (isSettled || fight->GetResult() == FightResult::None) return;
    isSettled = true;
    if (fight->GetResult() == FightResult::PlayerWin) return Win();
    fight->GetResult() == FightResult::PlayerEscape ? Escape() : Lose();
}

void FightRoom::Win() {
    SettlementData& figures = run.Figures();
    AccountChanges progress(run.Tables(), run.GetAccount());
    // For the account's deeds, whatever isn't a Boss counts as a monster, little bosses included.
    for (const std::string& key : fight->GetKilled()) {
        MonsterType type = run.Tables().monsters.Get(key).m_monsterType;
        figures.killLittleMonsterCount += type == MonsterType::LittleMonsters;
        figures.killBossCount += type == MonsterType::Boss;
        progress.Count(type == MonsterType::Boss ? Deed::KillBoss : Deed::KillMonster);
    }
    figures.killLittleBossCount += foes == MonsterType::LittleBoss;  // a pack counts as one
    // The last boss brings neither reward nor chest. PassNode isn't reached either, so End adds
    // this node and level itself.
    if (run.Room() == MapItemType::Boss && run.IsLastLevel()) return run.End(true);
    GameFightFinished2Client finished;
    finished.fightResult = FightResult::PlayerWin;
    run.Out().Send(finished);
    OfferReward();
}

// No reward, but the way is free.
void FightRoom::Escape() {
    // Cleared before the way goes on, or a save would still take the run back to before the fight.
    run.Data().fightData = nullptr;
    fight = nullptr;
    isInserted ? run.event.EndFight(true) : run.PassNode();
    GameFightFinished2Client finished;
    finished.fightResult = FightResult::PlayerEscape;
    run.Out().Send(finished);
}

void FightRoom::Lose() {
    ResurgenceStateData& revives = *run.Data().resurgenceStateData;
    // Also offered to a player without the coins: the store sells them.
    if (revives.resurgenceTimes >= c_mostRevives) return run.End(false);
    // The stored offer is what allows the player's answer. The fight is kept, so that it can go on
    // after a revive.
    revives.resurgenceNowData = MakePtr<ResurgenceNowData>();
    revives.resurgenceNowData->coin = c_revivePrice;
    AskResurgence2Client offer;
    offer.data = revives.resurgenceNowData;
    run.Out().Send(offer);
}

void FightRoom::Receive(const ResurgencePlayer2Server& request) {
    ResurgenceStateData& revives = *run.Data().resurgenceStateData;
    if (!fight || !revives.resurgenceNowData) return;
    int price = revives.resurgenceNowData->coin;
    // Withdrawn at once, so that a second answer finds no offer and can't pay twice.
    revives.resurgenceNowData = nullptr;
    ResurgencePlayer2Client answer;
    // The exact price is enough: 100 coins buy the revive. With 99 the run ends, just as if the
    // player had declined.
    answer.successState = request.resurgence && run.GetAccount().data->coin >= price;
    if (answer.successState) {
        ++revives.resurgenceTimes;
        AccountChanges(run.Tables(), run.GetAccount()).ChangeCoin(-price, UserCauseChangeType::Resurgence);
        // Comes after the counter was raised, because the count is copied into the remembered
        // state.
        run.RememberRevive();
    }
    run.Out().Send(answer);
    if (!answer.successState) return run.End(false);
    // A second defeat has to be settled, too. With the flag still set, it would go unnoticed.
    isSettled = false;
    Operate([](Fight& fight) { fight.Revive(); });
}

void FightRoom::OfferReward() {
    auto reward = MakePtr<RewardItemsData>();
    for (const std::string& key : fight->GetKilled())
        reward->money += run.Tables().monsters.Get(key).m_dropMoney;
    const int percent = foes == MonsterType::LittleBoss ? c_eliteGold : 100;
    // Each division rounds down. Drops of 33 from a little boss give 33 * 150 / 100 = 49, and a
    // relic bonus of 20 percent makes that 49 * 120 / 100 = 58.
    reward->money = reward->money * percent / 100 * (100 + run.Changes().RelicGives(RelicGift::Gold)) / 100;
    reward->cardSelectNum = 1;
    const Ptr<GamePetInfo>& pet = run.Data().roleInfo->pet;
    const bool isTired = pet && pet->CanAddRemainCount();
    reward->petRemainRecover = isTired && foes != MonsterType::LittleMonsters ? 1 : 0;
    reward->adPlayData = run.Data().GetADPlayData("FightFinishSelectCard");
    // Stored first, because RefreshReward takes the reward from the record.
    run.Data().rewardData->rewardItemsData = reward;
    RefreshReward();
}

void FightRoom::DrawRewardCards(RewardItemsData& reward) {
    for (const auto& row : run.Tables().rewardCards.rows) {
        // The first fitting row wins, and a negative level fits all levels. A row for one level
        // must therefore stand before a general one for the same foes.
        if (row->m_monsterType != foes || (row->m_level >= 0 && row->m_level != run.Data().level)) continue;
        int count = run.Data().rewardData->rewardCardNumber + run.Changes().RelicGives(RelicGift::Choice);
        reward.cardIDs =
            run.Changes().DrawCards(count, row->m_randomCardQualityType, row->m_randomCardQualityProbability,
                                    foes != MonsterType::LittleMonsters);
        break;
    }
    for (size_t i = 0; i < reward.cardIDs.size(); ++i)
        reward.cardIDs[i]->id = int(i) + 1;
}

void FightRoom::RefreshReward() {
    Ptr<RewardItemsData> reward = run.Data().rewardData->rewardItemsData;
    // Once the card row is done, an advert can't deal a new one.
    if (!reward || reward->cardSelectNum <= 0) return;
    DrawRewardCards(*reward);
    RewardItemData2Client offer;
    offer.rewardItemsData = MakePtr<RewardItemsData>(*reward);
    run.Out().Send(offer);
}

void FightRoom::Receive(const SelectRewardItemsData2Server& request) {
    Ptr<RewardItemsData> reward = run.Data().rewardData->rewardItemsData;
    if (!reward) return;
    // An advert may have dealt other cards since the player chose. Once the row is done, this is a second tap.
    const auto isOffered = [&](const Ptr<GameCardInfo>& wanted) {
        return wanted && std::ranges::count(reward->cardIDs, wanted->key, &GameCardInfo::key) > 0;
    };
    // One unknown card refuses the whole request before anything is taken. An empty list passes,
    // which is how a player can skip the cards.
    if (reward->cardSelectNum > 0 && !std::ranges::all_of(request.cardID, isOffered))
        return run.Out().SendCode<ErrorMessage>(MessageErrorCode::CardDataNoFound);
    SelectRewardItemsData2Client answer;
    answer.rewardItemsType = request.rewardItemsType;
    if (request.rewardItemsType == RewardItemsType::Money) {
        // The exchange leaves 0 behind, so neither a second tap nor RewardComplete pays the same
        // money again.
        run.Changes().ChangeMoney(std::exchange(reward->money, 0));
    } else if (request.rewardItemsType == RewardItemsType::PetRemain) {
        run.Changes().ChangePetRemain(std::exchange(reward->petRemainRecover, 0),
                                      GameCauseChangeType::FightReward);
    } else {
        for (const auto& wanted : request.cardID) {
            auto& offered = reward->cardIDs;
            auto found = std::find_if(offered.begin(), offered.end(), [&](const Ptr<GameCardInfo>& card) {
                return wanted && card->key == wanted->key;
            });
            // If more cards are asked for than may be chosen, the first ones are given and the
            // rest passed over.
            if (found == offered.end() || reward->cardSelectNum <= 0) continue;
            // Kept in a pointer of its own, because erasing makes the iterator invalid.
            Ptr<GameCardInfo> card = *found;
            offered.erase(found);
            --reward->cardSelectNum;
            run.Changes().AddCard(card->key, card->level, GameCauseChangeType::FightReward);
            answer.cardID.push_back(card);
        }
        reward->cardSelectNum = 0;  // the row is done, even if nothing was taken
        reward->cardIDs.clear();
    }
    run.Out().Send(answer);
}

// Given last, because the reward's list has no place for relics.
void FightRoom::TakeEliteRelic() {
    const TreasureChestDataGenerate& chest = run.Tables().chests.Get("Normal");
    run.Changes().AddRandomRelic(chest.m_relicTypes, chest.m_probabilitys, GameCauseChangeType::FightReward);
}

void FightRoom::Receive(const RewardComplete2Server&) {
    const Ptr<RewardItemsData> left = run.Data().rewardData->rewardItemsData;
    // A repeated message finds no reward, so nothing is given or passed twice.
    if (!left) return;
    // What needs no choice is taken along.
    run.Changes().ChangeMoney(left->money);
    run.Changes().ChangePetRemain(left->petRemainRecover, GameCauseChangeType::FightReward);
    if (foes == MonsterType::LittleBoss) TakeEliteRelic();
    bool isBoss = run.Room() == MapItemType::Boss;
    // Both go together: fight data left without a reward would look like a running fight to
    // GetSaved.
    run.Data().rewardData->rewardItemsData = nullptr;
    run.Data().fightData = nullptr;
    fight = nullptr;
    // The story goes first: a fight that it inserted returns to it, whatever the kind of the room.
    if (isInserted)
        run.event.EndFight();
    else if (isBoss)
        run.chest.Open(true);  // the node is passed once the chest has been opened
    else
        run.PassNode();
    run.Out().SendCode<RewardComplete2Client>(0);
}
