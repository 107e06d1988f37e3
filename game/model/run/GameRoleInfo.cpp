/*
 * Changes hit points within the bounds of 0 and the maximum, and finds deck cards by key and id
 * together.
 */
#include "game/model/run/GameRoleInfo.h"

#include <algorithm>

#include "game/model/SafeAdd.h"

// At 70 of 80, +20 stops at 80 and returns 10.
int GameRoleInfo::ChangeHP(int value) {
    int before = currentHp;
    // The inner max keeps the upper bound from falling below 0, which std::clamp doesn't allow.
    currentHp = std::clamp(SafeAdd(currentHp, value), 0, std::max(maxHp, 0));
    return currentHp - before;
}

void GameRoleInfo::ChangeMaxHP(int value) {
    maxHp = std::max(0, SafeAdd(maxHp, value));
    if (value > 0) currentHp = SafeAdd(currentHp, value);
    currentHp = std::clamp(currentHp, 0, maxHp);
}

// Unlike ChangeMaxHP this never heals: 50 of 80 set to 100 stays at 50.
void GameRoleInfo::SetMaxHp(int value) {
    maxHp = std::max(0, value);
    currentHp = std::min(currentHp, maxHp);
}

// Removes the first relic of that key; an unknown key changes nothing.
void GameRoleInfo::RemoveRelic(const std::string& key) {
    auto found = std::ranges::find_if(relicInfos, [&](const auto& relic) { return relic->key == key; });
    if (found != relicInfos.end()) relicInfos.erase(found);
}

void GameRoleInfo::UpgradeCard(const GameCardInfo& info) {
    Ptr<GameCardInfo> card = GetCard(info);
    if (!card) return;
    card->level = info.level;
    card->lossCount = info.lossCount;
    card->ReBuildCardInfoByData();  // the cost, values and text of that level
}

Ptr<GameCardInfo> GameRoleInfo::GetCard(const GameCardInfo& info) const {
    for (const auto& card : cardInfos)
        if (card->key == info.key && card->id == info.id) return card;
    return nullptr;
}
