#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/OrderedMap.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/dialog/DialogContainer.h"
#include "game/model/map/MapSettingData.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/GuideRows.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/rows/RunRows.h"
#include "game/model/rows/StoreRows.h"
#include "localserver/rules/Rule.h"
#include "localserver/rules/RuleRows.h"

// A data table whose rows are all read at once.
template <class Row>
class Table {
public:
    std::vector<Ptr<Row>> rows;  // in table order

    const Row* Find(const std::string& key) const {
        auto found = places.find(key);
        return found == places.end() ? nullptr : rows[found->second].get();
    }
    const Row& Get(const std::string& key) const {
        const Row* row = Find(key);
        if (!row) throw Error(name + " has no row " + key);
        return *row;
    }

    const std::string& GetName() const { return name; }

private:
    friend class GameTables;
    std::string name;
    std::map<std::string, size_t> places;
};

// Everything the server plays by, read from the packed content once. It never changes afterwards, so any
// number of servers and threads may share it.
class GameTables {
public:
    // Gives the text of a resource by name; throws when there is none.
    using Texts = std::function<std::string(const std::string& name)>;
    // Throws an Error for what can't be read at all, where possible a RuleMistake.
    explicit GameTables(Texts texts);

    Table<CardDataGenerate> cards;
    Table<DebrisUnlockCardDataGenerate> cardPrices;
    Table<BuffDataGenerate> buffs;
    Table<MonsterDataGenerate> monsters;
    Table<RandomMonsterDataGenerate> groups;
    Table<PetDataGenerate> pets;
    Table<TrapDataGenerate> traps;
    Table<RelicDataGenerate> relics;
    Table<ProfessionDataGenerate> professions;
    Table<ChapterGenerate> chapters;
    Table<BonfireEventConfigDataGenerate> bonfires;
    Table<TreasureChestDataGenerate> chests;
    Table<RelicTypePriceDataGenerate> relicPrices;
    Table<RewardCardDataGenerate> rewardCards;
    Table<GameShopDataGenerate> shops;
    Table<DialogGameDataGenerate> dialogs;
    Table<GameEventNodeDataGenerate> eventNodes;
    Table<MysteryShopDataGenerate> mysteryGoods;
    Table<StoreDataGenerate> storeGoods;
    Table<GiftDataGenerate> gifts;
    Table<DailyTaskDataGenerate> dailyTasks;
    Table<ActivityDataGenerate> activities;
    Table<AchievementDataGenerate> achievements;
    Table<AchievementRewardDataGenerate> achievementRewards;
    Table<GuideDataGenerate> guides;

    Table<CardRule> cardRules;
    Table<BuffRule> buffRules;
    Table<RelicRule> relicRules;
    Table<TrapRule> trapRules;
    Table<PetRule> petRules;
    Table<ProfessionRule> professionRules;
    Table<GiftCodeRule> giftCodes;
    Table<LevelRule> levels;  // "<chapter>_<level>"

    StartPresentDataContainer startPresents;

    // Rules by card, relic, buff or trap; an empty rule when the tables have none.
    const Rule& PutRule(const std::string& card) const { return Of(put, card); }
    const Rule& HoldRule(const std::string& card) const { return Of(hold, card); }
    const Rule& RelicSteps(const std::string& relic) const { return Of(relicSteps, relic); }
    const Rule& BuffSteps(const std::string& buff) const { return Of(buffSteps, buff); }
    const Rule& TrapSteps(const std::string& trap) const { return Of(trapSteps, trap); }
    const Rule& PetSteps(const std::string& pet, int skill) const {
        return Of(petSteps, pet + "_" + std::to_string(skill));
    }
    // A number column of a pet, such as "Number_1"; null for any other name.
    static const std::vector<int>* PetNumbers(const PetDataGenerate& pet, std::string_view column);
    // The moves of a monster, in their order.
    const std::vector<Rule>& MonsterMoves(const std::string& monster) const { return moves.at(monster); }
    // The lasting numbers that a relic gives, and how much of one.
    const Rule& RelicGifts(const std::string& relic) const { return Of(relicGifts, relic); }
    int RelicGives(const std::string& relic, RelicGift what) const;

    // What a gift code brings.
    const Rule& GiftRewards(const std::string& code) const { return Of(giftRewards, code); }

    // Whether the card can go a level up in a run.
    bool CanUpgrade(const GameCardInfo& card) const;

    // Whether players own the card between runs. Treasures and curses turn up in runs only.
    static bool IsCollected(const CardDataGenerate& row) {
        return row.m_CanUnlock && row.m_CardType != CardType::Disturb && row.m_CardType != CardType::Treasure;
    }

    const MapRandomCreateSettingData& MapSetting(const std::string& name) const;
    DialogContainer ReadDialog(const std::string& event) const;  // throws without a page
    // Any other text of the content, such as a mini-game's setting.
    std::string Text(const std::string& name) const { return texts(name); }

private:
    template <class Row>
    void Read(Table<Row>& table, const std::string& name);
    void ReadRules();
    void ReadMapSetting(const std::string& name);
    static const Rule& Of(const std::map<std::string, Rule>& rules, const std::string& key);

    Texts texts;
    std::map<std::string, Rule> put, hold, relicSteps, relicGifts, buffSteps, trapSteps, petSteps,
        giftRewards;
    std::map<std::string, std::vector<Rule>> moves;
    std::map<std::string, MapRandomCreateSettingData> mapSettings;
};
