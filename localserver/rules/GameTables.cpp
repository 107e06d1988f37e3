/*
 * Turns the packed texts into row tables, parsed rules and map settings while the object is built,
 * then answers lookups from them. The row tables are filled first, because the rule maps and map
 * settings are made by walking their rows. A broken rule thus stops the construction instead of
 * turning up in a fight. Lookups differ in what an unknown key does: most rules come back empty,
 * while monster moves and map settings throw. Dialogs aren't kept but parsed at each call.
 */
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
    Read(traps, "TrapData");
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
    Read(cardRules, "CardRule");
    Read(buffRules, "BuffRule");
    Read(relicRules, "RelicRule");
    Read(trapRules, "TrapRule");
    Read(petRules, "PetRule");
    Read(professionRules, "ProfessionRule");
    Read(giftCodes, "GiftCodeRule");
    Read(levels, "LevelRule");
    // Walks the tables filled above, so a table read after this would yield no rules.
    ReadRules();
    auto presents = JsonUtils::FromJson<StartPresentDataContainer>(Text("StartPresentData"));
    if (!presents) throw RuleMistake("StartPresentData", "can't be read");
    startPresents = std::move(*presents);
}

// `rows` keeps the table order and `places` maps a key to its index there. Were a key listed
// twice, both rows would stay and Find would give the later one.
template <class Row>
void GameTables::Read(Table<Row>& table, const std::string& name) {
    Ptr<DataTable> parsed = DataTable::Analysis(Text(name));
    parsed->m_tableName = name;
    table.name = name;
    for (const std::string& key : parsed->TableIDs) {
        auto row = MakePtr<Row>();
        LoadRow(ClassOf<Row>(), row.get(), *parsed, key);
        // Taken before the push, when the size is still the index of the new row.
        table.places[key] = table.rows.size();
        table.rows.push_back(row);
    }
}

// Parses each rule cell once and files it under its row's key. Only the form of the steps is
// checked here: ParseRule accepts verbs it has never heard of.
void GameTables::ReadRules() {
    for (const auto& row : cardRules.rows) {
        put[row->m_key] = ParseRule(row->m_Put, "CardRule", row->m_key + ".Put");
        hold[row->m_key] = ParseRule(row->m_Hold, "CardRule", row->m_key + ".Hold");
    }
    for (const auto& row : trapRules.rows)
        trapSteps[row->m_key] = ParseRule(row->m_Steps, "TrapRule", row->m_key + ".Steps");
    // The map key is the pet's key with the skill's number, as PetSteps builds it: skill 2 of
    // "Cat" is "Cat_2".
    for (const auto& row : petRules.rows)
        for (auto [skill, steps] : {std::pair{"_1", &row->m_Skill_1}, std::pair{"_2", &row->m_Skill_2},
                                    std::pair{"_3", &row->m_Skill_3}})
            petSteps[row->m_key + skill] = ParseRule(*steps, "PetRule", row->m_key + ".Skill" + skill);
    for (const auto& row : buffRules.rows)
        buffSteps[row->m_key] = ParseRule(row->m_Steps, "BuffRule", row->m_key + ".Steps");
    for (const auto& row : relicRules.rows) {
        relicSteps[row->m_key] = ParseRule(row->m_Steps, "RelicRule", row->m_key + ".Steps");
        relicGifts[row->m_key] = ParseRule(row->m_Gives, "RelicRule", row->m_key + ".Gives");
    }
    for (const auto& row : giftCodes.rows)
        giftRewards[row->m_key] = ParseRule(row->m_Rewards, "GiftCodeRule", row->m_key + ".Rewards");
    // A monster without any move gets no entry, and MonsterMoves throws for it.
    for (const auto& row : monsters.rows)
        for (const std::string& move : row->m_Damages)
            moves[row->m_key].push_back(ParseRule(move, "MonsterData", row->m_key + ".Damages"));
    for (const auto& row : levels.rows) {
        // The errors from inside name the setting at best, so the level's key is put in front.
        try {
            ReadMapSetting(row->m_MapSetting);
        } catch (const std::exception& problem) {
            throw RuleMistake("LevelRule", Concat(row->m_key, ".MapSetting: ", problem.what()));
        }
    }
}

void GameTables::ReadMapSetting(const std::string& name) {
    auto setting = JsonUtils::FromJson<MapRandomCreateSettingData>(Text(name));
    if (!setting) throw Error(name + " can't be read");
    // Comes before the storing, so a setting whose check throws is never kept.
    setting->Check();
    mapSettings[name] = std::move(*setting);
}

// The shared empty rule lets callers loop over the steps without testing for a missing one, and
// its reference stays valid because it is static.
const Rule& GameTables::Of(const std::map<std::string, Rule>& rules, const std::string& key) {
    static const Rule none;
    auto found = rules.find(key);
    return found == rules.end() ? none : found->second;
}

// The result points into the pet's own row and lives no longer than that.
const std::vector<int>* GameTables::PetNumbers(const PetDataGenerate& pet, std::string_view column) {
    for (auto [name, numbers] :
         {std::pair{"Number_1", &pet.m_Number_1}, std::pair{"Number_2", &pet.m_Number_2},
          std::pair{"Number_3", &pet.m_Number_3}, std::pair{"Number_4", &pet.m_Number_4}})
        if (name == column) return numbers;
    return nullptr;
}

// Adds up repeated gifts: "Energy 1;Draw 1;Energy 2" gives 3 for Energy. A gift without a number
// counts as 1, the default of Word.
int GameTables::RelicGives(const std::string& relic, RelicGift what) const {
    int sum = 0;
    for (const Step& gift : RelicGifts(relic).steps)
        if (gift.verb == EnumName(what)) sum += std::stoi(gift.Word(0));
    return sum;
}

// A card at the top level is refused before its row is looked up; below that, a key without a row
// throws.
bool GameTables::CanUpgrade(const GameCardInfo& card) const {
    return card.level < GameCardInfo::CardMaxLevel && cards.Get(card.key).m_CardType != CardType::Disturb;
}

// Knows only the settings that some row of LevelRule names; others throw.
const MapRandomCreateSettingData& GameTables::MapSetting(const std::string& name) const {
    return mapSettings.at(name);
}

// Each call parses the text anew, so the caller owns the result and may change it.
DialogContainer GameTables::ReadDialog(const std::string& event) const {
    auto dialog = JsonUtils::FromJson<DialogContainer>(Text(event));
    if (!dialog || dialog->allContents.empty()) throw Error("the dialog " + event + " has no page");
    return std::move(*dialog);
}
