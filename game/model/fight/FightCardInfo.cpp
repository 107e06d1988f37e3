/*
 * Builds a fight's card either from a GameCardInfo or from its key alone, and works out its
 * prices. Either way the row is bound before the text is built. The prices depend on the row's
 * quality, so they fetch it through GetData, which runs Init when no row is bound yet.
 */
#include "game/model/fight/FightCardInfo.h"

#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/rows/CardRows.h"

FightCardInfo::FightCardInfo(const Ptr<GameCardInfo>& card) {
    CopyIdentity(*card);
    cost = card->cost;
    data = card->data ? card->data : DataGenerateManager<CardDataGenerate>::GetData(key);
    describe = card->describe;
    lastCardInfo = card->lastCardInfo;
    cardDescribes = card->cardDescribes;
    describeKey = card->describeKey;
    lossCount = card->lossCount;
    if (!cardDescribes) GetCardDescribes();
    PackageDescibe();
    openInfo = card->openInfo;
}

const Ptr<CardDataGenerate>& FightCardInfo::GetData() {
    if (!data) Init();
    return data;
}

void FightCardInfo::Init() {
    data = DataGenerateManager<CardDataGenerate>::GetData(key);
    if (data->m_Describe.empty()) return;
    GetCardDescribes();
    PackageDescibe();
}

// At CardMaxLevel - 1 a fight still gives CardMaxLevel, while outside of fights the answer is -1.
int FightCardInfo::GetNextLevel(bool isFight) const {
    int highest = isFight ? CardMaxLevel : CardMaxLevel - 1;
    return level < highest ? level + 1 : -1;
}

static Ptr<DebrisUnlockCardDataGenerate> PricesOf(const CardDataGenerate& row) {
    return DataGenerateManager<DebrisUnlockCardDataGenerate>::GetData(EnumName(row.m_qualityType));
}

int FightCardInfo::GetLevelUpPrice(bool isFight) {
    if (level < 0 || GetNextLevel(isFight) == -1) return -1;
    // The current level is the index, so entry 0 pays for going from level 0 to 1.
    return PricesOf(*GetData())->m_LevelUpPrice.at(size_t(level));
}

int FightCardInfo::GetUnlockPrice() {
    return PricesOf(*GetData())->m_debris;
}
