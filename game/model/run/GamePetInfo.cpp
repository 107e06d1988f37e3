/*
 * Binds a pet to its table row and changes the maximum of its uses together with the uses left.
 */
#include "game/model/run/GamePetInfo.h"

#include <algorithm>

#include "framework/data/tables/DataGenerateManager.h"
#include "game/model/SafeAdd.h"
#include "game/model/rows/FightRows.h"

const Ptr<PetDataGenerate>& GamePetInfo::GetData() {
    if (!data) Init();
    return data;
}

void GamePetInfo::Init() {
    data = DataGenerateManager<PetDataGenerate>::GetData(petKey);
}

// 1 of 3 with +2 becomes 3 of 5. 3 of 3 with -5 stops at 0 of 0 and returns -3.
int GamePetInfo::ChangeMaxRemain(int changeValue) {
    int before = maxRemainCount;
    maxRemainCount = std::max(0, SafeAdd(maxRemainCount, changeValue));
    if (changeValue > 0) remainCount = SafeAdd(remainCount, changeValue);
    remainCount = std::min(remainCount, maxRemainCount);
    return maxRemainCount - before;
}
