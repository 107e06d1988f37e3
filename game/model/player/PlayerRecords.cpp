/*
 * Answers questions about the player's smaller records and turns rewards as the server words them
 * into what the screens show. A daily task fetches its table row once and keeps it, while
 * achievements, cards and relics look theirs up by key at each call. Reward kinds are parsed from
 * text first; type and key then select the name and icon.
 */
#include "game/model/player/PlayerRecords.h"

#include "framework/data/language/LanguageManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/cards/PriceText.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/model/rows/ProgressRows.h"

// isShowWindow is left out, so an unlock matches whether or not the player has been told of it.
bool GameUnlockData::IsEqual(const GameUnlockData& other) const {
    return chapter == other.chapter && levelDifficuly == other.levelDifficuly &&
           playModeType == other.playModeType;
}

DailyTaskInfo::DailyTaskInfo(const std::string& key) : key(key) {
    Init();
}

void DailyTaskInfo::Init() {
    if (!data) data = DataGenerateManager<DailyTaskDataGenerate>::GetData(key);
}

// Binds the row first, since a task filled from its described fields has only key and count.
bool DailyTaskInfo::IsFinished() {
    Init();
    return currentCount >= data->m_MaxCount;
}

int PlayerAchievementData::GetNowProgressIndex() const {
    // A single stage is shown whether it has been reached or not.
    if (completeStateArray.size() == 1) return 1;
    // Searches down from the third stage, so the highest flag wins even over a gap: true, false,
    // true gives 3. No flag set, or no stages, gives 0.
    for (size_t stage = std::min<size_t>(completeStateArray.size(), 3); stage > 0; --stage)
        if (completeStateArray[stage - 1]) return int(stage);
    return 0;
}

bool PlayerAchievementData::IsOneTime() const {
    return DataGenerateManager<AchievementDataGenerate>::GetData(key)->m_Time.size() == 1;
}

std::vector<Ptr<UserRewardData>> UserRewardData::RewardDataChange(
    const std::vector<Ptr<GameRewardData>>& rewards) {
    std::vector<Ptr<UserRewardData>> changed;
    for (const auto& reward : rewards) {
        std::optional<UserRewardType> type = ParseEnum<UserRewardType>(reward->rewardType);
        // The result can be shorter than the input, so positions in the two lists need not match.
        if (type)
            changed.push_back(MakePtr<UserRewardData>(UserRewardData{*type, reward->number, reward->key}));
        else
            Logger::Error("There is no such kind of reward: " + reward->rewardType);
    }
    return changed;
}

std::string UserRewardData::GetRewardTypeName(UserRewardType type, const std::string& key) {
    switch (type) {
        case UserRewardType::Coin:
            return GetPriceText(PriceType::Coin);
        case UserRewardType::Debris:
            return GetPriceText(PriceType::Debris);
        case UserRewardType::CardPackage:
            return LanguageManager::GetContentByKey("UI/ShopWindow/CardBag");
        case UserRewardType::Card:
            return LanguageManager::GetContentByKey(
                DataGenerateManager<CardDataGenerate>::GetData(key)->m_Name);
        case UserRewardType::Relic:
            return LanguageManager::GetContentByKey(
                DataGenerateManager<RelicDataGenerate>::GetData(key)->m_name);
    }
    return "";
}

std::string UserRewardData::GetRewardTypeIcon(UserRewardType type, const std::string& key) {
    switch (type) {
        case UserRewardType::Coin:
            return "CLT_UI_Coin";
        case UserRewardType::Debris:
            return "CLT_UI_Debris";
        case UserRewardType::CardPackage:
            return key == "CardBagRare" ? "CLT_UI_PackageRare" : "CLT_UI_Package";
        case UserRewardType::Card:
            // A card's icon goes by its own key, so no row is read.
            return key;
        case UserRewardType::Relic:
            return DataGenerateManager<RelicDataGenerate>::GetData(key)->m_Icon;
    }
    return "";
}
