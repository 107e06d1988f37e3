/*
 * Applies the server's answers from rooms to the current run. Init registers one handler per
 * record type through Follow, which passes in the run as it is when the record arrives, so a
 * handler never has to fetch it. The handlers change the run's data in place and tell nobody.
 */
#include "game/model/run/RunMirror.h"

#include "game/model/records/ResultCodes.h"
#include "game/model/records/RoomRecords.h"

namespace {

// A refused purchase changes nothing. Otherwise the server's goods replace the entry of the same
// id as a whole, price and times included.
void OnBuyGoodsResult(GameData& run, const BuyGoodsResult2Client& e) {
    if (e.code != 0 || !e.buyGoods || !run.shopInfo) return;
    // By reference, so that the assignment reaches the list itself.
    for (Ptr<GoodsInfo>& goods : run.shopInfo->shopList)
        if (goods->id == e.buyGoods->id) goods = e.buyGoods;
}

// The chest is gone even when the server has refused the pick.
void OnTreasureChestSelect(GameData& run, const TreasureChestSelect2Client&) {
    run.inBossTreasureChestReward = false;
    run.treasureChestData = nullptr;
}

void OnSelectRewardItems(GameData& run, const SelectRewardItemsData2Client& e) {
    const Ptr<RewardItemsData>& reward = run.rewardData->rewardItemsData;
    if (!reward) return;
    if (e.rewardItemsType == RewardItemsType::Money) reward->money = 0;
    if (e.rewardItemsType == RewardItemsType::PetRemain) reward->petRemainRecover = 0;
    if (e.rewardItemsType != RewardItemsType::Card) return;
    // One answer for cards closes the whole card offer, while money and pet uses are emptied
    // separately.
    reward->cardSelectNum = 0;
    reward->cardIDs.clear();
}

// --- Story events and their mini-games ---

void OnNextPage(GameData& run, const DialogGameToNextPage2Client& e) {
    EventRuntimeData& event = *run.eventData->eventRuntimeData;
    // The index and both option lists change together, since the lists describe that one page.
    event.currentPageIndex = e.nextPageIndex;
    event.currentItemState = e.pageItemState;
    event.randomOptionIndex = e.randomOptionIndex;
}

// Only a game that is decided by the server has something to tell.
void OnMiniGamePlayed(GameData& run, const MiniGamePlayerOperate2Client& e) {
    if (e.content.empty()) return;
    run.eventData->eventRuntimeData->miniGameDataBytes.assign(e.content.begin(), e.content.end());
}

// Ends only the inserted game: the page and its option states stay, so the dialog can go on from
// there.
void OnMiniGameLeave(GameData& run, const MiniGameLeave2Client&) {
    EventRuntimeData& event = *run.eventData->eventRuntimeData;
    event.instertGameKey.clear();
    event.miniGameData.clear();
    event.miniGameDataBytes.clear();
    event.insertGameType = DialogInsertGameType::None;
}

}  // namespace

void RunMirror::Init() {
    static bool isListening = false;
    // Sets the flag and reads its old value in one step.
    if (std::exchange(isListening, true)) return;
    Follow(OnBuyGoodsResult);
    Follow(OnTreasureChestSelect);
    Follow(OnSelectRewardItems);
    Follow(OnNextPage);
    Follow(OnMiniGamePlayed);
    Follow(OnMiniGameLeave);
}
