/*
 * Gives the rules of a fight their vocabulary: a table of verbs, each with the kinds of words it
 * takes and the function that carries it out, and tables of the values that a rule can name. A
 * verb gets the fight, the act that set it off and its step, turns the step's words into numbers
 * and changes the fight through its other methods. Value looks a name up while a fight runs. Check
 * tests a step against the same tables with no fight at hand, so a new verb or value is known to
 * both at once.
 */
#include <algorithm>

#include "base/PlainText.h"
#include "game/model/records/RunChangeRecords.h"
#include "localserver/fight/Fight.h"

// The verbs that the rules of cards, relics, buffs, traps, pets and monsters are made of, and the values that
// they can name.

namespace {

// Bounds the hits of one step and the cards that one step creates, so that a large amount can't
// keep the server busy: 80 becomes 50.
constexpr int c_maxRepeats = 50;

constexpr WordCheck c_buff = c_row<&GameTables::buffs>;
constexpr WordCheck c_trap = c_row<&GameTables::traps>;
constexpr WordCheck c_monster = c_row<&GameTables::monsters>;
// The line break in front and the tab behind make the word match a whole key at the start of a
// line. Without the tab, a key that is only the beginning of a longer one would pass.
constexpr WordCheck c_line = [](const GameTables& tables, const std::string& word) {
    if (tables.Text("LangData_English_CharacterTalk").find("\n" + word + "\t") == std::string::npos)
        throw Error("there is no text CharacterTalk/" + word);
};

// Behind "self." and "target.". The name of a buff is a value, too.
const ValueTable<FightCharacterBase>& CharacterValues() {
    // Low compares without dividing, so nothing is rounded: 20 of 40 gives 0, 19 of 40 gives 1,
    // and 20 of 41 gives 1 too.
    static const ValueTable<FightCharacterBase> values = {
        {"Hp", [](const FightCharacterBase& who) { return who.currentHp; }},
        {"Lost", [](const FightCharacterBase& who) { return who.maxHp - who.currentHp; }},
        {"Low", [](const FightCharacterBase& who) { return int(who.currentHp * 2 < who.maxHp); }},
        {"Armor", [](const FightCharacterBase& who) { return who.armor; }},
    };
    return values;
}

}  // namespace

// The table is built at the first call and shared by all fights, so its functions keep no state of
// their own and get everything as arguments. The verb "choose" has no function; whoever runs a
// step must handle it before calling through the table.
const std::vector<Fight::FightVerb>& Fight::Verbs() {
    // Serves two verbs, because Enemies takes no account of who acts: for a card these are the
    // opponents, for a monster its own side. The amount is worked out again for each enemy, so it
    // can change along the way.
    constexpr auto buffEnemies = [](Fight& fight, const Act& act, const Step& step) {
        for (const auto& enemy : fight.Enemies())
            fight.ChangeBuff(enemy, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
    };
    static const std::vector<FightVerb> verbs = {
        // --- Damage ---
        {"hit",
         {c_amount, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Worked out once before the first hit, so all hits of the step start from the same
             // amount even if a hit changes the value it came from.
             int amount = fight.AmountOf(act, step.Word(0));
             // The power is a percentage and the division drops the fraction: 7 at 150 gives 1050
             // / 100 = 10. Multiplying first matters, as 150 / 100 alone would already be cut to
             // 1.
             if (act.self->camp == Camp::Enemy) amount = amount * fight.power.damage / 100;
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 // Only the hits after the first are announced here, each before its attack.
                 if (i > 0) fight.ShowNextHit(act, act.target);
                 fight.Attack(act, act.target, amount, false);
             }
         }},
        {"pierce",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // The last argument is what sets this apart from "hit", which passes false.
             fight.Attack(act, act.target, fight.AmountOf(act, step.Word(0)), true);
         }},
        {"hitall",
         {c_amount, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             int amount = fight.AmountOf(act, step.Word(0));
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 // Asked for again in every round, so a later round strikes whoever is there by
                 // then and not those of the first round.
                 const auto enemies = fight.Enemies();
                 if (i > 0 && !enemies.empty()) fight.ShowNextHit(act, enemies.front());
                 for (const auto& enemy : enemies)
                     fight.Attack(act, enemy, amount, false);
             }
         }},
        {"hitrandom",
         {c_amount, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             int amount = fight.AmountOf(act, step.Word(0));
             for (int i = 0, hits = fight.HitCount(act, step); i < hits; ++i) {
                 const auto enemies = fight.Enemies();
                 // Earlier hits may have left nobody, and Pick needs something to pick from.
                 if (enemies.empty()) return;
                 // Each hit draws anew, so several of them may strike the same enemy.
                 const Ptr<Character> enemy = fight.dice.Pick(enemies);
                 if (i > 0) fight.ShowNextHit(act, enemy);
                 fight.Attack(act, enemy, amount, false);
             }
         }},
        // Damage that no hit makes: nothing weakens it, and armor doesn't help.
        {"hurt",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Without a target the step does nothing, which is no error.
             if (act.target) fight.LoseHp(act.target, fight.AmountOf(act, step.Word(0)), act);
         }},
        {"hurtall",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             for (const auto& enemy : fight.Enemies())
                 fight.LoseHp(enemy, fight.AmountOf(act, step.Word(0)), act);
         }},
        {"lose",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // The loss falls on the one who acts, even if the act has a target.
             fight.LoseHp(act.self, fight.AmountOf(act, step.Word(0)), act);
         }},
        // --- Help ---
        {"armor",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // A negative amount counts as 0, so this verb can't take armor away.
             fight.ChangeArmor(act.self, std::max(0, fight.AmountOf(act, step.Word(0))), act);
         }},
        {"heal",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             fight.Heal(act.self, fight.AmountOf(act, step.Word(0)), act);
         }},
        {"energy",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             fight.ChangeActionPoints(fight.AmountOf(act, step.Word(0)));
         }},
        {"trap",
         {c_trap, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             fight.SetTrap(step.Word(0), fight.AmountOf(act, step.Word(1)));
         }},
        {"traps",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Read once, so every trap gains the same even if the amount depends on something
             // that the loop changes.
             int more = fight.AmountOf(act, step.Word(0));
             for (const auto& trap : fight.Player()->trapInfos) {
                 trap->bait += more;
                 TrapAnimEvent event;
                 event.trapKey = trap->key;
                 event.trapID = trap->trapID;
                 event.trapChangeType = TrapChangeType::Trigger;
                 // The event carries the change and not the new total: a trap that goes from 4 to
                 // 7 sends 3.
                 event.bait = more;
                 fight.Show(event);
             }
         }},
        {"money",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Money never falls below zero through this: -50 with 30 in hand becomes -30. The
             // event below reports this cut change, so that it fits the new total.
             int change = std::max(fight.AmountOf(act, step.Word(0)), -fight.run.roleInfo->money);
             fight.run.roleInfo->money += change;
             GeneralMoneyChange2Client event;
             event.nowValue = fight.run.roleInfo->money;
             event.changeMoney = change;
             fight.outbox.Send(event);
         }},
        // --- Buffs ---
        {"buff",
         {c_buff, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Like "hurt", this passes quietly over an act without a target.
             if (act.target)
                 fight.ChangeBuff(act.target, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
         }},
        {"buffall", {c_buff, c_amount}, buffEnemies},
        {"allies", {c_buff, c_amount}, buffEnemies},  // a monster strengthens its whole side
        {"self",
         {c_buff, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             fight.ChangeBuff(act.self, step.Word(0), fight.AmountOf(act, step.Word(1)), act);
         }},
        {"cleanse",
         {},
         [](Fight& fight, const Act& act, const Step&) {
             // Walks over a copy, since ChangeBuff may take a buff out of the list while the loop
             // is still in it.
             for (const auto& buff : std::vector<Ptr<FightBuffInfo>>(act.self->buffInfos))
                 if (fight.tables.buffs.Get(buff->key).m_negative)
                     fight.ChangeBuff(act.self, buff->key, -std::max(buff->count, buff->time), act);
         }},
        // --- Cards ---
        {"draw",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             fight.DrawCards(fight.AmountOf(act, step.Word(0)));
         }},
        {"redraw",
         {c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             // Counted before the hand is thrown away. With 4 cards, "redraw 1" draws 5 and
             // "redraw -1" draws 3.
             int count = int(fight.data->hand.size()) + fight.AmountOf(act, step.Word(0));
             // A copy again, because discarding changes the hand itself.
             for (const auto& card : Pile(fight.data->hand))
                 fight.Discard(card);
             fight.DrawCards(count);
         }},
        // create Wound Deck 2
        {"create",
         {c_card, c_member<CreateCardPosition>, c_amount},
         [](Fight& fight, const Act& act, const Step& step) {
             const auto pile = PlainText::ToEnum<CreateCardPosition>(step.Word(1));
             // The amount is read once and capped. Zero or less creates nothing.
             for (int i = std::min(fight.AmountOf(act, step.Word(2)), c_maxRepeats); i > 0; --i)
                 fight.CreateCard(step.Word(0), 0, pile);
         }},
        // --- Monsters ---
        {"summon",
         {c_monster},
         [](Fight& fight, const Act&, const Step& step) {
             constexpr size_t mostEnemies = 4;
             // With four foes on the field the summons is dropped without an error.
             if (fight.Foes().size() >= mostEnemies) return;
             Ptr<Character> monster = fight.MakeMonster(step.Word(0));
             monster->summon = true;
             // The monster joins the fight before its event is shown, so whoever handles the event
             // finds it among the characters.
             fight.data->characters.push_back(monster);
             CharacterAnimEvent event;
             event.characterAnimType = CharacterAnimType::Create;
             event.character = monster;
             event.targetID = monster->id;
             fight.Show(event);
         }},
        // Away from the fight. A monster takes along what it would have dropped; the player gets no reward.
        {"flee", {}, [](Fight& fight, const Act& act, const Step&) { fight.Leave(act.self); }},
        // Out of reach until its next turn.
        {"hide", {}, [](Fight& fight, const Act& act, const Step&) { fight.Hide(act.self, true); }},
        {"talk",
         {c_line},
         [](Fight& fight, const Act& act, const Step& step) { fight.Talk(*act.self, step.Word(0)); }},
        // choose deck hand 1. The rest of the rule waits for the player, so DoStep calls Choose.
        {"choose", {c_member<ChoicePile>, c_member<ChoiceUse>, c_amount}, nullptr},
    };
    return verbs;
}

// hit Damage 3
int Fight::HitCount(const Act& act, const Step& step) const {
    // Capped at the top only. An amount of 0 or less lets the loops of the hitting verbs end
    // before their first hit.
    return std::min(AmountOf(act, step.Word(1)), c_maxRepeats);
}

// Looks in a fixed order and takes the first match: the act's own values, then those of a
// character, then those of the fight, then those of the card. An own value therefore hides a
// common one of the same name.
int Fight::Value(const Act& act, std::string_view name) const {
    if (act.values)
        if (std::optional<int> value = act.values(name)) return *value;
    bool isSelf = name.starts_with("self.");
    if (isSelf || name.starts_with("target.")) {
        const Ptr<Character>& who = isSelf ? act.self : act.target;
        // Cuts off everything up to the first dot, so "target.Armor" becomes "Armor".
        name.remove_prefix(name.find('.') + 1);
        // A missing character counts as 0, so a rule that mentions its target can also run without
        // one.
        if (!who) return 0;
        const auto value = CharacterValues().find(name);
        // A name that isn't in the table is taken for a buff.
        return value == CharacterValues().end() ? BuffCount(*who, name) : value->second(*who);
    }
    const auto value = FightValues().find(name);
    if (value != FightValues().end()) return value->second(*this);
    // The card is the last place to look, so without one the name is unknown.
    if (!act.card) throw Error("there is no value " + std::string(name));
    return CardValue(*act.card, name);
}

// Values that need neither a character nor a card. Each takes just the fight, and yes or no comes
// out as 1 or 0.
const ValueTable<Fight>& Fight::FightValues() {
    static const ValueTable<Fight> values = {
        {"hand", [](const Fight& fight) { return int(fight.data->hand.size()); }},
        {"played", [](const Fight& fight) { return fight.cardsPlayed; }},
        {"enemies", [](const Fight& fight) { return int(fight.Enemies().size()); }},
        {"turn", [](const Fight& fight) { return fight.Player()->turnCount; }},
        {"boss",
         [](const Fight& fight) {
             const auto& group = fight.tables.groups.Get(fight.data->randomMonsterKey);
             return int(group.m_monsterType == MonsterType::Boss);
         }},
    };
    return values;
}

// Answers for the tables alone, without a fight. Behind a prefix it is stricter than Value: the
// name must be a known value or a buff that has a row, so a misspelled buff is caught here.
bool Fight::IsValue(const GameTables& tables, std::string_view name) {
    if (!name.starts_with("self.") && !name.starts_with("target.")) return FightValues().contains(name);
    name.remove_prefix(name.find('.') + 1);
    return CharacterValues().contains(name) || tables.buffs.Find(std::string(name));
}

void Fight::Check(const GameTables& tables, const Step& step, const ValueTest& isOwn) {
    // Names that only the owner of the rule knows, such as those of a card, come in through isOwn.
    // The test refers to the arguments and must not outlive this call.
    const ValueTest isValue = [&](std::string_view name) { return isOwn(name) || IsValue(tables, name); };
    CheckAmount(step.condition, isValue);
    CheckWords(tables, step, FindVerb(Verbs(), step.verb).words, isValue);
}
