#pragma once

// The smaller parts of what the server tells about the signed-in player.

#include <cstdint>
#include <string>
#include <vector>

#include "base/Ptr.h"
#include "base/Types.h"
#include "game/model/Enumerations.h"

struct AchievementDataGenerate;
struct DailyTaskDataGenerate;

// --- The account ---

struct User {
    std::string userID;
    std::string nickName;
    std::string portrait;
    LoginPlatform loginType = LoginPlatform::AccountLogin;
    std::string typeKey;  // identifies the account on its platform; as good as a password
    int64_t playTime = 0;
    int totalLoginDays = 0;
};
BOOST_DESCRIBE_STRUCT(User, (), (userID, nickName, portrait, loginType, typeKey, playTime, totalLoginDays))

struct CardPackageInfo {
    std::string id;
    int number = 0;
};
BOOST_DESCRIBE_STRUCT(CardPackageInfo, (), (id, number))

// How often the rewarded advert of a placement has been and may be watched.
struct ADPlayData {
    std::string type;
    int playTimes = 0;
    int maxPlayTimes = 0;

    bool CanPlayAD() const { return playTimes < maxPlayTimes; }
};
BOOST_DESCRIBE_STRUCT(ADPlayData, (), (type, playTimes, maxPlayTimes))

// A lowered price in the store.
struct DiscountData {
    std::string goodsID;
    float newPrice = 0;
};
BOOST_DESCRIBE_STRUCT(DiscountData, (), (goodsID, newPrice))

// --- Progress ---

// A chapter, difficulty and play mode that the player may choose.
struct GameUnlockData {
    int chapter = 0;
    GameDifficulty levelDifficuly = GameDifficulty::Normal;
    GamePlayModeType playModeType = GamePlayModeType::Normal;
    bool isShowWindow = false;  // the player has been told

    bool IsEqual(const GameUnlockData& other) const;
};
BOOST_DESCRIBE_STRUCT(GameUnlockData, (), (chapter, levelDifficuly, playModeType, isShowWindow))

struct NetGuideData {
    std::string currentRunKey;
    std::vector<std::string> guidePassData;  // the guides done
    std::vector<std::string> triggerGuideKeys;
};
BOOST_DESCRIBE_STRUCT(NetGuideData, (), (currentRunKey, guidePassData, triggerGuideKeys))

struct DailyTaskInfo {
    std::string key;
    int currentCount = 0;
    Ptr<DailyTaskDataGenerate> data;  // its row, bound on first use

    DailyTaskInfo() = default;
    explicit DailyTaskInfo(const std::string& key);

    void Init();
    bool IsFinished();
};
BOOST_DESCRIBE_STRUCT(DailyTaskInfo, (), (key, currentCount))

struct PlayerAchievementData {
    std::string key;
    int progress = 0;
    std::vector<bool> completeStateArray;  // one flag for each stage
    bool newState = false;

    PlayerAchievementData() = default;
    explicit PlayerAchievementData(const std::string& key) : key(key) {}

    // The stage to show.
    int GetNowProgressIndex() const;
    // Whether the achievement has a single stage.
    bool IsOneTime() const;
};
BOOST_DESCRIBE_STRUCT(PlayerAchievementData, (), (key, progress, completeStateArray, newState))

struct StatisticsData {
    float averageLevel = 0;
    int totalGameNumber = 0;
    int totalNodesPassedNumber = 0;
    int totalDefeatedBosses = 0;
    int totalDefeatedEnemiesNumber = 0;
    int totalDefeatedLittleBosses = 0;
    int normaTotalVictoriesNumber = 0;
    int hardTotalVictoriesNumber = 0;
    int heroTotalVictoriesNumber = 0;
    int highestScore = 0;
    int normalTopLayer = 0;
    int hardTopLayer = 0;
    int heroTopLayer = 0;
};
BOOST_DESCRIBE_STRUCT(StatisticsData, (),
                      (averageLevel, totalGameNumber, totalNodesPassedNumber, totalDefeatedBosses,
                       totalDefeatedEnemiesNumber, totalDefeatedLittleBosses, normaTotalVictoriesNumber,
                       hardTotalVictoriesNumber, heroTotalVictoriesNumber, highestScore, normalTopLayer,
                       hardTopLayer, heroTopLayer))

// A line of a ranking.
struct RankUserData {
    int rank = 0;
    std::string userNickName;
    int score = 0;
    GameDifficulty difficulty = GameDifficulty::Normal;
    GamePlayModeType gamePlayMode = GamePlayModeType::Normal;
};
BOOST_DESCRIBE_STRUCT(RankUserData, (), (rank, userNickName, score, difficulty, gamePlayMode))

// Relic keys of the week's challenge.
struct WeeklyChallengeEffectConfig {
    std::vector<std::string> neutralityEffects;
    std::vector<std::string> goodEffects;
    std::vector<std::string> curseEffects;
};
BOOST_DESCRIBE_STRUCT(WeeklyChallengeEffectConfig, (), (neutralityEffects, goodEffects, curseEffects))

// --- Rewards ---

// A reward as the server words it: rewardType is the name of a UserRewardType.
struct GameRewardData {
    std::string rewardType;
    std::string key;
    int number = 0;
    std::string reason;
};
BOOST_DESCRIBE_STRUCT(GameRewardData, (), (rewardType, key, number, reason))

// A reward as the screens show it; key names the card, relic or package.
struct UserRewardData {
    UserRewardType rewardType = UserRewardType::Coin;
    int number = 0;
    std::string key;

    // A reward of no known type is logged and left out.
    static std::vector<Ptr<UserRewardData>> RewardDataChange(const std::vector<Ptr<GameRewardData>>& rewards);
    static std::string GetRewardTypeName(UserRewardType type, const std::string& key);
    static std::string GetRewardTypeIcon(UserRewardType type, const std::string& key);
};
BOOST_DESCRIBE_STRUCT(UserRewardData, (), (rewardType, number, key))
