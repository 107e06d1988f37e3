/*
 * Registers the data that make up a run and the messages that start, continue, move and end it.
 * The data come first and finish with GameData, which ties the parts together;
 * TreasureChestStart2Client is the one message that stands among them. The messages follow, from
 * the start of a game to its unlocks.
 */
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
    Types::Register<CardInfoBase>();
    Types::Register<GameCardInfo>();
    Types::Register<GamePetInfo>();
    Types::Register<GameRelicInfo>();
    Types::Register<GameRoleInfo>();
    Types::Register<RewardItemsData>();
    Types::Register<RewardIData>();
    // Holds the use count and the limit that BonfireItem compares; a limit of -1 stands for no
    // limit.
    Types::Register<BonfireEventData>();
    Types::Register<BonfireData>();
    Types::Register<TreasureChestStart2Client>();
    Types::Register<GoodsInfo>();
    Types::Register<GameShopInfo>();
    Types::Register<EventRuntimeData>();
    Types::Register<EventData>();
    Types::Register<GameServiceData>();
    Types::Register<StartPresentRuntimeData>();
    Types::Register<ResurgenceNowData>();
    Types::Register<ResurgenceStateData>();
    Types::Register<GlobalGameSettingData>();
    Types::Register<SettlementData>();
    // The bar and the bonfire options read the role, the map, the fight and the bonfire of the
    // current run through this type.
    Types::Register<GameData>();
    Types::Register<NewGameStart2Server>();
    Types::Register<NewGameStart2Client>();
    Types::Register<ContinueGame2Client>();
    Types::Register<ContinueGame2Server>();
    Types::Register<GameSelectDefficultyEffect2Client>();
    Types::Register<WeeklyChallengeEffectConfigData2Client>();
    Types::Register<StartPresentSelectItem2Server>();
    Types::Register<StartPresentSelectItem2Client>();
    Types::Register<GameEnterMapNode2Server>();
    Types::Register<MapEnterNode2Client>();
    // The bar refreshes on this record, which is how its level text moves on.
    Types::Register<MapNodePass2Client>();
    Types::Register<NextLevelData2Client>();
    Types::Register<MapTestData2Client>();
    Types::Register<GameOverData2Client>();
    Types::Register<PlayerGiveUpGame2Server>();
    Types::Register<AskResurgence2Client>();
    Types::Register<ResurgencePlayer2Server>();
    Types::Register<ResurgencePlayer2Client>();
    Types::Register<GameUnlockData2Client>();
}
