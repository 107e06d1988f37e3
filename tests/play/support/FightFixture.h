#pragma once

#include "localserver/fight/Fight.h"
#include "tests/play/support/RunFixture.h"

class CardItem;
class FightWindow;

// A player in a fight, who plays by pointer. The helpers throw when the fight doesn't get where they expect.
//
//     StartFight({.group = "Jungle_2", .deck = {"FireBall", "Roll"}});
//     PlayCard("FireBall", 2);
//     EndTurn();
//     EXPECT_TRUE(ScreenMatchesServer());
class FightFixture : public RunFixture {
public:
    struct Setup {
        std::string group = "Jungle_2";        // a row of RandomMonsterData
        std::vector<std::string> deck = {};    // empty: the profession's own
        std::vector<std::string> relics = {};  // in place of the profession's own
        ProfessionType profession = ProfessionType::Hunter;
        int life = 0;               // 0: the profession's own
        std::string pet = {};       // a row of PetData; it has all its skills
        ServerChange prepare = {};  // anything else about the run
    };

    // Starts a new run, walks into its first fight and waits for the player's turn.
    void StartFight(const Setup& setup);
    // Changes the server's fight and logs in again, so that the client gets it.
    void ChangeFight(const std::function<void(FightData&)>& change);
    // Sends an event that no rule causes, as a group of its own. The server's fight stays as it is.
    template <class Event>
    void PushEvent(const Event& event) {
        OnServer([&](ServerRun& run) { ServerFight(run).Tell(event); });
        WaitUntilIdle();
    }

    // --- Playing
    // Until the server has answered, the show has played all of it and the hand is at rest.
    void WaitUntilIdle();
    // Returns at the release, so that a test can watch what follows.
    static void DropCard(const Ref<CardItem>& card);
    // Taps the monster with that id, if one is given, plays the card and waits.
    void PlayCard(const std::string& key, int targetID = -1);
    static void TapMonster(int id);
    void TapEndTurn();
    // Also waits for the enemies' turn to pass.
    void EndTurn();
    // Plays what it can pay for, turn after turn, and compares the screen with the server after each.
    void PlayToEnd();

    // --- Looking
    static FightData& ClientFight() { return *ClientRun().fightData; }
    static Ref<FightWindow> GetFightWindow();
    // Null when the hand has no such card.
    static Ref<CardItem> FindInHand(const std::string& key);
    // The show has played the end of the fight, or the player's death.
    static bool IsOver();
    // The hand, both piles, the action points, and each character's life and armor.
    testing::AssertionResult ScreenMatchesServer();

private:
    static Fight& ServerFight(ServerRun& run);
    void WaitForServer();
};
