#include "localserver/rules/GameTables.h"

#include "framework/data/tables/DataTable.h"
#include "framework/util/json/JsonUtils.h"

GameTables::GameTables(Texts texts) : texts(std::move(texts)) {
    Read(cards, "CardData");
    Read(cardPrices, "DebrisUnlockCardData");
    Read(buffs, "BuffData");
    Read(monsters, "MonsterData");
    Read(groups, "RandomMonsterData");
    Read(pets, "PetData");
    Read(relics, "RelicData");
    Read(professions, "ProfessionData");
    Read(chapters, "Chapter");
    Read(bonfires, "BonfireEventConfigData");
    Read(chests, "TreasureChestData");
    Read(relicPrices, "RelicTypePriceData");
    Read(rewardCards, "RewardCardData");
    Read(shops, "GameShopData");
    Read(dialogs, "DialogGameData");
    Read(eventNodes, "GameEventNodeData");
    Read(mysteryGoods, "MysteryShopData");
    Read(storeGoods, "StoreData");
    Read(gifts, "GiftData");
    Read(dailyTasks, "DailyTaskData");
    Read(activities, "ActivityData");
    Read(achievements, "AchievementData");
    Read(achievementRewards, "AchievementRewardData");
    Read(guides, "GuideData");
    Read(buffRules, "BuffRule");
    Read(relicRules, "RelicRule");
    Read(professionRules, "ProfessionRule");
    Read(giftCodes, "GiftCodeRule");
    Read(levels, "LevelRule");
    ReadRules();
    auto presents = JsonUtils::FromJson<StartPresentDataContainer>(Text("StartPresentData"));
    if (!presents) throw Error("the start presents can't be read");
    startPresents = std::move(*presents);
}

template <class Row>
void GameTables::Read(Table<Row>& table, const std::string& name) {
    Ptr<DataTable> parsed = DataTable::Analysis(Text(name));
    parsed->m_tableName = name;
    table.name = name;
    for (const std::string& key : parsed->TableIDs) {
        auto row = MakePtr<Row>();
        LoadRow(ClassOf<Row>(), row.get(), *parsed, key);
        table.places[key] = table.rows.size();
        table.rows.push_back(row);
    }
}

void GameTables::ReadRules() {
    Table<CardRule> cardRules;
    Table<TrapRule> trapRules;
    Table<PetRule> petRules;
    Read(cardRules, "CardRule");
    Read(trapRules, "TrapRule");
    Read(petRules, "PetRule");
    for (const auto& row : cardRules.rows) {
        put[row->m_key] = ParseRule(row->m_Put);
        hold[row->m_key] = ParseRule(row->m_Hold);
    }
    for (const auto& row : trapRules.rows)
        trapSteps[row->m_key] = ParseRule(row->m_Steps);
    for (const auto& row : petRules.rows) {
        petSteps[row->m_key + "_1"] = ParseRule(row->m_Skill_1);
        petSteps[row->m_key + "_2"] = ParseRule(row->m_Skill_2);
        petSteps[row->m_key + "_3"] = ParseRule(row->m_Skill_3);
    }
    for (const auto& row : buffRules.rows)
        buffSteps[row->m_key] = ParseRule(row->m_Steps);
    for (const auto& row : relicRules.rows) {
        relicSteps[row->m_key] = ParseRule(row->m_Steps);
        relicGives[row->m_key] = ParseRule(row->m_Gives);
    }
    for (const auto& row : monsters.rows)
        for (const std::string& move : row->m_Damages)
            moves[row->m_key].push_back(ParseRule(move));
    for (const auto& row : levels.rows) {
        auto setting = JsonUtils::FromJson<MapRandomCreateSettingData>(Text(row->m_MapSetting));
        if (!setting) throw Error("the map setting " + row->m_MapSetting + " can't be read");
        setting->Check();
        mapSettings[row->m_MapSetting] = std::move(*setting);
    }
}

const Rule& GameTables::Of(const std::map<std::string, Rule>& rules, const std::string& key) {
    static const Rule none;
    auto found = rules.find(key);
    return found == rules.end() ? none : found->second;
}

int GameTables::RelicGives(const std::string& relic, const std::string& what) const {
    int sum = 0;
    for (const Step& gift : Of(relicGives, relic))
        if (gift.verb == what) sum += std::stoi(gift.Word(0));
    return sum;
}

bool GameTables::CanUpgrade(const GameCardInfo& card) const {
    return card.level < GameCardInfo::CardMaxLevel && cards.Get(card.key).m_CardType != CardType::Disturb;
}

const MapRandomCreateSettingData& GameTables::MapSetting(const std::string& name) const {
    return mapSettings.at(name);
}
