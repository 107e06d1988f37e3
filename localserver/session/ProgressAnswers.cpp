/*
 * Swaps and pays daily tasks, lists achievements and pays their rewards, and fetches pages of the
 * rankings. The account holds the progress and the content tables hold the goals and rewards, so a
 * claim is checked against both before anything is paid. A task leaves the account once claimed
 * and may bring a successor, whereas an achievement reward is marked as taken.
 */
#include <algorithm>

#include "game/model/records/ResultCodes.h"
#include "localserver/account/AccountChanges.h"
#include "localserver/account/DailyTasks.h"
#include "localserver/account/Rankings.h"
#include "localserver/session/Answers.h"

void Answer(Session& session, const DailyTaskReset2Server& request) {
    World& world = session.GetWorld();
    UserData& data = *session.GetAccount()->data;
    Ptr<DailyTaskInfo> task = data.GetDailyTaskInfo(request.daliyTaskKey);
    // Collects the daily tasks that the player doesn't have. The one to be replaced is still in
    // the account, so it can't be drawn again.
    std::vector<std::string> others;
    for (const auto& row : world.tables->dailyTasks.rows)
        if (row->m_IsDailyTask && !data.GetDailyTaskInfo(row->m_key)) others.push_back(row->m_key);
    const DailyTaskDataGenerate* old = world.tables->dailyTasks.Find(request.daliyTaskKey);
    // A swap that isn't possible is dropped without any answer.
    if (!task || !old || !old->m_IsDailyTask || data.dailyTaskResetTimes <= 0 || others.empty()) return;
    if (task->currentCount >= old->m_MaxCount) return;  // its reward is still to be claimed
    // The task is changed in place and starts from 0. Its old key is lost here, so the answer
    // takes that from the request.
    task->key = world.dice.Pick(others);
    task->currentCount = 0;
    --data.dailyTaskResetTimes;
    DailyTaskReset2Client answer;
    answer.oldDaliyTaskKey = request.daliyTaskKey;
    answer.newDaliyTaskKey = task->key;
    session.Out().Send(answer);
    DailyTaskResetTimesChange2Client times;
    times.allTimes = data.dailyTaskResetTimes;
    session.Out().Send(times);
}

// Pays a finished task and puts the next one of its chain in its place. The task must be in the
// account and have reached its full count.
void Answer(Session& session, const GetDaliyTaskAward2Service& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    GetDaliyTaskAward2Client answer;
    answer.daliyTaskKey = request.daliyTaskKey;
    Ptr<DailyTaskInfo> task = account.data->GetDailyTaskInfo(request.daliyTaskKey);
    const DailyTaskDataGenerate* row = tables.dailyTasks.Find(request.daliyTaskKey);
    if (!task || !row)
        answer.code = MessageErrorCode::InvalidParameter;
    else if (task->currentCount < row->m_MaxCount)
        answer.code = MessageErrorCode::TaskCountNotEnough;
    if (answer.code != 0) return session.Out().Send(answer);

    DailyTasks::Pay(tables, account, *row);
    session.Out().Send(answer);  // first: the client reports the claim from the row that it still shows
    DailyTasks::Remove(account, row->m_key);
    // The row belongs to the tables, so it can still be read after the task is removed. A key that
    // the tables don't know ends the chain.
    if (tables.dailyTasks.Find(row->m_NextTask)) DailyTasks::Add(account, row->m_NextTask);
}

void Answer(Session& session, const AskAchivemenDatas2Server&) {
    const UserData& data = *session.GetAccount()->data;
    AskAchivemenDatas2Client answer;
    answer.achivementPoint = data.achievementPoint;
    answer.achievementDatas = data.achievementInfos;
    answer.getRewardKeys = data.getRewardKeys;
    session.Out().Send(answer);
}

void Answer(Session& session, const AchievementRewardGet2Server& request) {
    const GameTables& tables = *session.GetWorld().tables;
    Account& account = *session.GetAccount();
    AchievementRewardGet2Client answer;
    answer.rewardKey = request.rewardKey;
    const AchievementRewardDataGenerate* row = tables.achievementRewards.Find(request.rewardKey);
    auto& taken = account.data->getRewardKeys;
    // The points are a threshold and aren't spent: with 50 points, rewards at 20 and at 50 can
    // both be claimed, each of them once. Rows marked m_IsSave can't be claimed here.
    if (!row || row->m_IsSave || account.data->achievementPoint < row->m_Point ||
        std::find(taken.begin(), taken.end(), request.rewardKey) != taken.end())
        answer.code = MessageErrorCode::InvalidParameter;
    if (answer.code == 0) {
        // Marks the reward as taken, which is what refuses a second claim.
        taken.push_back(request.rewardKey);
        AccountChanges(tables, account)
            .Reward(row->m_AwardType, row->m_AwardKey, row->m_AwardNumber, UserCauseChangeType::Achievement);
    }
    session.Out().Send(answer);
}

// Passes the player's own account along with all the others, and the type and page just as the
// client sent them.
void Answer(Session& session, const GetRankData2Server& request) {
    session.Out().Send(Rankings::GetPage(session.GetWorld().accounts, *session.GetAccount(), request.rankType,
                                         request.page));
}
