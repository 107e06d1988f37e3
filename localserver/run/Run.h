#pragma once

#include <string>

#include "game/model/records/RunRecords.h"
#include "localserver/World.h"
#include "localserver/fight/FightPower.h"
#include "localserver/run/BonfireRoom.h"
#include "localserver/run/ChestRoom.h"
#include "localserver/run/EventRoom.h"
#include "localserver/run/FightRoom.h"
#include "localserver/run/RunChanges.h"
#include "localserver/run/ShopRoom.h"

class AccountChanges;

// A run from its start to its end: the way across the maps of its levels, one room after the other. Its state
// is the record that the client gets, so that a player who comes back goes on where the run stands. The rooms
// do the rest.
class Run {
public:
    Run(World& world, Account& account, const NewGameStart2Server& request);
    // Takes up a saved run. Throws when the content no longer has all that it needs.
    Run(World& world, Account& account, const Ptr<GameData>& saved);
    Run(const Run&) = delete;

    void Start();  // tells the player of the new run
    void SelectPresent(int index);
    void EnterNode(int nodeID);
    void GiveUp();
    void RecordAdvert(const std::string& type);

    FightRoom fight{*this};
    ShopRoom shop{*this};
    BonfireRoom bonfire{*this};
    ChestRoom chest{*this};
    EventRoom event{*this};

    // --- For the rooms ---
    void PassNode();           // the room is done
    void NextLevel();          // behind a boss
    void End(bool passesAll);  // nothing may be sent after it that enters a screen of the run
    bool IsLastLevel() const;  // of a run that has an end
    void OpenRoom(MapItemType room);
    // Before a fight or mini-game, which can't be saved: a restarted server goes back to this state.
    void Remember();
    // A revive was paid for, so it is also part of that state.
    void RememberRevive();

    const GameTables& Tables() const { return *world.tables; }
    const LevelRule& Level() const;
    FightPower Power() const;
    World& GetWorld() { return world; }
    Account& GetAccount() { return account; }
    GameData& Data() { return *data; }
    Dice& GetDice() { return dice; }
    RunChanges& Changes() { return changes; }
    const Outbox& Out() const { return account.outbox; }
    SettlementData& Figures() { return *data->settlementData; }
    // The kind of the room being played, as the map or the server's script has it.
    MapItemType Room() const { return room; }

    // --- For the login ---
    Ptr<GameData> GetSent() const;   // without what the client works out itself
    Ptr<GameData> GetSaved() const;  // until a fight is won or a mini-game left: as it was before

private:
    void SetUpLevel();
    void ShareAdverts();
    void ResumeRoom();
    Ptr<MapNode> FindNode(int nodeID) const;
    int Score() const;
    void CountStatistics(bool passesAll);
    void Unlock(AccountChanges& progress);

    World& world;
    Account& account;
    Dice dice;
    Ptr<GameData> data;
    RunChanges changes{*world.tables, dice, *data, account};
    std::string beforeGame;
    MapItemType room = MapItemType::LittleMonsters;
    bool isOver = false;
};
