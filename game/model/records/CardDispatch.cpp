// Records that bring cards: whoever hears of them finds cost, values and text worked out. A card without a
// row throws, and nobody hears of the record.

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/PublishedDispatch.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunChangeRecords.h"

static void InitCards(const std::vector<Ptr<GameCardInfo>>& cards) {
    for (const Ptr<GameCardInfo>& card : cards)
        card->Init();
}

void OpenPackage2Client::DispatchMessage() {
    InitCards(cardInfos);
    Published::DispatchMessage();
}

void UserCardLevelUp2Client::DispatchMessage() {
    card->Init();
    Published::DispatchMessage();
}

void RewardItemData2Client::DispatchMessage() {
    if (rewardItemsData) InitCards(rewardItemsData->cardIDs);
    Published::DispatchMessage();
}

void SelectRewardItemsData2Client::DispatchMessage() {
    InitCards(cardID);
    Published::DispatchMessage();
}

void GeneralRecoverCardAllLossCount2Client::DispatchMessage() {
    InitCards(cardInfos);
    Published::DispatchMessage();
}

void GeneralUpgradeCard2Client::DispatchMessage() {
    InitCards(cardInfos);
    Published::DispatchMessage();
}

void GameServiceSelectCards2Client::DispatchMessage() {
    if (serviceData) InitCards(serviceData->cardInfos);
    Published::DispatchMessage();
}

void GeneralCardsChange2Client::DispatchMessage() {
    InitCards(cardInfos);
    Published::DispatchMessage();
}
