#include "game/model/ModelTypes.h"

#include "game/model/cards/GameCardInfo.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/RunRecords.h"
#include "game/model/run/GameData.h"
#include "game/model/run/GamePetInfo.h"
#include "game/model/run/GameRelicInfo.h"
#include "game/model/run/GameRoleInfo.h"
#include "game/model/run/RoomData.h"

// Records of a run.
void RegisterRunTypes() {
    Types::Register<CardInfoBase>("CardInfoBase");
    Types::Register<GameCardInfo>("GameCardInfo");
    Types::Register<GamePetInfo>("GamePetInfo");
    Types::Register<GameRelicInfo>("GameRelicInfo");
    Types::Register<GameRoleInfo>("GameRoleInfo");
    Types::Register<RewardItemsData>("RewardItemsData");
    Types::Register<RewardIData>("RewardIData");
    Types::Register<BonfireEventData>("BonfireEventData");
    Types::Register<BonfireData>("BonfireData");
    Types::Register<TreasureChestStart2Client>("TreasureChestStart2Client");
    Types::Register<GoodsInfo>("GoodsInfo");
    Types::Register<GameShopInfo>("GameShopInfo");
    Types::Register<EventRuntimeData>("EventRuntimeData");
    Types::Register<EventData>("EventData");
    Types::Register<GameServiceData>("GameServiceData");
    Types::Register<StartPresentRuntimeData>("StartPresentRuntimeData");
    Types::Register<ResurgenceNowData>("ResurgenceNowData");
    Types::Register<ResurgenceStateData>("ResurgenceStateData");
    Types::Register<GlobalGameSettingData>("GlobalGameSettingData");
    Types::Register<SettlementData>("SettlementData");
    Types::Register<GameData>("GameData");
    Types::Register<NewGameStart2Server>("NewGameStart2Server");
    Types::Register<NewGameStart2Client>("NewGameStart2Client");
    Types::Register<ContinueGame2Client>("ContinueGame2Client");
    Types::Register<ContinueGame2Server>("ContinueGame2Server");
    Types::Register<GameSelectDefficultyEffect2Client>("GameSelectDefficultyEffect2Client");
    Types::Register<WeeklyChallengeEffectConfigData2Client>("WeeklyChallengeEffectConfigData2Client");
    Types::Register<StartPresentSelectItem2Server>("StartPresentSelectItem2Server");
    Types::Register<StartPresentSelectItem2Client>("StartPresentSelectItem2Client");
    Types::Register<GameEnterMapNode2Server>("GameEnterMapNode2Server");
    Types::Register<MapEnterNode2Client>("MapEnterNode2Client");
    Types::Register<MapNodePass2Client>("MapNodePass2Client");
    Types::Register<NextLevelData2Client>("NextLevelData2Client");
    Types::Register<MapTestData2Client>("MapTestData2Client");
    Types::Register<GameOverData2Client>("GameOverData2Client");
    Types::Register<PlayerGiveUpGame2Server>("PlayerGiveUpGame2Server");
    Types::Register<AskResurgence2Client>("AskResurgence2Client");
    Types::Register<ResurgencePlayer2Server>("ResurgencePlayer2Server");
    Types::Register<ResurgencePlayer2Client>("ResurgencePlayer2Client");
    Types::Register<GameUnlockData2Client>("GameUnlockData2Client");
}
