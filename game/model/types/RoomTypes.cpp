/*
 * Registers the messages exchanged in the rooms of a run: dialogs, small games, bonfires, chests,
 * shops, card services and rewards. They are grouped by room, roughly in the order in which a
 * visit uses them. The second part holds the General records, which report changes to the player's
 * values and are not tied to one kind of room.
 */
#include "game/model/ModelTypes.h"

#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"

// Records of the rooms of a run.
void RegisterRoomTypes() {
    Types::Register<EventStart2Client>();
    Types::Register<DialogGameSelectItem2Server>();
    Types::Register<DialogGameToNextPage2Client>();
    Types::Register<DialogInsertGame_Start2Client>();
    Types::Register<DialogInsertGame_End2Client>();
    Types::Register<MiniGameStart2Client>();
    Types::Register<MiniGamePlayerOperate2Server>();
    Types::Register<MiniGamePlayerOperate2Client>();
    Types::Register<MiniGameLeave2Server>();
    Types::Register<MiniGameLeave2Client>();
    Types::Register<BonfireStart2Client>();
    // BonfireItem builds one of these from the option's type and a card number of 0 to ask
    // RunRequests whether a tap is held back.
    Types::Register<BonfireSelectItem2Server>();
    Types::Register<Bonfire_Complete2Client>();
    Types::Register<TreasureChestSelect2Server>();
    Types::Register<TreasureChestSelect2Client>();
    Types::Register<ShopStart2Client>();
    Types::Register<BuyGoodsData2Server>();
    Types::Register<BuyGoodsResult2Client>();
    Types::Register<LeaveShop2Server>();
    Types::Register<GameServiceSelectCards2Client>();
    Types::Register<GameServiceSelectCards2Server>();
    Types::Register<GameServiceComplete2Client>();
    Types::Register<RewardItemData2Client>();
    Types::Register<SelectRewardItemsData2Server>();
    Types::Register<SelectRewardItemsData2Client>();
    Types::Register<RewardComplete2Server>();
    Types::Register<RewardComplete2Client>();
    Types::Register<GeneralHPChange2Client>();
    Types::Register<GeneralMaxHPChange2Client>();
    Types::Register<GeneralMoneyChange2Client>();
    Types::Register<GeneralPetLevelUp2Client>();
    Types::Register<GeneralPetMaxRemainChange2Client>();
    // The bar listens to this record and refreshes all its run values; the strength, skill and
    // wisdom records below refresh its attribute items alone.
    Types::Register<GeneralPetRemainChange2Client>();
    Types::Register<GeneralSkillChange2Client>();
    Types::Register<GeneralStrengthChange2Client>();
    Types::Register<GeneralWisdomChange2Client>();
    Types::Register<GeneralCardsChange2Client>();
    Types::Register<GeneralUpgradeCard2Client>();
    Types::Register<GeneralRecoverCardAllLossCount2Client>();
    Types::Register<GeneralRelicChange2Client>();
}
