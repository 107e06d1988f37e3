/*
 * Renews an account's daily tasks, starts its growth chains, and pays, adds and removes single
 * tasks. StartDay settles the old tasks before it draws new ones, and lastDay makes further calls
 * on the same day do nothing. Add and Remove change the account's list and put the matching
 * message into its outbox, so the list should be changed through them.
 */
#include "localserver/account/DailyTasks.h"

#include <algorithm>

#include "game/model/records/ProgressRecords.h"
#include "game/model/records/ShopRecords.h"
#include "localserver/account/AccountChanges.h"

static constexpr int c_tasksADay = 3;
static constexpr int c_replacementsADay = 1;

void DailyTasks::StartDay(World& world, Account& account) {
    if (account.lastDay == World::Today()) return;
    account.lastDay = World::Today();
    account.coinsToday = 0;
    ++account.user->totalLoginDays;
    account.data->storeADPlayData->playTimes = 0;
    ADPlayData2Client adverts;
    adverts.data = MakePtr<ADPlayData>(*account.data->storeADPlayData);
    account.outbox.Send(adverts);

    std::vector<std::string> keys;
    for (const auto& row : world.tables->dailyTasks.rows) {
        if (!row->m_IsDailyTask) continue;
        keys.push_back(row->m_key);
        const Ptr<DailyTaskInfo> old = account.data->GetDailyTaskInfo(row->m_key);
        // A finished task has to be paid before Remove takes it from the list, or its reward would
        // be lost.
        if (old && old->currentCount >= row->m_MaxCount) Pay(*world.tables, account, *row);  // unclaimed
        Remove(account, row->m_key);
    }
    for (const std::string& key : world.dice.Draw(keys, c_tasksADay))
        Add(account, key);
    DailyTaskResetTimesChange2Client times;
    times.allTimes = account.data->dailyTaskResetTimes = c_replacementsADay;
    account.outbox.Send(times);
}

void DailyTasks::StartGrowth(const GameTables& tables, Account& account) {
    const auto& rows = tables.dailyTasks.rows;
    for (const auto& row : rows) {
        // A chain starts at a task that no row names as its next. With A leading to B and B to C,
        // B and C are named, so A alone is added; the others have to be added later.
        const auto leadsHere = [&](const auto& other) { return other->m_NextTask == row->m_key; };
        if (!row->m_IsDailyTask && std::ranges::none_of(rows, leadsHere)) Add(account, row->m_key);
    }
}

void DailyTasks::Pay(const GameTables& tables, Account& account, const DailyTaskDataGenerate& task) {
    AccountChanges changes(tables, account);
    const auto type = static_cast<UserRewardType>(int(task.m_AwardType));  // the first three are the same
    changes.Reward(type, task.m_CardPackageID, task.m_AwardNumber, UserCauseChangeType::DailyTask);
    changes.Count(Deed::FinishTask);
}

// Doesn't check whether the account has the task already; StartDay removes the old entries of
// daily tasks first.
void DailyTasks::Add(Account& account, const std::string& key) {
    account.data->daiyTaskInfos.push_back(MakePtr<DailyTaskInfo>());
    account.data->daiyTaskInfos.back()->key = key;
    DaliyTaskAddTask2Client added;
    added.daliyTaskKey = key;
    account.outbox.Send(added);
}

void DailyTasks::Remove(Account& account, const std::string& key) {
    // StartDay calls this for each daily row, whether the account has the task or not. No message
    // goes out when nothing was erased.
    if (std::erase_if(account.data->daiyTaskInfos, [&](const auto& task) { return task->key == key; }) == 0)
        return;
    DaliyTaskRemoveTask2Client removed;
    removed.daliyTaskKey = key;
    account.outbox.Send(removed);
}
