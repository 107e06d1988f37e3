#pragma once

#include "game/model/cards/GameCardInfo.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/run/GamePetInfo.h"

// The player's progress between runs, as the server sent it: currencies, cards, pets, tasks, unlocks,
// achievements. The server's later records change it in place.
struct UserData {
    int coin = 0;
    int debris = 0;                        // card fragments
    std::vector<Ptr<GameCardInfo>> cards;  // the cards owned
    std::vector<Ptr<CardPackageInfo>> packageInfos;
    std::vector<Ptr<GamePetInfo>> buyPets;
    std::vector<Ptr<DailyTaskInfo>> daiyTaskInfos;
    int dailyTaskResetTimes = 0;  // replacements left today
    std::vector<Ptr<GameUnlockData>> unlockDatas;
    std::string usePetKey;
    Ptr<NetGuideData> guideData;
    Ptr<StatisticsData> statisticsData;
    int renameTimes = 0;
    Ptr<ADPlayData> storeADPlayData;
    bool AdsRemove = false;  // rewards of adverts come without the advert
    std::vector<Ptr<PlayerAchievementData>> achievementInfos;
    int achievementPoint = 0;
    std::vector<std::string> getRewardKeys;  // rewards for achievement points already taken
    int reNamePrice = 0;
    std::vector<Ptr<DiscountData>> discountDatas;

    // Binds the cards to their rows.
    void Init();

    // The tutorial's progress, made empty when the server sent none.
    Ptr<NetGuideData> GetNetGuideData();

    // Each gives the first match, or null.
    Ptr<GamePetInfo> GetGamePetInfo(const std::string& petKey) const;
    Ptr<GameCardInfo> GetUnlockedCard(const std::string& cardKey) const;
    Ptr<DailyTaskInfo> GetDailyTaskInfo(const std::string& key) const;

    bool IsHaveFinishTask() const;
};
BOOST_DESCRIBE_STRUCT(UserData, (),
                      (coin, debris, cards, packageInfos, buyPets, daiyTaskInfos, dailyTaskResetTimes,
                       unlockDatas, usePetKey, guideData, statisticsData, renameTimes, storeADPlayData,
                       AdsRemove, achievementInfos, achievementPoint, getRewardKeys, reNamePrice,
                       discountDatas))
