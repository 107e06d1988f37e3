#pragma once

#include <string>
#include <vector>

#include "game/model/run/GameData.h"
#include "localserver/Dice.h"
#include "localserver/account/Account.h"
#include "localserver/rules/GameTables.h"
#include "localserver/rules/Verbs.h"

// Changes a run outside of its fights and tells the player, each change by its record. It also draws what
// rewards, shops and events offer.
class RunChanges {
public:
    RunChanges(const GameTables& tables, Dice& dice, GameData& run, const Account& account)
        : tables(tables), dice(dice), run(run), account(account), outbox(account.outbox) {}

    void ChangeHP(int change, GameCauseChangeType cause);
    void ChangeMaxHP(int change, GameCauseChangeType cause);
    void ChangeMoney(int change);
    void ChangeAttribute(NumberChangeType attribute, int change);
    void ChangePetRemain(int change, GameCauseChangeType cause);
    void TrainPet();  // a level and a use more, for this run
    void AddCard(const std::string& key, int level, GameCauseChangeType cause);
    void RemoveCard(const Ptr<GameCardInfo>& card, GameCauseChangeType cause);
    void UpgradeCard(const Ptr<GameCardInfo>& card, GameCauseChangeType cause);
    void RefillPotions(GameCauseChangeType cause);
    void OfferCards(const std::string& quality, int count);
    // The player chooses which of so many random cards of the deck to remove or upgrade.
    void OfferService(GameServiceType type, int count);
    void TakeOffered(const std::vector<Ptr<GameCardInfo>>& chosen);
    void AddRelic(const std::string& key, GameCauseChangeType cause);
    // What is promised comes: gold takes the place of a relic where the player has all that there are.
    static constexpr int GoldForRelic = 50;
    void AddRandomRelic(const std::vector<std::string>& types, const std::vector<int>& weights,
                        GameCauseChangeType cause);
    void RemoveRelic(const std::string& key, GameCauseChangeType cause);

    // Steps of an event, a start present or a relic that has just been found. `chosen` are the cards that the
    // player picked for it.
    void Do(const Rule& rule, const std::vector<Ptr<GameCardInfo>>& chosen, GameCauseChangeType cause);
    // Whether a test such as "HaveMoney 50" holds.
    bool Holds(const Step& test) const;
    // Both throw when that can't be done with any run.
    static void Check(const GameTables& tables, const Step& step);
    static void CheckTest(const GameTables& tables, const Step& test);

    Ptr<GameCardInfo> FindCard(int id) const;
    bool HasUsedPotion() const;
    std::vector<Ptr<GameCardInfo>> UpgradableCards() const;
    bool HasRelic(const std::string& key) const;
    int RelicGives(RelicGift what) const;  // the sum over all relics

    // Cards that suit the run, of a quality drawn by weight; all different, none of those that the run began
    // with, and none that was drawn the last time. Only gifts can hold cards that the player's collection
    // lacks.
    std::vector<Ptr<GameCardInfo>> DrawCards(int count, const std::vector<std::string>& qualities,
                                             const std::vector<int>& weights, bool isGift = false);
    // A relic of one of these types that the run doesn't have yet, nor `others`; empty when there is none.
    std::string DrawRelic(const std::vector<std::string>& types, const std::vector<int>& weights,
                          const std::vector<std::string>& others = {});
    // As many different ones as there are, up to `count`.
    std::vector<std::string> DrawRelics(int count, const std::vector<std::string>& types,
                                        const std::vector<int>& weights,
                                        std::vector<std::string> others = {});
    // New ones every time.
    Ptr<GameCardInfo> MakeCard(const std::string& key, int level) const;
    int OwnLevel(const std::string& card) const;  // to which the player has raised it in the collection

private:
    // --- What rules are made of (RunVerbs.cpp) ---
    struct Act {
        RunChanges& changes;
        const Step& step;
        const std::vector<Ptr<GameCardInfo>>& chosen;
        GameCauseChangeType cause;
    };
    using RunVerb = Verb<void (*)(const Act&)>;
    using RunTest = Verb<bool (*)(const RunChanges&, const Step&)>;
    static const std::vector<RunVerb>& Verbs();
    static const std::vector<RunTest>& Tests();

    void SendOffer(GameServiceType type, const std::vector<Ptr<GameCardInfo>>& cards);
    void Serve(GameServiceType type, const Ptr<GameCardInfo>& card);
    bool IsBought(const std::string& relic) const;

    const GameTables& tables;
    Dice& dice;
    GameData& run;
    const Account& account;
    const Outbox& outbox;
    std::vector<std::string> lastDrawn;  // cards
};
