#include "localserver/RuleCheck.h"

#include "base/PlainText.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/fight/Fight.h"
#include "localserver/run/Functions.h"
#include "localserver/run/RunChanges.h"

namespace {

class RuleCheck {
public:
    explicit RuleCheck(const GameTables& tables) : tables(tables) {}

    void CheckCards();
    void CheckRelics();
    void CheckBuffsTrapsAndPets();
    void CheckMonsters();
    void CheckRuns();
    void CheckRooms();
    void CheckEvents();
    void CheckProgress();

    std::vector<RuleMistake> mistakes;

private:
    template <class F>
    void Try(const std::string& source, const std::string& place, F check) {
        try {
            check();
        } catch (const std::exception& mistake) {
            mistakes.push_back({source, place + ": " + mistake.what()});
        }
    }
    template <class Row>
    void CheckKeys(const std::string& source, const std::string& place, const std::vector<std::string>& keys,
                   const Table<Row>& table) {
        for (const std::string& key : keys)
            Try(source, place, [&] { table.Get(key); });
    }
    template <class E>
    void CheckMembers(const std::string& source, const std::string& place,
                      const std::vector<std::string>& names) {
        for (const std::string& name : names)
            Try(source, place, [&] { CheckMember(EnumOf<E>(), name); });
    }
    // `isOwn` knows the values that only the rule's owner has.
    void CheckFightRule(const Rule& rule, const ValueTest& isOwn = c_noNames) {
        for (const Step& step : rule.steps)
            Try(rule.table, rule.cell, [&] { Fight::Check(tables, step, isOwn); });
    }
    void CheckRunRule(const Rule& rule) {
        for (const Step& step : rule.steps)
            Try(rule.table, rule.cell, [&] { RunChanges::Check(tables, step); });
    }
    // Steps that no moment sets off are never done.
    template <class Moment>
    void CheckMoment(const Rule& rule, Moment moment) {
        if (moment == Moment::None && !rule.steps.empty())
            mistakes.push_back({rule.table, rule.cell + ": the column When says no moment for this"});
    }

    const GameTables& tables;
};

void RuleCheck::CheckCards() {
    for (const auto& row : tables.cardRules.rows)
        Try("CardRule", row->m_key, [&] {
            const CardDataGenerate& card = tables.cards.Get(row->m_key);
            const ValueTest isOwn = [&](std::string_view name) {
                return std::ranges::any_of(GameCardInfo::ValueColumns(), [&](const auto& value) {
                    return name == value.key && !(card.*value.column).empty();
                });
            };
            CheckFightRule(tables.PutRule(row->m_key), isOwn);
            CheckFightRule(tables.HoldRule(row->m_key), isOwn);
        });
}

void RuleCheck::CheckRelics() {
    for (const auto& row : tables.relicRules.rows) {
        CheckKeys("RelicRule", row->m_key, {row->m_key}, tables.relics);
        const Rule &steps = tables.RelicSteps(row->m_key), &gifts = tables.RelicGifts(row->m_key);
        CheckMoment(steps, row->m_When);
        row->m_When == RelicMoment::Get ? CheckRunRule(steps) : CheckFightRule(steps);
        for (const Step& gift : gifts.steps)
            Try(gifts.table, gifts.cell, [&] {
                CheckMember(EnumOf<RelicGift>(), gift.verb);
                CheckWords(tables, gift, {c_amount});
            });
    }
}

void RuleCheck::CheckBuffsTrapsAndPets() {
    for (const auto& row : tables.buffRules.rows) {
        CheckKeys("BuffRule", row->m_key, {row->m_key}, tables.buffs);
        CheckMoment(tables.BuffSteps(row->m_key), row->m_When);
        CheckFightRule(tables.BuffSteps(row->m_key));
        if (!row->m_Fade.empty() && row->m_Fade != "Half" && row->m_Fade != "Time")
            Try("BuffRule", row->m_key + ".Fade", [&] { CheckAmount(row->m_Fade, c_noNames); });
    }
    for (const auto& row : tables.trapRules.rows) {
        CheckKeys("TrapRule", row->m_key, {row->m_key}, tables.traps);
        CheckFightRule(tables.TrapSteps(row->m_key));
    }
    for (const auto& row : tables.petRules.rows)
        Try("PetRule", row->m_key, [&] {
            const PetDataGenerate& pet = tables.pets.Get(row->m_key);
            const ValueTest isOwn = [&](std::string_view name) {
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
        for (size_t i = 0; i < row->m_Damages.size(); ++i)
            CheckFightRule(tables.MonsterMoves(row->m_key)[i]);
    }
    for (const auto& row : tables.groups.rows)
        CheckKeys("RandomMonsterData", row->m_key + ".mosterArray", row->m_mosterArray, tables.monsters);
}

// What runs begin with, and whom they meet.
void RuleCheck::CheckRuns() {
    for (const auto& row : tables.professionRules.rows) {
        CheckKeys("ProfessionRule", row->m_key, {row->m_key}, tables.professions);
        CheckKeys("ProfessionRule", row->m_key + ".Cards", row->m_Cards, tables.cards);
    }
    for (const auto& row : tables.levels.rows) {
        for (const auto* groups : {&row->m_LittleMonsters, &row->m_LittleBoss, &row->m_Boss})
            CheckKeys("LevelRule", row->m_key, *groups, tables.groups);
        if (!row->m_FirstFight.empty())
            CheckKeys("LevelRule", row->m_key + ".FirstFight", {row->m_FirstFight}, tables.groups);
        CheckKeys("LevelRule", row->m_key + ".FirstHand", row->m_FirstHand, tables.cards);
    }
    for (const auto& row : tables.giftCodes.rows) {
        const Rule& rewards = tables.GiftRewards(row->m_key);
        for (const Step& reward : rewards.steps)
            Try(rewards.table, rewards.cell, [&] {
                CheckMember(EnumOf<UserRewardType>(), reward.verb);
                CheckAmount(reward.Word(0), c_noNames);
                if (reward.verb == EnumName(UserRewardType::Card)) tables.cards.Get(reward.Word(1));
            });
    }
    const auto& presents = tables.startPresents.contentDataItems;
    for (size_t i = 0; i < presents.size(); ++i)
        CheckRunRule({"StartPresentData", Concat("present ", i), ToSteps(presents[i].selectItemFunctions)});
}

void RuleCheck::CheckRooms() {
    for (const auto& row : tables.bonfires.rows)
        CheckMembers<BonfireEventType>("BonfireEventConfigData", row->m_key, {row->m_key});
    for (const auto& row : tables.eventNodes.rows)
        CheckMembers<MapItemType>("GameEventNodeData", row->m_key, row->m_randomEventType);
    for (const auto& row : tables.chests.rows)
        CheckMembers<RelicType>("TreasureChestData", row->m_key, row->m_relicTypes);
    for (const auto& row : tables.rewardCards.rows)
        CheckMembers<CardQualityType>("RewardCardData", row->m_key, row->m_randomCardQualityType);
    for (const auto& row : tables.shops.rows) {
        CheckMembers<CardQualityType>("GameShopData", row->m_key, row->m_randomCardQualityType);
        CheckMembers<RelicType>("GameShopData", row->m_key, row->m_randomRelicType);
    }
}

void RuleCheck::CheckEvents() {
    for (const auto& row : tables.dialogs.rows) {
        DialogContainer dialog;
        Try("DialogGameData", row->m_key, [&] { dialog = tables.ReadDialog(row->m_key); });
        for (const auto& page : dialog.allContents)
            for (size_t i = 0; i < page->conditionContentItems.size(); ++i) {
                const ConditionContentItem& option = *page->conditionContentItems[i];
                const std::string place = Concat("page ", page->id, ", option ", i);
                CheckRunRule({row->m_key, place, ToSteps(option.selectItemFunctions)});
                for (const Step& test : ToSteps(option.checkIsLockFunctions))
                    Try(row->m_key, place, [&] { RunChanges::CheckTest(tables, test); });
                const int next = option.nextDialogContentItemID;
                if (next >= 0 && !dialog.GetContentItem(next))
                    mistakes.push_back({row->m_key, Concat(place, ": there is no page ", next)});
            }
    }
}

void RuleCheck::CheckProgress() {
    for (const auto& row : tables.dailyTasks.rows) {
        CheckMembers<Deed>("DailyTaskData", row->m_key, {AccountChanges::CountedBy(row->m_key)});
        if (!row->m_NextTask.empty())
            CheckKeys("DailyTaskData", row->m_key + ".NextTask", {row->m_NextTask}, tables.dailyTasks);
    }
    for (const auto& row : tables.achievements.rows)
        CheckMembers<Deed>("AchievementData", row->m_key, {AccountChanges::CountedBy(row->m_key)});
}

}  // namespace

std::vector<RuleMistake> FindRuleMistakes(const GameTables& tables) {
    RuleCheck check(tables);
    check.CheckCards();
    check.CheckRelics();
    check.CheckBuffsTrapsAndPets();
    check.CheckMonsters();
    check.CheckRuns();
    check.CheckRooms();
    check.CheckEvents();
    check.CheckProgress();
    return std::move(check.mistakes);
}
