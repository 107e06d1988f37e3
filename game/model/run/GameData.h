#pragma once

#include "game/model/fight/FightData.h"
#include "game/model/map/MapRuntimeData.h"
#include "game/model/run/GameRoleInfo.h"
#include "game/model/run/RoomData.h"

// The current run: its character, its map, and what is known of the room being played. The server sends it
// whole at the start and after a login, and changes it with its later records.
struct GameData {
    GameData();

    Ptr<GameRoleInfo> roleInfo;
    Ptr<FightData> fightData;  // null outside of fights
    Ptr<MapRuntimeData> mapRuntimeData;
    Ptr<BonfireData> bonfireData;
    Ptr<TreasureChestStart2Client> treasureChestData;
    Ptr<RewardIData> rewardData;
    Ptr<EventData> eventData;
    Ptr<GameShopInfo> shopInfo;
    bool inBossTreasureChestReward = false;  // the boss's chest is still to be opened
    Ptr<GameServiceData> serviceData;
    Ptr<SettlementData> settlementData;
    int chapter = 0;
    int level = 0;  // of the chapter: 0, 1 or 2
    int endlessLevel = 0;
    GameDifficulty levelDifficuly = GameDifficulty::Normal;
    GamePlayModeType playModeType = GamePlayModeType::Normal;
    Ptr<StartPresentRuntimeData> startPresentData;  // null once a present has been chosen
    bool newLevelState = false;                     // the story talk of a new level has not been shown yet
    Ptr<ResurgenceStateData> resurgenceStateData;
    ActivityModeType activityModeType = ActivityModeType::None;
    std::string activityKey;
    Ptr<GlobalGameSettingData> gameSettingData;
    std::vector<Ptr<ADPlayData>> adPlayDatas;

    // Binds the deck to its rows and builds the map from its seed.
    void Init();

    // The counter of an advert placement, or null.
    Ptr<ADPlayData> GetADPlayData(const std::string& type) const;
    void RecordPlayAdTimes(const std::string& type);
    int GetPlayTimes(const std::string& type) const;
    int GetMaxPlayTimes(const std::string& type) const;
};
BOOST_DESCRIBE_STRUCT(GameData, (),
                      (roleInfo, fightData, mapRuntimeData, bonfireData, treasureChestData, rewardData,
                       eventData, shopInfo, inBossTreasureChestReward, serviceData, settlementData, chapter,
                       level, endlessLevel, levelDifficuly, playModeType, startPresentData, newLevelState,
                       resurgenceStateData, activityModeType, activityKey, gameSettingData, adPlayDatas))
