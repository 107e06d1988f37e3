/*
 * Sets up the parts of a saved game and keeps count of watched adverts. The counters all go
 * through GetADPlayData, so they treat an unknown advert type alike.
 */
#include "game/model/run/GameData.h"

#include "game/model/SafeAdd.h"
#include "game/model/map/MapDataUtils.h"

GameData::GameData()
    : mapRuntimeData(MakePtr<MapRuntimeData>()),
      rewardData(MakePtr<RewardIData>()),
      eventData(MakePtr<EventData>()),
      resurgenceStateData(MakePtr<ResurgenceStateData>()),
      gameSettingData(MakePtr<GlobalGameSettingData>()) {}

// Needs roleInfo to be set, as it is read without a check; without a map only the cards are
// initialised.
void GameData::Init() {
    for (const auto& card : roleInfo->cardInfos)
        card->Init();
    if (mapRuntimeData) MapDataUtils::CreateMapNodes(*mapRuntimeData);
}

Ptr<ADPlayData> GameData::GetADPlayData(const std::string& type) const {
    for (const auto& data : adPlayDatas)
        if (data->type == type) return data;
    return nullptr;
}

void GameData::RecordPlayAdTimes(const std::string& type) {
    // An unknown type is ignored and gets no new entry.
    if (Ptr<ADPlayData> data = GetADPlayData(type)) data->playTimes = SafeAdd(data->playTimes, 1);
}

int GameData::GetPlayTimes(const std::string& type) const {
    Ptr<ADPlayData> data = GetADPlayData(type);
    return data ? data->playTimes : 0;
}

int GameData::GetMaxPlayTimes(const std::string& type) const {
    Ptr<ADPlayData> data = GetADPlayData(type);
    // An unknown type gives 0, the same as a limit of 0.
    return data ? data->maxPlayTimes : 0;
}
