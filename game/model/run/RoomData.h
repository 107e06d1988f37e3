#pragma once

// What the run remembers of the rooms: the offers of bonfires, chests, shops and rewards, the state of a
// story event, and the figures of the run's end.

#include <cstdint>
#include <string>
#include <vector>

#include "game/model/cards/GameCardInfo.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/MessageClassInterface.h"
#include "game/model/run/GameRelicInfo.h"

// --- The reward after a fight ---

struct RewardItemsData {
    int money = 0;
    std::vector<Ptr<GameCardInfo>> cardIDs;
    int cardSelectNum = 0;     // how many of the cards may be taken
    int petRemainRecover = 0;  // pet uses given back
    Ptr<ADPlayData> adPlayData;
};
BOOST_DESCRIBE_STRUCT(RewardItemsData, (), (money, cardIDs, cardSelectNum, petRemainRecover, adPlayData))

struct RewardIData {
    Ptr<RewardItemsData> rewardItemsData;
    int rewardCardNumber = 3;
};
BOOST_DESCRIBE_STRUCT(RewardIData, (), (rewardItemsData, rewardCardNumber))

// --- Bonfires ---

struct BonfireEventData {
    BonfireEventType bonfireEventType = BonfireEventType::Rest;
    int currentUseTimes = 0;
    int maxCanUseTimes = -1;  // -1: no limit
};
BOOST_DESCRIBE_STRUCT(BonfireEventData, (), (bonfireEventType, currentUseTimes, maxCanUseTimes))

struct BonfireData {
    std::vector<Ptr<BonfireEventData>> bonfireEventDatas;
    float rest_RecoverPlayerHPRatio = 0.3f;  // share of the maximum hit points that a rest gives back
    int rest_ExtraRecoverPlayerHP = 0;
};
BOOST_DESCRIBE_STRUCT(BonfireData, (),
                      (bonfireEventDatas, rest_RecoverPlayerHPRatio, rest_ExtraRecoverPlayerHP))

// --- Treasure chests ---

// Opens a chest. The run keeps the whole record.
struct TreasureChestStart2Client : Published<TreasureChestStart2Client> {
    bool bossTreasureChestRewardState = false;  // the chest that a boss leaves
    std::vector<std::string> goodsKeys;         // the relics on offer
    int selectTimes = 1;                        // how many may be taken
    Ptr<ADPlayData> adPlayData;
};
BOOST_DESCRIBE_STRUCT(TreasureChestStart2Client, (MessageClassInterface),
                      (bossTreasureChestRewardState, goodsKeys, selectTimes, adPlayData))

// --- The run's shop ---

struct GoodsInfo {
    int id = 0;
    GoodsType goodsType = GoodsType::Card;
    Ptr<GameCardInfo> card;
    Ptr<GameRelicInfo> relic;
    int initialPrice = 0;
    int money = 0;  // the price now
    int times = 0;
};
BOOST_DESCRIBE_STRUCT(GoodsInfo, (), (id, goodsType, card, relic, initialPrice, money, times))

struct GameShopInfo {
    std::vector<Ptr<GoodsInfo>> shopList;
    int removeCardUseTimes = 0;
    int upgradCardUseTimes = 0;
    Ptr<ADPlayData> adPlayData;
};
BOOST_DESCRIBE_STRUCT(GameShopInfo, (), (shopList, removeCardUseTimes, upgradCardUseTimes, adPlayData))

// --- Story events ---

struct EventRuntimeData {
    MapItemType eventMapItemType = MapItemType::LittleMonsters;  // what the room turned out to be
    std::string dialogGameKey;                                   // names the dialog's resource
    int currentPageIndex = -1;
    std::vector<bool> currentItemState;  // the page's options already used
    std::vector<int> randomOptionIndex;  // the page's options that were drawn
    DialogInsertGameType insertGameType = DialogInsertGameType::None;
    std::string instertGameKey;  // names the setting of an inserted mini-game
    std::string miniGameData;    // the mini-game's state as text or as the bytes of a text
    std::vector<uint8_t> miniGameDataBytes;
};
BOOST_DESCRIBE_STRUCT(EventRuntimeData, (),
                      (eventMapItemType, dialogGameKey, currentPageIndex, currentItemState, randomOptionIndex,
                       insertGameType, instertGameKey, miniGameData, miniGameDataBytes))

struct EventData {
    bool fightAppearInEvent = true;
    Ptr<EventRuntimeData> eventRuntimeData;  // null until an event starts
};
BOOST_DESCRIBE_STRUCT(EventData, (), (fightAppearInEvent, eventRuntimeData))

// --- Services, presents, revives ---

struct GameServiceData {
    GameServiceType serviceType = GameServiceType::AddCard;
    int selectNumber = 0;
    std::vector<Ptr<GameCardInfo>> cardInfos;
};
BOOST_DESCRIBE_STRUCT(GameServiceData, (), (serviceType, selectNumber, cardInfos))

struct StartPresentRuntimeData {
    std::vector<int> startPresentRandomIndex;
};
BOOST_DESCRIBE_STRUCT(StartPresentRuntimeData, (), (startPresentRandomIndex))

struct ResurgenceNowData {
    int coin = 0;  // the price
};
BOOST_DESCRIBE_STRUCT(ResurgenceNowData, (), (coin))

struct ResurgenceStateData {
    int resurgenceTimes = 0;
    Ptr<ResurgenceNowData> resurgenceNowData;  // the offer that waits for an answer
};
BOOST_DESCRIBE_STRUCT(ResurgenceStateData, (), (resurgenceTimes, resurgenceNowData))

// --- The run as a whole ---

// Rule switches; relics and activities turn them on.
struct GlobalGameSettingData {
    bool neverGetNewRelic = false;
    bool neverGetMoney = false;
    bool mapSelectWithFreePath = false;  // any node of the next layer may be entered
    bool canGetRewardAfterEscapeInFight = false;
    int canGetRemainNumAfterFight = 0;
    bool shopAllGoodsDiscount = false;
};
BOOST_DESCRIBE_STRUCT(GlobalGameSettingData, (),
                      (neverGetNewRelic, neverGetMoney, mapSelectWithFreePath, canGetRewardAfterEscapeInFight,
                       canGetRemainNumAfterFight, shopAllGoodsDiscount))

// The figures shown when the run is over.
struct SettlementData {
    int passLevelCount = 0;
    int passMapNodeCount = 0;
    int gameShopActionCount = 0;
    int gameEventCount = 0;
    int bonfireCount = 0;
    int killLittleMonsterCount = 0;
    int killLittleBossCount = 0;
    int killBossCount = 0;
    int littleTreasureChestCount = 0;
    int bossTreasureChestCount = 0;
    int getRelicCount = 0;
    int debris = 0;
    int coin = 0;
    std::vector<Ptr<CardPackageInfo>> packageInfos;
    int score = 0;
    bool newScore = false;        // the best so far
    bool coinlimitState = false;  // no more coins today
    int todayLimitCoinNumber = 0;
};
BOOST_DESCRIBE_STRUCT(SettlementData, (),
                      (passLevelCount, passMapNodeCount, gameShopActionCount, gameEventCount, bonfireCount,
                       killLittleMonsterCount, killLittleBossCount, killBossCount, littleTreasureChestCount,
                       bossTreasureChestCount, getRelicCount, debris, coin, packageInfos, score, newScore,
                       coinlimitState, todayLimitCoinNumber))
