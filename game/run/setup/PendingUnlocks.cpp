/*
 * Keeps a list of unlocks as JSON under one record key and rewrites it when an entry is used up.
 * Of and Remove both go through Read, so its owner check and its fallback to an empty list hold
 * for them too. Nothing is cached here.
 */
#include "game/run/setup/PendingUnlocks.h"

#include <algorithm>

#include "framework/data/records/RecordManager.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/player/Player.h"

static constexpr const char* c_record = "GameUnlockData";
static constexpr const char* c_key = "0";

PendingUnlocks::List PendingUnlocks::Read() {
    const std::string owner = RecordManager::GetStringRecord(c_record, "owner", "");  // older ones have none
    // Without a stored owner or a current user there is nothing to compare, and the list is
    // accepted.
    if (!owner.empty() && Player::user && owner != Player::user->userID) return {};
    const std::string stored = RecordManager::GetStringRecord(c_record, c_key, "");
    return stored.empty() ? List() : JsonUtils::FromJson<List>(stored).value_or(List());
}

void PendingUnlocks::Save(const List& unlocks) {
    RecordManager::TrySaveRecord(c_record, c_key, unlocks);
}

PendingUnlocks::List PendingUnlocks::Filter(List unlocks, const std::string& chapterKey) {
    std::erase_if(unlocks, [&](const Ptr<GameUnlockData>& unlock) {
        // Null entries go too, so callers can dereference what is left. Chapter 7 matches the key
        // "7" but not "07".
        return !unlock || std::to_string(unlock->chapter) != chapterKey;
    });
    return unlocks;
}

PendingUnlocks::List PendingUnlocks::Of(const std::string& chapterKey) {
    return Filter(Read(), chapterKey);
}

void PendingUnlocks::Remove(const GameUnlockData& entry) {
    List unlocks = Read();
    const auto found = std::ranges::find_if(
        unlocks, [&](const Ptr<GameUnlockData>& unlock) { return unlock && unlock->IsEqual(entry); });
    if (found == unlocks.end()) return;
    unlocks.erase(found);
    Save(unlocks);
}
