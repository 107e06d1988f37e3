/*
 * Changes the saved data of an account and sends the player records of what happened through the
 * account's outbox. Reward passes each type on to the method for it, and a new card also counts as
 * a deed. Count then carries deeds into the daily tasks and the achievements, which keep their
 * progress in the account but take their limits from the tables. The data is changed before the
 * record goes out, so totals in a record are the new ones.
 */
#include "localserver/account/AccountChanges.h"

#include <algorithm>

#include "game/model/records/CollectionRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/records/RunRecords.h"

namespace {

// Never below nothing.
template <class Event>
void ChangeBalance(int& balance, int change, UserCauseChangeType cause, const Outbox& outbox) {
    // Limits a loss to what is there: with a balance of 30, a change of -50 becomes -30, and the
    // record says -30 with 0 left.
    change = std::max(change, -balance);
    // Nothing is sent when the balance stays as it is, for example for a loss at 0.
    if (change == 0) return;
    balance += change;
    Event event;
    event.nowValue = balance;
    event.changeValue = change;
    event.causeChangeType = cause;
    outbox.Send(event);
}

}  // namespace

void AccountChanges::ChangeCoin(int change, UserCauseChangeType cause) {
    ChangeBalance<UserCoinChange2Client>(account.data->coin, change, cause, account.outbox);
}

void AccountChanges::ChangeDebris(int change, UserCauseChangeType cause) {
    ChangeBalance<UserDebrisChange2Client>(account.data->debris, change, cause, account.outbox);
}

int AccountChanges::GetPackages(const std::string& id) const {
    for (const auto& package : account.data->packageInfos)
        if (package->id == id) return package->number;
    // An unknown id counts as none and adds no entry.
    return 0;
}

void AccountChanges::ChangePackages(const std::string& id, int change, UserCauseChangeType cause) {
    auto& packages = account.data->packageInfos;
    auto found = std::find_if(packages.begin(), packages.end(),
                              [&](const Ptr<CardPackageInfo>& package) { return package->id == id; });
    if (found == packages.end()) {
        packages.push_back(MakePtr<CardPackageInfo>());
        packages.back()->id = id;
        // The iterator is taken anew, since push_back may have moved the elements.
        found = packages.end() - 1;
    }
    (*found)->number = std::max(0, (*found)->number + change);
    UserCardPackage2Client event;
    event.packageID = id;
    event.changeValue = change;
    event.causeChangeType = cause;
    account.outbox.Send(event);
}

void AccountChanges::AddCard(const std::string& key, int copies, UserCauseChangeType cause) {
    Ptr<GameCardInfo> card = account.data->GetUnlockedCard(key);
    if (!card) {
        card = MakePtr<GameCardInfo>();
        card->key = key;
        account.data->cards.push_back(card);
    }
    // The account's list and this pointer share one card, so a card that was just added gets its
    // copies here too.
    card->number += copies;
    UserGeneralUnlockCard2Client event;
    event.cardKey = key;
    event.causeChangeType = cause;
    event.number = copies;
    account.outbox.Send(event);
    Count(Deed::CollectCard, copies);
}

// Coins and debris ignore the key; for the others it is the id of the package or the key of the
// card.
void AccountChanges::Reward(UserRewardType type, const std::string& key, int number,
                            UserCauseChangeType cause) {
    switch (type) {
        case UserRewardType::Coin:
            return ChangeCoin(number, cause);
        case UserRewardType::Debris:
            return ChangeDebris(number, cause);
        case UserRewardType::CardPackage:
            return ChangePackages(key, number, cause);
        case UserRewardType::Card:
            return AddCard(key, number, cause);
        default:
            throw Error("an account can't be given a " + EnumName(type));
    }
}

void AccountChanges::Count(Deed deed, int times) {
    if (times <= 0) return;
    CountTasks(deed, times);
    CountAchievements(deed, times);
}

void AccountChanges::CountTasks(Deed deed, int times) {
    for (const auto& task : account.data->daiyTaskInfos) {
        const DailyTaskDataGenerate* row = tables.dailyTasks.Find(task->key);
        // Tasks that are no longer in the table are left alone, as are those that count another
        // deed.
        if (!row || CountedBy(task->key) != EnumName(deed)) continue;
        // Only what still fits is counted: at 4 of 5, three more deeds give a change of 1. A
        // finished task gets 0 or less and sends nothing.
        int change = std::min(times, row->m_MaxCount - task->currentCount);
        if (change <= 0) continue;
        task->currentCount += change;
        ChangeTaskCount2Client event;
        event.daliyTaskKey = task->key;
        event.changeNumber = change;
        account.outbox.Send(event);
    }
}

void AccountChanges::CountAchievements(Deed deed, int times) {
    for (const auto& row : tables.achievements.rows) {
        // Without stages there is no last one to limit the progress by, and back() needs an
        // element.
        if (CountedBy(row->m_key) != EnumName(deed) || row->m_Time.empty()) continue;
        auto& all = account.data->achievementInfos;
        auto found = std::find_if(all.begin(), all.end(), [&](const Ptr<PlayerAchievementData>& achievement) {
            return achievement->key == row->m_key;
        });
        if (found == all.end()) {
            all.push_back(MakePtr<PlayerAchievementData>(row->m_key));
            found = all.end() - 1;
        }
        PlayerAchievementData& achievement = **found;
        // Gives each stage of the table a flag; those added here start as not completed.
        achievement.completeStateArray.resize(row->m_Time.size());
        achievement.progress = std::min(achievement.progress + times, row->m_Time.back());
        // One call can complete several stages. With stages at 5, 10 and 20, going from 3 to 12
        // completes the first two and sends a record for each. Progress that reaches no stage is
        // kept without a record.
        for (size_t stage = 0; stage < row->m_Time.size(); ++stage) {
            // The flag makes sure that a stage gives its points only once.
            if (achievement.completeStateArray[stage] || achievement.progress < row->m_Time[stage]) continue;
            achievement.completeStateArray[stage] = true;
            achievement.newState = true;
            if (stage < row->m_Exp.size()) account.data->achievementPoint += row->m_Exp[stage];
            AchievementAction2Client event;
            event.completeStateIndex = int(stage);
            // A copy, so that stages completed later in the loop don't change a record already
            // sent.
            event.data = MakePtr<PlayerAchievementData>(achievement);
            event.achievementPoint = account.data->achievementPoint;
            account.outbox.Send(event);
        }
    }
}

void AccountChanges::Unlock(const std::vector<GameUnlockData>& entries) {
    auto& known = account.data->unlockDatas;
    GameUnlockData2Client event;
    for (const GameUnlockData& entry : entries) {
        // Each new entry joins the known ones at once, so a duplicate within the same call is
        // dropped as well.
        if (std::ranges::any_of(known, [&](const auto& other) { return other->IsEqual(entry); })) continue;
        known.push_back(MakePtr<GameUnlockData>(entry));
        event.unlockDatas.push_back(MakePtr<GameUnlockData>(entry));
    }
    if (event.unlockDatas.empty()) return;
    account.outbox.Send(event);
}
