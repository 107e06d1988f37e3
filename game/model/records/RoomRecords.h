#pragma once

// Records of the rooms that are no fights: story events, mini-games, bonfires, chests, the run's shop, card
// services and the reward after a fight. The server opens a room, the player's choices go back.

#include "game/model/Enumerations.h"
#include "game/model/cards/GameCardInfo.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/run/RoomData.h"

// --- Story events ---

struct EventStart2Client : Published<EventStart2Client> {
    Ptr<EventRuntimeData> eventRuntimeData;
};
BOOST_DESCRIBE_STRUCT(EventStart2Client, (MessageClassInterface), (eventRuntimeData))

// chooseCards is absent when the option asked for no card.
struct DialogGameSelectItem2Server {
    int pageID = 0;
    int selectIndex = 0;
    std::optional<std::vector<Ptr<GameCardInfo>>> chooseCards;
};
BOOST_DESCRIBE_STRUCT(DialogGameSelectItem2Server, (), (pageID, selectIndex, chooseCards))

// The page -1 ends the event.
struct DialogGameToNextPage2Client : Published<DialogGameToNextPage2Client> {
    int nextPageIndex = 0;
    std::vector<bool> pageItemState;
    std::vector<int> randomOptionIndex;
};
BOOST_DESCRIBE_STRUCT(DialogGameToNextPage2Client, (MessageClassInterface),
                      (nextPageIndex, pageItemState, randomOptionIndex))

// A fight or a mini-game begins between two pages; instertGameKey names the setting of a mini-game.
struct DialogInsertGame_Start2Client : Published<DialogInsertGame_Start2Client> {
    DialogInsertGameType insertGameType = DialogInsertGameType::None;
    std::string instertGameKey;
};
BOOST_DESCRIBE_STRUCT(DialogInsertGame_Start2Client, (MessageClassInterface),
                      (insertGameType, instertGameKey))

struct DialogInsertGame_End2Client : Published<DialogInsertGame_End2Client> {};
BOOST_DESCRIBE_STRUCT(DialogInsertGame_End2Client, (MessageClassInterface), ())

// --- Mini-games ---

// The game's data as text or as the bytes of a text.
struct MiniGameStart2Client : Published<MiniGameStart2Client> {
    std::string content;
    std::vector<uint8_t> contentBytes;
};
BOOST_DESCRIBE_STRUCT(MiniGameStart2Client, (MessageClassInterface), (content, contentBytes))

struct MiniGamePlayerOperate2Server {
    std::string operateData;
};
BOOST_DESCRIBE_STRUCT(MiniGamePlayerOperate2Server, (), (operateData))

struct MiniGamePlayerOperate2Client : Published<MiniGamePlayerOperate2Client> {
    std::string content;
    bool endMiniGame = false;
};
BOOST_DESCRIBE_STRUCT(MiniGamePlayerOperate2Client, (MessageClassInterface), (content, endMiniGame))

struct MiniGameLeave2Server {};
BOOST_DESCRIBE_STRUCT(MiniGameLeave2Server, (), ())

struct MiniGameLeave2Client : Published<MiniGameLeave2Client> {};
BOOST_DESCRIBE_STRUCT(MiniGameLeave2Client, (MessageClassInterface), ())

// --- Bonfires ---

struct BonfireStart2Client : Published<BonfireStart2Client> {
    Ptr<BonfireData> bonfireData;
};
BOOST_DESCRIBE_STRUCT(BonfireStart2Client, (MessageClassInterface), (bonfireData))

// selectCardID is the card to upgrade or to remove, if the choice is about one.
struct BonfireSelectItem2Server {
    BonfireEventType bonfireEventType = BonfireEventType::Rest;
    int selectCardID = 0;
};
BOOST_DESCRIBE_STRUCT(BonfireSelectItem2Server, (), (bonfireEventType, selectCardID))

struct Bonfire_Complete2Client : Published<Bonfire_Complete2Client> {};
BOOST_DESCRIBE_STRUCT(Bonfire_Complete2Client, (MessageClassInterface), ())

// --- Treasure chests (opened by TreasureChestStart2Client, see run/RoomData.h) ---

// Sent when enough goods are chosen, or with fewer when the player leaves.
struct TreasureChestSelect2Server {
    std::vector<std::string> selectGoodsKeys;
};
BOOST_DESCRIBE_STRUCT(TreasureChestSelect2Server, (), (selectGoodsKeys))

struct TreasureChestSelect2Client : Published<TreasureChestSelect2Client, CodeMessageBase> {};
BOOST_DESCRIBE_STRUCT(TreasureChestSelect2Client, (CodeMessageBase), ())

// --- The run's shop ---

struct ShopStart2Client : Published<ShopStart2Client> {
    Ptr<GameShopInfo> shopInfo;
};
BOOST_DESCRIBE_STRUCT(ShopStart2Client, (MessageClassInterface), (shopInfo))

struct BuyGoodsData2Server {
    Ptr<GoodsInfo> buyGoods = MakePtr<GoodsInfo>();
};
BOOST_DESCRIBE_STRUCT(BuyGoodsData2Server, (), (buyGoods))

struct BuyGoodsResult2Client : Published<BuyGoodsResult2Client, CodeMessageBase> {
    Ptr<GoodsInfo> buyGoods;
};
BOOST_DESCRIBE_STRUCT(BuyGoodsResult2Client, (CodeMessageBase), (buyGoods))

// Acknowledged by GeneralReceiveMessage2Client.
struct LeaveShop2Server {};
BOOST_DESCRIBE_STRUCT(LeaveShop2Server, (), ())

// --- Card services: choose cards to add, remove or upgrade ---

struct GameServiceSelectCards2Client : Published<GameServiceSelectCards2Client> {
    Ptr<GameServiceData> serviceData;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(GameServiceSelectCards2Client, (MessageClassInterface), (serviceData))

struct GameServiceSelectCards2Server {
    std::vector<Ptr<GameCardInfo>> cardInfos;
};
BOOST_DESCRIBE_STRUCT(GameServiceSelectCards2Server, (), (cardInfos))

struct GameServiceComplete2Client : Published<GameServiceComplete2Client> {};
BOOST_DESCRIBE_STRUCT(GameServiceComplete2Client, (MessageClassInterface), ())

// --- The reward after a fight ---

struct RewardItemData2Client : Published<RewardItemData2Client> {
    Ptr<RewardItemsData> rewardItemsData;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(RewardItemData2Client, (MessageClassInterface), (rewardItemsData))

struct SelectRewardItemsData2Server {
    RewardItemsType rewardItemsType = RewardItemsType::Money;
    std::vector<Ptr<GameCardInfo>> cardID;
};
BOOST_DESCRIBE_STRUCT(SelectRewardItemsData2Server, (), (rewardItemsType, cardID))

struct SelectRewardItemsData2Client : Published<SelectRewardItemsData2Client> {
    RewardItemsType rewardItemsType = RewardItemsType::Money;
    std::vector<Ptr<GameCardInfo>> cardID;

    // The cards are bound to their rows first.
    void DispatchMessage() override;
};
BOOST_DESCRIBE_STRUCT(SelectRewardItemsData2Client, (MessageClassInterface), (rewardItemsType, cardID))

// Leaves the reward, whether all of it was taken or not.
struct RewardComplete2Server {};
BOOST_DESCRIBE_STRUCT(RewardComplete2Server, (), ())

struct RewardComplete2Client : Published<RewardComplete2Client, CodeMessageBase> {};
BOOST_DESCRIBE_STRUCT(RewardComplete2Client, (CodeMessageBase), ())
