#include "game/model/ModelTypes.h"

#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"

// Records of the rooms of a run.
void RegisterRoomTypes() {
    Types::Register<EventStart2Client>("EventStart2Client");
    Types::Register<DialogGameSelectItem2Server>("DialogGameSelectItem2Server");
    Types::Register<DialogGameToNextPage2Client>("DialogGameToNextPage2Client");
    Types::Register<DialogInsertGame_Start2Client>("DialogInsertGame_Start2Client");
    Types::Register<DialogInsertGame_End2Client>("DialogInsertGame_End2Client");
    Types::Register<MiniGameStart2Client>("MiniGameStart2Client");
    Types::Register<MiniGamePlayerOperate2Server>("MiniGamePlayerOperate2Server");
    Types::Register<MiniGamePlayerOperate2Client>("MiniGamePlayerOperate2Client");
    Types::Register<MiniGameLeave2Server>("MiniGameLeave2Server");
    Types::Register<MiniGameLeave2Client>("MiniGameLeave2Client");
    Types::Register<BonfireStart2Client>("BonfireStart2Client");
    Types::Register<BonfireSelectItem2Server>("BonfireSelectItem2Server");
    Types::Register<Bonfire_Complete2Client>("Bonfire_Complete2Client");
    Types::Register<TreasureChestSelect2Server>("TreasureChestSelect2Server");
    Types::Register<TreasureChestSelect2Client>("TreasureChestSelect2Client");
    Types::Register<ShopStart2Client>("ShopStart2Client");
    Types::Register<BuyGoodsData2Server>("BuyGoodsData2Server");
    Types::Register<BuyGoodsResult2Client>("BuyGoodsResult2Client");
    Types::Register<LeaveShop2Server>("LeaveShop2Server");
    Types::Register<GameServiceSelectCards2Client>("GameServiceSelectCards2Client");
    Types::Register<GameServiceSelectCards2Server>("GameServiceSelectCards2Server");
    Types::Register<GameServiceComplete2Client>("GameServiceComplete2Client");
    Types::Register<RewardItemData2Client>("RewardItemData2Client");
    Types::Register<SelectRewardItemsData2Server>("SelectRewardItemsData2Server");
    Types::Register<SelectRewardItemsData2Client>("SelectRewardItemsData2Client");
    Types::Register<RewardComplete2Server>("RewardComplete2Server");
    Types::Register<RewardComplete2Client>("RewardComplete2Client");
    Types::Register<GeneralHPChange2Client>("GeneralHPChange2Client");
    Types::Register<GeneralMaxHPChange2Client>("GeneralMaxHPChange2Client");
    Types::Register<GeneralMoneyChange2Client>("GeneralMoneyChange2Client");
    Types::Register<GeneralPetLevelUp2Client>("GeneralPetLevelUp2Client");
    Types::Register<GeneralPetMaxRemainChange2Client>("GeneralPetMaxRemainChange2Client");
    Types::Register<GeneralPetRemainChange2Client>("GeneralPetRemainChange2Client");
    Types::Register<GeneralSkillChange2Client>("GeneralSkillChange2Client");
    Types::Register<GeneralStrengthChange2Client>("GeneralStrengthChange2Client");
    Types::Register<GeneralWisdomChange2Client>("GeneralWisdomChange2Client");
    Types::Register<GeneralCardsChange2Client>("GeneralCardsChange2Client");
    Types::Register<GeneralUpgradeCard2Client>("GeneralUpgradeCard2Client");
    Types::Register<GeneralRecoverCardAllLossCount2Client>("GeneralRecoverCardAllLossCount2Client");
    Types::Register<GeneralRelicChange2Client>("GeneralRelicChange2Client");
}
