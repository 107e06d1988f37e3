/*
 * Prepares the account's state after it arrives and searches it by key. Init drops the cards and
 * tasks whose binding fails, and the lookups then walk the remaining lists from the front.
 */
#include "game/model/player/UserData.h"

#include <algorithm>
#include "base/Logger.h"

void UserData::Init() {
    // A server with newer content may name cards and tasks that this build lacks.
    std::erase_if(cards, [](const auto& card) {
        return !Guard("A card of the account is skipped: ", [&] { card->Init(); });
    });
    std::erase_if(daiyTaskInfos, [](const auto& task) {
        return !Guard("A task of the account is skipped: ", [&] { task->Init(); });
    });
}

// Stores the empty record as well as returning it, so later calls give the same object.
Ptr<NetGuideData> UserData::GetNetGuideData() {
    if (!guideData) guideData = MakePtr<NetGuideData>();
    return guideData;
}

Ptr<GamePetInfo> UserData::GetGamePetInfo(const std::string& petKey) const {
    for (const auto& pet : buyPets)
        if (pet->petKey == petKey) return pet;
    return nullptr;
}

Ptr<GameCardInfo> UserData::GetUnlockedCard(const std::string& cardKey) const {
    for (const auto& card : cards)
        if (card->key == cardKey) return card;
    return nullptr;
}

Ptr<DailyTaskInfo> UserData::GetDailyTaskInfo(const std::string& key) const {
    for (const auto& task : daiyTaskInfos)
        if (task->key == key) return task;
    return nullptr;
}

// An empty list gives false; a task not yet bound gets its row during the check.
bool UserData::IsHaveFinishTask() const {
    return std::ranges::any_of(daiyTaskInfos, [](const auto& task) { return task->IsFinished(); });
}
