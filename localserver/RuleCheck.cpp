/*
 * Goes through the server's tables and collects a mistake for each word or row that a check
 * refuses. FindRuleMistakes makes one RuleCheck and calls its parts in turn; they share only the
 * tables and the growing list of mistakes. A check that is handed to Try may throw: the exception
 * becomes an entry in the list and the next check still runs. The steps of rules go to
 * Fight::Check or RunChanges::Check, depending on whether they belong to a fight or to the run
 * around it. Single words in plain columns are tested by the functions that c_columns pairs with
 * them.
 */
#include "localserver/RuleCheck.h"

#include <algorithm>

#include "base/PlainText.h"
#include "framework/data/tables/DataTable.h"
#include "game/model/dialog/MiniGames.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/fight/Fight.h"
#include "localserver/run/Functions.h"
#include "localserver/run/RunChanges.h"

namespace {

constexpr WordCheck c_group = c_row<&GameTables::groups>;
// What a task or achievement counts stands at the beginning of its key.
constexpr WordCheck c_deed = [](const GameTables&, const std::string& word) {
    // The key "CollectCard_2" is cut at its first underscore, so "CollectCard" must be a Deed. A
    // key without an underscore is taken whole.
    CheckMember(EnumOf<Deed>(), AccountChanges::CountedBy(word));
};
// A type of relic that the shop of a run can have, so it needs a price.
constexpr WordCheck c_pricedRelic = [](const GameTables& tables, const std::string& word) {
    // Two conditions: the word must name a RelicType, and that type must have its own row among
    // the prices. A valid type without a price is a mistake here, though c_member would accept it.
    CheckMember(EnumOf<RelicType>(), word);
    tables.relicPrices.Get(word);
};

// The columns whose words the server looks up, and where.
const struct {
    // Both names must match the table's text exactly, since CheckColumns finds the column by them
    // and throws when it isn't there.
    const char *table, *column;
    WordCheck check;
} c_columns[] = {
    {"RelicRule", "key", c_relic},
    {"BuffRule", "key", c_row<&GameTables::buffs>},
    {"TrapRule", "key", c_row<&GameTables::traps>},
    {"RandomMonsterData", "mosterArray", c_row<&GameTables::monsters>},
    // What runs begin with, and whom they meet.
    {"ProfessionRule", "key", c_row<&GameTables::professions>},
    {"ProfessionRule", "Cards", c_card},
    {"ProfessionData", "Relic", c_relic},
    {"ActivityData", "relicKeys", c_relic},
    {"LevelRule", "LittleMonsters", c_group},
    {"LevelRule", "LittleBoss", c_group},
    {"LevelRule", "Boss", c_group},
    {"LevelRule", "FirstFight", c_group},
    {"LevelRule", "FirstHand", c_card},
    // Rooms
    {"BonfireEventConfigData", "key", c_member<BonfireEventType>},
    {"GameEventNodeData", "randomEventType", c_member<MapItemType>},
    {"TreasureChestData", "relicTypes", c_member<RelicType>},
    {"RewardCardData", "randomCardQualityType", c_member<CardQualityType>},
    {"GameShopData", "randomCardQualityType", c_member<CardQualityType>},
    {"GameShopData", "randomRelicType", c_pricedRelic},
    // Between runs
    {"MysteryShopData", "key", c_relic},
    {"GiftData", "Relic", c_row<&GameTables::mysteryGoods>},  // who has the relic gets its price there
    {"DailyTaskData", "key", c_deed},
    {"DailyTaskData", "NextTask", c_row<&GameTables::dailyTasks>},
    {"AchievementData", "key", c_deed},
};

// Holds the list while the checks run. The methods don't depend on each other's results, so their
// order only decides the order of the mistakes.
class RuleCheck {
public:
    // Keeps a reference, so the tables must outlive this object.
    explicit RuleCheck(const GameTables& tables) : tables(tables) {}

    void CheckColumns();
    void CheckRows();
    void CheckCards();
    void CheckRelics();
    void CheckBuffsTrapsAndPets();
    void CheckMonsters();
    void CheckEvents();
    void CheckRewards();

    std::vector<RuleMistake> mistakes;

private:
    // A check reports by throwing and passes by returning. What it throws must derive from
    // std::exception, or it leaves Try and ends the whole search.
    template <class F>
    void Try(const std::string& source, const std::string& place, F check) {
        try {
            check();
        } catch (const std::exception& mistake) {
            mistakes.push_back({source, place + ": " + mistake.what()});
        }
    }
    // `isOwn` knows the values that only the rule's owner has.
    void CheckFightRule(const Rule& rule, const ValueTest& isOwn = c_noNames) {
        // Each step has a Try of its own, so a rule with two bad steps gives two mistakes, both
        // with the rule's table and cell.
        for (const Step& step : rule.steps)
            Try(rule.table, rule.cell, [&] { Fight::Check(tables, step, isOwn); });
    }
    // For steps that change the run rather than a fight. They get no test for values of an owner,
    // unlike those of CheckFightRule.
    void CheckRunRule(const Rule& rule) {
        for (const Step& step : rule.steps)
            Try(rule.table, rule.cell, [&] { RunChanges::Check(tables, step); });
    }
    // Steps that no moment sets off are never done.
    template <class Moment>
    void CheckMoment(const Rule& rule, Moment moment) {
        // Adds its mistake directly, as there is nothing to catch. A rule without steps may leave
        // the moment out.
        if (moment == Moment::None && !rule.steps.empty())
            mistakes.push_back({rule.table, rule.cell + ": the column When says no moment for this"});
    }

    void CheckOption(const DialogContainer& dialog, const ConditionContentItem& option,
                     const std::string& event, const std::string& place);
    void CheckMiniGame(const std::string& name);
    void CheckReward(UserRewardType type, const std::string& key);

    // Read only; the checks change nothing but the list.
    const GameTables& tables;
};

// Works on the text of each table instead of its typed rows, so that a column can be found by name
// and a mistake can point to its cell.
void RuleCheck::CheckColumns() {
    for (const auto& [name, column, check] : c_columns) {
        const auto checkCell = [&](const std::string& row, std::string_view cell) {
            // A cell can hold several words: "A|B" is checked as "A" and as "B", and a mistake in
            // either is reported for the same row and column. Parts for which StringFilter gives
            // nothing are skipped.
            for (std::string_view part : PlainText::Split(cell, '|'))
                if (const auto word = SingleData::StringFilter(std::string(part)))
                    Try(name, Concat(row, '.', column), [&] { check(tables, *word); });
        };
        const Ptr<DataTable> table = DataTable::Analysis(tables.Text(name));
        // This throws outside of Try on purpose of the list above: a column that isn't there means
        // that c_columns doesn't fit the table, and no row could be checked.
        if (std::ranges::count(table->TableKeys, column) == 0)
            throw Error(Concat(name, " has no column ", column));
        const std::string* standard = table->GetDefault(column);
        // The default is checked once, under the row name "default". The first column is left out,
        // because it holds the keys of the rows.
        if (standard && column != table->TableKeys.front()) checkCell("default", *standard);
        for (const std::string& row : table->TableIDs)
            if (const auto cell = (*table)[row].Find(column)) checkCell(row, *cell);
    }
}

// Rows that the server asks for by name.
void RuleCheck::CheckRows() {
    // These two names are fixed here and don't come from a column, so c_columns can't cover them.
    for (const char* chest : {"Normal", "Boss"})
        Try("TreasureChestData", chest, [&] { tables.chests.Get(chest); });
    // Every quality needs a price row, even one that no card has at present.
    for (const EnumInfo::Member& quality : EnumOf<CardQualityType>().GetMembers())
        Try("DebrisUnlockCardData", quality.name, [&] { tables.cardPrices.Get(quality.name); });
    for (const auto& chapter : tables.chapters.rows) {
        // Endless runs have three levels, whatever the chapter has. There are none through the tutorial.
        const int count = chapter->m_key.starts_with('-') ? chapter->m_LevelNum : 3;
        // The levels are counted from 0: a chapter "2" needs the rows "2_0", "2_1" and "2_2",
        // whereas "-1" with an m_LevelNum of 2 needs just "-1_0" and "-1_1".
        for (int i = 0; i < count; ++i) {
            const std::string level = Concat(chapter->m_key, '_', i);
            Try("LevelRule", level, [&] { tables.levels.Get(level); });
        }
    }
}

void RuleCheck::CheckCards() {
    for (const auto& row : tables.cardRules.rows)
        Try("CardRule", row->m_key, [&] {
            // A rule whose card is missing throws here, before its steps are looked at, and gives
            // a single mistake. The Try inside CheckFightRule handles the steps themselves.
            const CardDataGenerate& card = tables.cards.Get(row->m_key);
            const ValueTest isOwn = [&](std::string_view name) {
                return std::ranges::any_of(GameCardInfo::ValueColumns(), [&](const auto& value) {
                    // A name counts as the card's own value only if the card has something in that
                    // column. A step that uses a known name with an empty column is therefore
                    // still a mistake.
                    return name == value.key && !(card.*value.column).empty();
                });
            };
            CheckFightRule(tables.PutRule(row->m_key), isOwn);
            CheckFightRule(tables.HoldRule(row->m_key), isOwn);
        });
}

void RuleCheck::CheckRelics() {
    for (const auto& row : tables.relicRules.rows) {
        const Rule &steps = tables.RelicSteps(row->m_key), &gifts = tables.RelicGifts(row->m_key);
        CheckMoment(steps, row->m_When);
        // What a relic does at the moment Get changes the run, so its steps are checked against
        // the run's functions; at other moments they belong to a fight.
        row->m_When == RelicMoment::Get ? CheckRunRule(steps) : CheckFightRule(steps);
        for (const Step& gift : gifts.steps)
            Try(gifts.table, gifts.cell, [&] {
                // A gift isn't a step that is carried out: its verb must be a RelicGift, and its
                // words are checked as one amount.
                CheckMember(EnumOf<RelicGift>(), gift.verb);
                CheckWords(tables, gift, {c_amount});
            });
    }
}

void RuleCheck::CheckBuffsTrapsAndPets() {
    for (const auto& row : tables.buffRules.rows) {
        CheckMoment(tables.BuffSteps(row->m_key), row->m_When);
        CheckFightRule(tables.BuffSteps(row->m_key));
        // Fade may be empty, one of the two words, or an amount. The amount is checked with
        // c_noNames, so it can't refer to values of an owner.
        if (!row->m_Fade.empty() && row->m_Fade != "Half" && row->m_Fade != "Time")
            Try("BuffRule", row->m_key + ".Fade", [&] { CheckAmount(row->m_Fade, c_noNames); });
    }
    for (const auto& row : tables.trapRules.rows)
        CheckFightRule(tables.TrapSteps(row->m_key));
    for (const auto& row : tables.petRules.rows)
        Try("PetRule", row->m_key, [&] {
            const PetDataGenerate& pet = tables.pets.Get(row->m_key);
            const ValueTest isOwn = [&](std::string_view name) {
                // PetNumbers gives null for a name that it doesn't know, hence the test before the
                // list is read. An empty list counts as no value, as with cards.
                const std::vector<int>* numbers = GameTables::PetNumbers(pet, name);
                return numbers && !numbers->empty();
            };
            for (int skill : {1, 2, 3})
                CheckFightRule(tables.PetSteps(row->m_key, skill), isOwn);
        });
}

void RuleCheck::CheckMonsters() {
    for (const auto& row : tables.monsters.rows) {
        if (row->m_Damages.empty()) mistakes.push_back({"MonsterData", row->m_key + ".Damages is empty"});
        // The entries in Damages determine how many moves are checked, and MonsterMoves is read at
        // the same index. With no entries the loop does nothing, so the empty list is reported
        // separately above.
        for (size_t i = 0; i < row->m_Damages.size(); ++i)
            CheckFightRule(tables.MonsterMoves(row->m_key)[i]);
    }
}

void RuleCheck::CheckEvents() {
    for (const auto& row : tables.dialogs.rows) {
        // Declared outside of the Try so that the loops can use it. When reading fails, it stays
        // as constructed and only that one mistake is listed.
        DialogContainer dialog;
        Try("DialogGameData", row->m_key, [&] { dialog = tables.ReadDialog(row->m_key); });
        for (const auto& page : dialog.allContents)
            for (size_t i = 0; i < page->conditionContentItems.size(); ++i)
                CheckOption(dialog, *page->conditionContentItems[i], row->m_key,
                            Concat("page ", page->id, ", option ", i));
    }
    const auto& presents = tables.startPresents.contentDataItems;
    // Start presents have no rule in the tables, so one is put together here, with a name and
    // number that tell where its steps stand.
    for (size_t i = 0; i < presents.size(); ++i)
        CheckRunRule({"StartPresentData", Concat("present ", i), ToSteps(presents[i].selectItemFunctions)});
}

// Checks what an option does, what locks it, the page it leads to and the game it starts. Mistakes
// are listed under the key of the event, with the page and option as the place.
void RuleCheck::CheckOption(const DialogContainer& dialog, const ConditionContentItem& option,
                            const std::string& event, const std::string& place) {
    CheckRunRule({event, place, ToSteps(option.selectItemFunctions)});
    for (const Step& test : ToSteps(option.checkIsLockFunctions))
        Try(event, place, [&] { RunChanges::CheckTest(tables, test); });
    const auto checkPage = [&](int page) {
        // A negative number stands for no page and passes. From 0 on, the dialog must have the
        // page, so 7 is a mistake in a dialog without a page 7.
        if (page >= 0 && !dialog.GetContentItem(page)) throw Error(Concat("there is no page ", page));
    };
    Try(event, place, [&] { checkPage(option.nextDialogContentItemID); });
    // The rest concerns only the fight or mini-game that an option starts.
    if (option.insertGameType == DialogInsertGameType::None) return;

    const bool isFight = option.insertGameType == DialogInsertGameType::Fight;
    Try(event, place + ", instertGameKey", [&] {
        if (!isFight)
            CheckMiniGame(option.instertGameKey);
        else if (!option.instertGameKey.empty())  // otherwise any monsters of the level
            tables.groups.Get(option.instertGameKey);
    });
    // All are numbers. One is the page for a player who flees or loses; in a mini-game, its difficulty comes first.
    const size_t other = isFight ? 0 : 1;
    // Each entry must be a number, but only one is also looked up as a page. For a mini-game with
    // "2" and "5", both are parsed and page 5 must exist; for a fight it would be page 2.
    for (size_t i = 0; i < option.miniGameParas.size(); ++i)
        Try(event, place + ", miniGameParas", [&] {
            const int number = PlainText::ToInt(option.miniGameParas[i]);
            if (i == other) checkPage(number);
        });
}

// Reads the settings in two stages: the outer text names a class, and the content is then read as
// that class. It is called inside the Try of CheckOption, which catches what is thrown here.
void RuleCheck::CheckMiniGame(const std::string& name) {
    const auto setting = JsonUtils::FromJson<MiniGameSettingData>(tables.Text(name));
    const ClassInfo* type = setting ? Types::Find<MiniGameContent>(setting->className) : nullptr;
    const Ptr<MiniGameContent> content =
        type ? JsonUtils::FromJson<MiniGameContent>(*type, setting->content) : nullptr;
    // One test covers three failures: an unreadable setting, an unknown class and unreadable
    // content each leave the pointer null.
    if (!content) throw Error(name + " can't be read");
    const auto* roller = dynamic_cast<const MiniGameSettingData_TheLuckyRoller*>(content.get());
    // Other mini-games have passed once they could be read.
    if (!roller) return;
    for (size_t i = 0; i < roller->itemTypeDatas.size(); ++i) {
        const ItemTypeData& prize = roller->itemTypeDatas[i];
        if (prize.values.empty() && prize.itemType != ItemType::None)
            Try(name, Concat("prize ", i), [] { throw Error("it has no values"); });
        // The inner Try lists a bad value under the mini-game's name and goes on, so the remaining
        // values and prizes are checked too. Item types not named here accept any text.
        for (const std::string& value : prize.values)
            Try(name, Concat("prize ", i), [&] {
                if (prize.itemType == ItemType::Money) PlainText::ToInt(value);
                if (prize.itemType == ItemType::Card) tables.cards.Get(value);
                if (prize.itemType == ItemType::Relic) CheckMember(EnumOf<RelicType>(), value);
            });
    }
}

// What players are given between runs, or buy there.
void RuleCheck::CheckRewards() {
    for (const auto& row : tables.giftCodes.rows)
        for (const Step& reward : tables.GiftRewards(row->m_key).steps)
            Try("GiftCodeRule", row->m_key + ".Rewards", [&] {
                // In a gift code the verb is the type of reward, word 0 the number and word 1 the
                // key. The key may be missing, as coins have none.
                PlainText::ToInt(reward.Word(0));
                CheckMember(EnumOf<UserRewardType>(), reward.verb);
                // The type has to be checked first, because the result of ParseEnum is
                // dereferenced without a test.
                CheckReward(*ParseEnum<UserRewardType>(reward.verb), reward.Word(1, ""));
            });
    for (const auto& row : tables.dailyTasks.rows)
        if (row->m_AwardType == DailyTaskAwardType::CardPackage)
            Try("DailyTaskData", row->m_key + ".CardPackageID",
                [&] { CheckReward(UserRewardType::CardPackage, row->m_CardPackageID); });
    // The type comes from a typed column here, so only its key needs a check.
    for (const auto& row : tables.achievementRewards.rows)
        Try("AchievementRewardData", row->m_key + ".AwardKey",
            [&] { CheckReward(row->m_AwardType, row->m_AwardKey); });
    for (const auto& row : tables.storeGoods.rows)
        if (row->m_ProductsType == ProductsType::Gift)
            Try("StoreData", row->m_key, [&] { tables.gifts.Get(row->m_key); });
}

// Follows AccountChanges::Reward, which throws for a relic. Coins and debris pass whatever the key
// is.
void RuleCheck::CheckReward(UserRewardType type, const std::string& key) {
    if (type == UserRewardType::Relic) throw Error("an account can't be given a relic");
    if (type == UserRewardType::Card) tables.cards.Get(key);
    // A package is sold under its id with a number attached, so the id "Basic" is accepted if the
    // store has "Basic_1".
    if (type == UserRewardType::CardPackage && !tables.storeGoods.Find(key + "_1"))
        throw Error(Concat("the store has no package \"", key, '"'));
}

}  // namespace

std::vector<RuleMistake> FindRuleMistakes(const GameTables& tables) {
    RuleCheck check(tables);
    check.CheckColumns();
    check.CheckRows();
    check.CheckCards();
    check.CheckRelics();
    check.CheckBuffsTrapsAndPets();
    check.CheckMonsters();
    check.CheckEvents();
    check.CheckRewards();
    // A member of a local object isn't moved by itself on return; without std::move the list would
    // be copied.
    return std::move(check.mistakes);
}
