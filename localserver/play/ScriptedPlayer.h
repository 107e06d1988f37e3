#pragma once

#include <map>
#include <set>
#include <string>

#include "localserver/fight/Fight.h"
#include "localserver/run/Run.h"
#include "localserver/session/Answers.h"

// Plays whole runs the way a sensible beginner would: blocks what is announced, kills what is nearly dead,
// rests when it hurts. It speaks to the server through the same requests as the client, and shows that the
// rules hold together and how hard the game is.
class ScriptedPlayer {
public:
    ScriptedPlayer(World& world, const std::string& name);

    struct Result {
        bool isVictory = false;
        int level = 0;  // reached
        int nodes = 0;
        int score = 0;
        std::set<MapItemType> rooms;  // visited
    };
    // Throws when the run gets stuck.
    Result PlayRun(ProfessionType profession, int chapter = 0,
                   GameDifficulty difficulty = GameDifficulty::Normal);

    Session& GetSession() { return session; }
    // Sees every record that the server sends.
    std::function<void(const Outbox::Letter&)> OnHear;

private:
    void Hear(const Outbox::Letter& letter);
    void PlayRoom(MapItemType room);
    void PlayFight();
    bool PlayBestCard(const Fight& fight);
    int ScoreOf(const Fight& fight, const FightCardInfo& card, int threat) const;
    int TargetFor(const Fight& fight) const;
    void TakeReward();
    void VisitShop();
    void SitAtBonfire();
    void TakeRelic();
    void TellStory();
    int WorthOf(const GameCardInfo& card) const;
    Ptr<GameCardInfo> WorstCard() const;
    Ptr<GameCardInfo> BestUpgrade() const;
    int ChoosePresent() const;
    int ChooseNode() const;
    const Ptr<Run>& TheRun() const { return session.GetAccount()->run; }
    bool IsHurt(int percent) const;

    World& world;
    Session session;
    std::map<int, int> intentions;  // damage announced by enemy
    Ptr<SettlementData> end;
    bool hasWon = false;
    int played = 0;  // cards this turn
    std::set<MapItemType> rooms;
};
