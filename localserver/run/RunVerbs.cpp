/*
 * Two tables tie each word of the rule language to the kinds of words that follow it and to the
 * function that carries it out. RunChanges::Do looks its steps up in Verbs, and Holds looks its
 * conditions up in Tests. Check and CheckTest read the same tables without a run, so a rule is
 * checked against the very entry that will later run it. The functions hold no state: what they
 * need comes in through Act or the arguments, and the changes themselves are left to RunChanges.
 */
#include "localserver/run/RunChanges.h"

// The verbs that events, start presents and the relics that work when they are found are made of.

namespace {

// A word left out counts as `missing`, which is 1 unless the caller asks for something else.
int Number(const Step& step, size_t place = 0, const std::string& missing = "1") {
    return Amount(step.Word(place, missing), [](std::string_view name) -> int {
        // Outside a fight no named values are on hand, so a name in the place of a number is an
        // error instead of a silent 0.
        throw Error(Concat("there is no value ", name, " here"));
    });
}

}  // namespace

// Built once, on first use, and shared by all runs. The lambdas capture nothing, which lets them
// be stored as plain function pointers. The kinds in braces stand in the order in which the
// function reads its words: for AddCard, word 0 is the card and word 1 its level, 0 if left out.
const std::vector<RunChanges::RunVerb>& RunChanges::Verbs() {
    static const std::vector<RunVerb> verbs = {
        {"ChangeMoney", {c_amount}, [](const Act& act) { act.changes.ChangeMoney(Number(act.step)); }},
        {"ChangeHP", {c_amount}, [](const Act& act) { act.changes.ChangeHP(Number(act.step), act.cause); }},
        {"ChangeHPPercent",
         {c_amount},
         [](const Act& act) {
             // A share of the maximum, not of the current HP, and cut toward zero: with a maximum
             // of 75, both 10 and -10 percent come to 7 HP, gained or lost. ChangeHP then applies
             // its own limits.
             act.changes.ChangeHP(act.changes.run.roleInfo->maxHp * Number(act.step) / 100, act.cause);
         }},
        {"ChangeMaxHP",
         {c_amount},
         [](const Act& act) { act.changes.ChangeMaxHP(Number(act.step), act.cause); }},
        {"ChangeStrength",
         {c_amount},
         [](const Act& act) { act.changes.ChangeAttribute(NumberChangeType::Strength, Number(act.step)); }},
        {"ChangeSkill",
         {c_amount},
         [](const Act& act) { act.changes.ChangeAttribute(NumberChangeType::Skill, Number(act.step)); }},
        {"ChangeWisdom",
         {c_amount},
         [](const Act& act) { act.changes.ChangeAttribute(NumberChangeType::Wisdom, Number(act.step)); }},
        {"ChangePetRemain",
         {c_amount},
         [](const Act& act) { act.changes.ChangePetRemain(Number(act.step), act.cause); }},
        {"TrainPet", {}, [](const Act& act) { act.changes.TrainPet(); }},
        // --- Cards ---
        // AddCard Wound 2, at that level
        {"AddCard",
         {c_card, c_amount},
         [](const Act& act) { act.changes.AddCard(act.step.Word(0), Number(act.step, 1, "0"), act.cause); }},
        {"AddRandomCard",
         {c_member<CardQualityType>},
         [](const Act& act) {
             // Drawn as a gift, so the card may be one that the collection lacks. If no card of
             // that quality is left, the loop has nothing to add.
             for (const auto& card : act.changes.DrawCards(1, {act.step.Word(0)}, {1}, true))
                 act.changes.AddCard(card->key, card->level, act.cause);
         }},
        {"OfferCards",
         {c_member<CardQualityType>, c_amount},
         [](const Act& act) { act.changes.OfferCards(act.step.Word(0), Number(act.step, 1)); }},
        {"OfferRemoval",
         {c_amount},
         [](const Act& act) { act.changes.OfferService(GameServiceType::RemoveCard, Number(act.step)); }},
        {"OfferUpgrade",
         {c_amount},
         [](const Act& act) { act.changes.OfferService(GameServiceType::UpgradeCard, Number(act.step)); }},
        {"UpgradeRandomCards",
         {c_amount},
         [](const Act& act) {
             // The candidates are gathered before the first upgrade, so a card that becomes
             // upgradable or stops being so on the way doesn't alter the list.
             for (const auto& card : act.changes.dice.Draw(act.changes.UpgradableCards(), Number(act.step)))
                 act.changes.UpgradeCard(card, act.cause);
         }},
        {"UpgradeChosenCards",
         {},
         [](const Act& act) {
             // UpgradeCard writes into the object it is given, so the chosen cards must be the
             // deck's own and not null. Those that can't go higher are skipped there.
             for (const auto& card : act.chosen)
                 act.changes.UpgradeCard(card, act.cause);
         }},
        {"RemoveChosenCards",
         {},
         [](const Act& act) {
             // Needs the deck's own cards as well, for RemoveCard passes over what it doesn't find
             // in the deck.
             for (const auto& card : act.chosen)
                 act.changes.RemoveCard(card, act.cause);
         }},
        {"RefillPotions", {}, [](const Act& act) { act.changes.RefillPotions(act.cause); }},
        // --- Relics ---
        {"AddRelic", {c_relic}, [](const Act& act) { act.changes.AddRelic(act.step.Word(0), act.cause); }},
        {"AddRandomRelic",
         {c_member<RelicType>},
         [](const Act& act) { act.changes.AddRandomRelic({act.step.Word(0)}, {1}, act.cause); }},
        {"RemoveRelic",
         {c_relic},
         [](const Act& act) { act.changes.RemoveRelic(act.step.Word(0), act.cause); }},
    };
    return verbs;
}

// What an option of an event can ask for.
const std::vector<RunChanges::RunTest>& RunChanges::Tests() {
    static const std::vector<RunTest> tests = {
        {"HaveMoney",
         {c_amount},
         [](const RunChanges& changes, const Step& test) {
             // Having exactly the amount is enough, as it can be paid down to 0.
             return changes.run.roleInfo->money >= Number(test);
         }},
        {"HaveHP",
         {c_amount},
         [](const RunChanges& changes, const Step& test) {
             // Strictly more, unlike the money test: with 10 HP, "HaveHP 10" fails and 11 is
             // needed. ChangeHP never takes the last point, so a role with exactly 10 couldn't pay
             // the full price.
             return changes.run.roleInfo->currentHp > Number(test);
         }},
        {"HaveCards",
         {c_amount},
         [](const RunChanges& changes, const Step& test) {
             return int(changes.run.roleInfo->cardInfos.size()) >= Number(test);
         }},
        {"HaveUpgradableCard",
         {},
         [](const RunChanges& changes, const Step&) { return !changes.UpgradableCards().empty(); }},
        {"HaveRelic",
         {c_relic},
         [](const RunChanges& changes, const Step& test) { return changes.HasRelic(test.Word(0)); }},
        {"LackRelic",
         {c_relic},
         [](const RunChanges& changes, const Step& test) { return !changes.HasRelic(test.Word(0)); }},
        {"HavePet",
         {},
         [](const RunChanges& changes, const Step&) { return changes.run.roleInfo->pet != nullptr; }},
        // Potions or the pet.
        {"CanRefill",
         {},
         [](const RunChanges& changes, const Step&) {
             const Ptr<GamePetInfo>& pet = changes.run.roleInfo->pet;
             // One of the two is enough, and the pet may be missing, so it is tested before use.
             return changes.HasUsedPotion() || (pet && pet->CanAddRemainCount());
         }},
    };
    return tests;
}

void RunChanges::Check(const GameTables& tables, const Step& step) {
    // Do runs steps without looking at their condition, so one that has a condition is refused
    // here instead of being carried out regardless.
    if (!step.condition.empty()) throw Error("only fights know conditions");
    CheckWords(tables, step, FindVerb(Verbs(), step.verb).words);
}

void RunChanges::CheckTest(const GameTables& tables, const Step& test) {
    CheckWords(tables, test, FindVerb(Tests(), test.verb).words);
}
