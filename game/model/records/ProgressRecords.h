/*
 * Plain data exchanged with the server about progress that outlasts a single fight. The structs
 * built on Published come in from the server, and their DispatchMessage hands the record to the
 * listeners of its exact type; the plain structs are requests. That dispatch uses
 * shared_from_this, so a record must already be owned by a shared pointer when it is dispatched.
 * BOOST_DESCRIBE_STRUCT lists the fields for reflection, so a new field has to be added there too
 * or code that walks the description won't see it.
 */
#pragma once

// Records of daily tasks, achievements, rankings, statistics and festival activities.

#include "game/model/Enumerations.h"
#include "game/model/player/PlayerRecords.h"
#include "game/model/records/MessageClassInterface.h"

// --- Daily tasks ---

// changeNumber is added to the progress.
struct ChangeTaskCount2Client : Published<ChangeTaskCount2Client> {
    // The description takes the field name as it is spelled here, so correcting the spelling would
    // also change the name that reflection reports.
    std::string daliyTaskKey;
    // A difference without a total: with progress at 2 and a changeNumber of 1 the task stands at
    // 3. Applying the same record twice would count it twice.
    int changeNumber = 0;
};
BOOST_DESCRIBE_STRUCT(ChangeTaskCount2Client, (MessageClassInterface), (daliyTaskKey, changeNumber))

struct DailyTaskReset2Server {
    std::string daliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(DailyTaskReset2Server, (), (daliyTaskKey))

struct DailyTaskReset2Client : Published<DailyTaskReset2Client> {
    // Both keys are needed because the request names only the task to give up; the old key finds
    // the entry and the new one takes its place.
    std::string oldDaliyTaskKey;
    std::string newDaliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(DailyTaskReset2Client, (MessageClassInterface), (oldDaliyTaskKey, newDaliyTaskKey))

// How many replacements are left today.
struct DailyTaskResetTimesChange2Client : Published<DailyTaskResetTimesChange2Client> {
    int allTimes = 0;
};
BOOST_DESCRIBE_STRUCT(DailyTaskResetTimesChange2Client, (MessageClassInterface), (allTimes))

struct DaliyTaskAddTask2Client : Published<DaliyTaskAddTask2Client> {
    std::string daliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(DaliyTaskAddTask2Client, (MessageClassInterface), (daliyTaskKey))

struct DaliyTaskRemoveTask2Client : Published<DaliyTaskRemoveTask2Client> {
    std::string daliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(DaliyTaskRemoveTask2Client, (MessageClassInterface), (daliyTaskKey))

struct GetDaliyTaskAward2Service {
    std::string daliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(GetDaliyTaskAward2Service, (), (daliyTaskKey))

struct GetDaliyTaskAward2Client : Published<GetDaliyTaskAward2Client, CodeMessageBase> {
    // Names the task again, so a handler can match the answer to its task without remembering the
    // request.
    std::string daliyTaskKey;
};
BOOST_DESCRIBE_STRUCT(GetDaliyTaskAward2Client, (CodeMessageBase), (daliyTaskKey))

// --- Achievements ---

struct AskAchivemenDatas2Server {
    static void SendMsg();
};
BOOST_DESCRIBE_STRUCT(AskAchivemenDatas2Server, (), ())

struct AskAchivemenDatas2Client : Published<AskAchivemenDatas2Client> {
    // Spelled differently from achievementPoint in AchievementAction2Client, so code that looks
    // fields up by name must treat the two separately.
    int achivementPoint = 0;
    std::vector<Ptr<PlayerAchievementData>> achievementDatas;
    std::vector<std::string> getRewardKeys;
};
BOOST_DESCRIBE_STRUCT(AskAchivemenDatas2Client, (MessageClassInterface),
                      (achivementPoint, achievementDatas, getRewardKeys))

// completeStateIndex is the stage just completed.
struct AchievementAction2Client : Published<AchievementAction2Client> {
    int completeStateIndex = 0;
    Ptr<PlayerAchievementData> data;
    int achievementPoint = 0;
};
BOOST_DESCRIBE_STRUCT(AchievementAction2Client, (MessageClassInterface),
                      (completeStateIndex, data, achievementPoint))

struct AchievementRewardGet2Server {
    std::string rewardKey;

    // Static, because the caller has no record yet. The definition brace-fills the struct, which
    // works only while it has no constructor and rewardKey stays the first field.
    static void SendMsg(const std::string& rewardKey);
};
BOOST_DESCRIBE_STRUCT(AchievementRewardGet2Server, (), (rewardKey))

struct AchievementRewardGet2Client : Published<AchievementRewardGet2Client, CodeMessageBase> {
    std::string rewardKey;
};
BOOST_DESCRIBE_STRUCT(AchievementRewardGet2Client, (CodeMessageBase), (rewardKey))

// --- Rankings and statistics ---

struct GetRankData2Server {
    RankType rankType = RankType::Weekly;
    int page = 0;
};
BOOST_DESCRIBE_STRUCT(GetRankData2Server, (), (rankType, page))

struct GetRankData2Client : Published<GetRankData2Client, CodeMessageBase> {
    // rankType and page come back with the answer, so a late reply for page 2 can be told from the
    // page 3 asked for since.
    RankType rankType = RankType::Weekly;
    int page = 0;
    int maxPage = 0;
    std::vector<Ptr<RankUserData>> rank;
    // Kept apart from rank, so the player's own entry need not be on the page that was sent.
    Ptr<RankUserData> self;
    std::vector<Ptr<UserRewardData>> rewardDatas;
};
BOOST_DESCRIBE_STRUCT(GetRankData2Client, (CodeMessageBase),
                      (rankType, page, maxPage, rank, self, rewardDatas))

struct UpdateStatistics2Client : Published<UpdateStatistics2Client> {
    Ptr<StatisticsData> statisticsData;
};
BOOST_DESCRIBE_STRUCT(UpdateStatistics2Client, (MessageClassInterface), (statisticsData))

// --- Festival activities ---

struct FestivalActivityData2Client : Published<FestivalActivityData2Client> {
    std::vector<std::string> keyData;
};
BOOST_DESCRIBE_STRUCT(FestivalActivityData2Client, (MessageClassInterface), (keyData))

// addState: the activities have started; otherwise they have ended.
struct FestivalActivityDataChange2Client : Published<FestivalActivityDataChange2Client> {
    std::vector<std::string> dataKeys;
    // The default means ended, so whoever builds this record for a start must set it explicitly.
    bool addState = false;
};
BOOST_DESCRIBE_STRUCT(FestivalActivityDataChange2Client, (MessageClassInterface), (dataKeys, addState))
