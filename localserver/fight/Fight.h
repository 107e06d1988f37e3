#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/run/GameData.h"
#include "localserver/Dice.h"
#include "localserver/Outbox.h"
#include "localserver/fight/FightPower.h"
#include "localserver/rules/GameTables.h"
#include "localserver/rules/Verbs.h"

// What the verb "choose" takes cards from, and what becomes of the chosen ones.
enum class ChoicePile { deck, hand, discard };
BOOST_DESCRIBE_ENUM(ChoicePile, deck, hand, discard)
enum class ChoiceUse { hand, discard, consume, upgrade };
BOOST_DESCRIBE_ENUM(ChoiceUse, hand, discard, consume, upgrade)

// One fight by the server's rules. Its state is the record that the client gets, so that a player who comes
// back finds the fight as it stands. Every change is told as a fight event; the events of one action are a
// group. What cards, relics, buffs, traps, pets and monsters do stands in the tables; FightVerbs.cpp holds
// the verbs that those rules are made of.
class Fight {
public:
    Fight(const GameTables& tables, Dice& dice, GameData& run, const Outbox& outbox, const std::string& group,
          FightPower power);

    // The player's operations. What can't be done is refused with an answer and changes nothing.
    void Begin();  // the client is ready; also after it has come back
    void PutCard(int cardID, int targetID);
    bool CanPut(int cardID, int targetID) const;
    void SelectCards(const std::vector<int>& cardIDs, bool cancel);
    void UsePet(int targetID, int skill);
    void SetTarget(int targetID);
    void EndTurn();
    void Revive();
    // For tests: sends an event that no rule causes, as a group of its own.
    template <class Event>
    void Tell(const Event& event) {
        Show(event);
        CloseGroup();
    }

    // None while the fight goes on. PlayerFailure can still be undone by Revive.
    FightResult GetResult() const { return result; }
    const Ptr<FightData>& GetData() const { return data; }
    // The monsters killed, for the run's figures and rewards.
    const std::vector<std::string>& GetKilled() const { return killed; }

    // Throws when no fight can do this step. `isOwn` knows the values that only the step's owner has.
    static void Check(const GameTables& tables, const Step& step, const ValueTest& isOwn);

private:
    using Character = FightCharacterBase;
    using Card = FightCardInfo;
    using Pile = std::vector<Ptr<FightCardInfo>>;
    static constexpr size_t c_handLimit = 10;

    // Who does something to whom, and where the amounts come from.
    struct Act {
        Ptr<Character> self;
        Ptr<Character> target;
        Ptr<Card> card;
        std::string effectID;
        std::function<std::optional<int>(std::string_view)> values;
    };
    // A card choice that the fight waits for, and the step of the rule that follows it.
    struct Choice {
        Act act;
        ChoiceUse use;
        const Rule* rule;
        size_t next;
    };
    using FightVerb = Verb<void (*)(Fight&, const Act&, const Step&)>;

    // --- Turns (Fight.cpp) ---
    void Deal(const GameRoleInfo& role);
    void AddMonsters(const RandomMonsterDataGenerate& group);
    Ptr<Character> MakeMonster(const std::string& key);
    void StartPlayerTurn();
    void EnemyTurn(const Ptr<Character>& enemy);
    void StartTurnOf(const Ptr<Character>& character);
    void EndTurnOf(const Ptr<Character>& character);
    void EndRound();
    void EndCard(const Act& act);
    Rule MoveOf(const Ptr<Character>& enemy) const;  // the next one, as far as it applies now
    IntentionAnimEvent IntentionOf(const Ptr<Character>& enemy) const;
    void Announce();  // the intentions that the client doesn't know yet
    void Finish();    // after each operation: tells what the cards and intentions have become, and the end

    // --- Rules (FightSteps.cpp) ---
    void Do(const Act& act, const Rule& rule, size_t from = 0);
    bool DoStep(const Act& act, const Rule& rule, size_t place);  // false when it waits for the player
    bool Applies(const Act& act, const Step& step) const;
    int AmountOf(const Act& act, const std::string& text) const;
    void AtMoment(RelicMoment moment, const Ptr<Character>& target = nullptr);  // relics
    void BuffsAt(BuffMoment moment, const Ptr<Character>& owner, const Ptr<Character>& other);
    bool Choose(const Act& act, const Rule& rule, size_t place);  // whether the rule goes on
    void AskForCards(const SelectCardHandle& handle);
    void ShowCardEffect(const Act& act);
    void TakeChosen(const Choice& choice, const Ptr<Card>& card);

    // --- What rules are made of (FightVerbs.cpp) ---
    static const std::vector<FightVerb>& Verbs();
    int HitCount(const Act& act, const Step& step) const;
    int Value(const Act& act, std::string_view name) const;
    static const ValueTable<Fight>& FightValues();
    static bool IsValue(const GameTables& tables, std::string_view name);

    // --- Changes and their events (FightChanges.cpp) ---
    void Attack(const Act& act, const Ptr<Character>& target, int amount, bool pierces);
    void ShowNextHit(const Act& act, const Ptr<Character>& target);
    int HitStrength(const Character& attacker, const Character& target, int amount) const;
    int EatBait(const Act& act, int damage);
    void LoseHp(const Ptr<Character>& target, int amount, const Act& act);
    void Heal(const Ptr<Character>& target, int amount, const Act& act);
    void ChangeArmor(const Ptr<Character>& target, int change, const Act& act);
    void ChangeBuff(const Ptr<Character>& target, const std::string& buff, int change, const Act& act);
    void ShowBuff(const Character& owner, const FightBuffInfo& buff, BuffChangeType type, int change,
                  const Act& act);
    void Talk(const Character& speaker, const std::string& line);
    void ChangeActionPoints(int change, bool atOnce = false);
    void SetTrap(const std::string& key, int bait);
    void Die(const Ptr<Character>& character);
    void Leave(const Ptr<Character>& character);  // alive
    void Hide(const Ptr<Character>& character, bool hides);
    void LookForEnd();
    void DrawCards(int count);
    void Reshuffle();
    void Discard(const Ptr<Card>& card);
    void Consume(const Ptr<Card>& card);
    Ptr<Card> MakeCard(const std::string& key, int level);
    void CreateCard(const std::string& key, int level, CreateCardPosition position);
    void UpgradeCard(const Ptr<Card>& card);

    // --- Cards ---
    int CardValue(const Card& card, std::string_view name) const;  // with the player's attributes
    // As the card shows it: also with what the buffs of both sides make of a hit, at least.
    int ShownValue(const Card& card, std::string_view name) const;
    std::vector<std::string> Describe(const Card& card) const;
    bool MayPut(const Ptr<Card>& card) const;
    bool IsWasted(const Act& act, const Rule& rule) const;
    void RefreshText(Card& card);
    void RefreshHand();
    void RefusePut(int cardID);

    // --- Helpers ---
    bool IsPlayersTurn() const;  // and no choice of cards is open
    const CardDataGenerate& RowOf(const Card& card) const { return tables.cards.Get(card.key); }
    static int BuffCount(const Character& character, std::string_view buff);
    bool IsTimed(const std::string& buff) const;
    template <class Test>
    bool AnyBuff(const Character& character, Test test) const;
    bool KeepsArmor(const Character& character) const;
    std::vector<Ptr<Character>> Enemies() const;                 // those that can be hit
    std::vector<Ptr<Character>> Foes() const;                    // also those that hide
    std::vector<Ptr<Character>> AimsOf(const Card& card) const;  // the enemies that it may hit now
    // The record names the chosen enemy by its place on the stage, which the dead and the fled have left.
    void NoteAim();
    Ptr<Character> Player() const { return data->characters.front(); }
    Ptr<Character> TargetOf(int id);  // the enemy of that id, or another when it can't be hit
    static bool Take(Pile& pile, const Ptr<Card>& card);
    template <class E>
    void Show(E event);
    void ShowNumber(const Character& target, NumberChangeType type, int change, const Act& act);
    static CardAnimEvent EventOf(int cardID, CardEventType type);
    void CloseGroup();

    const GameTables& tables;
    Dice& dice;
    GameData& run;
    const Outbox& outbox;
    const FightPower power;
    Ptr<FightData> data;
    FightResult result = FightResult::None;
    std::vector<std::string> killed;
    Ptr<Character> aim;                           // the enemy that the player has chosen
    std::map<int, IntentionAnimEvent> announced;  // by enemy
    std::optional<Choice> choice;
    Ptr<Card> playing;  // can't be drawn again before its rule is done
    int group = 0;
    bool isGroupOpen = false;
    int nextCharacterID = 1;
    int nextCardID = 1;
    int nextTrapID = 1;
    int cardsPlayed = 0;  // this turn
    int depth = 0;        // of rules that set off rules
    bool hasBegun = false;
    bool isRoundEnding = false;  // the player's turn is over
    // Timed buffs that began since then. They get older with the next round, so that none is gone before it
    // counts.
    std::vector<Ptr<FightBuffInfo>> newBuffs;
};

template <class Test>
bool Fight::AnyBuff(const Character& character, Test test) const {
    for (const auto& buff : character.buffInfos)
        if (const BuffRule* rule = tables.buffRules.Find(buff->key))
            if (test(*rule)) return true;
    return false;
}

template <class E>
void Fight::Show(E event) {
    event.effectType = E::c_kind;
    event.animGroup = group;
    isGroupOpen = true;
    outbox.Send(std::move(event));
}
