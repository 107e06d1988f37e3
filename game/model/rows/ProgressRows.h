/*
 * Row classes for tasks, achievements, festival activities and community links, filled from tables
 * and holding no behaviour. Each pairs its fields with a Boost.Describe list that generic code
 * uses to find them, and RegisterRowTypes registers the class. These rows state goals and rewards
 * only; what a player has reached so far is not part of them.
 */
#pragma once

// The tables of the player's progress between runs, and the list of resources to preload.

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"
#include "game/model/Enumerations.h"

// A daily task.
struct DailyTaskDataGenerate : TableRow<DailyTaskDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_Describe;
    DailyTaskAwardType m_AwardType = DailyTaskAwardType::Coin;
    int m_AwardNumber = 0;
    int m_MaxCount = 0;
    std::string m_CardPackageID;
    // The flag exists because a row of this class need not be a daily task; it starts as false, so
    // a daily one has to be marked.
    bool m_IsDailyTask = false;
    int m_Chapter = 0;
    int m_level = 0;
    GameDifficulty m_Difficulty = GameDifficulty::Normal;
    int m_Layer = 0;
    std::string m_NextTask;
};
BOOST_DESCRIBE_STRUCT(DailyTaskDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Describe, m_AwardType, m_AwardNumber, m_MaxCount, m_CardPackageID,
                       m_IsDailyTask, m_Chapter, m_level, m_Difficulty, m_Layer, m_NextTask))

// A daily task as the server counts it.
struct DailyTaskServiceGenerate : TableRow<DailyTaskServiceGenerate> {
    // These six fields repeat the first six of DailyTaskDataGenerate with the same types and
    // defaults. The conditions on chapter, level, difficulty and layer are absent here.
    std::string m_key;
    std::string m_Name;
    std::string m_Describe;
    DailyTaskAwardType m_AwardType = DailyTaskAwardType::Coin;
    int m_AwardNumber = 0;
    int m_MaxCount = 0;
};
BOOST_DESCRIBE_STRUCT(DailyTaskServiceGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Describe, m_AwardType, m_AwardNumber, m_MaxCount))

// An achievement; Time holds one goal a stage.
struct AchievementDataGenerate : TableRow<AchievementDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_Describe;
    // The number of goals gives the number of stages: 10, 50 and 100 make three stages, the last
    // reached at 100. m_Exp is a separate list whose length the row does not compare with this
    // one.
    std::vector<int> m_Time;
    std::vector<int> m_Exp;
    AchievementType m_AchievementType = AchievementType::Active;
};
BOOST_DESCRIBE_STRUCT(AchievementDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_Describe, m_Time, m_Exp, m_AchievementType))

// A reward for achievement points.
struct AchievementRewardDataGenerate : TableRow<AchievementRewardDataGenerate> {
    std::string m_key;
    int m_Level = 0;
    int m_Point = 0;
    // A UserRewardType, not the DailyTaskAwardType that the task rows use under the same field
    // name, so values of the two cannot be mixed.
    UserRewardType m_AwardType = UserRewardType::Coin;
    int m_AwardNumber = 0;
    std::string m_AwardKey;
    bool m_IsSave = false;
};
BOOST_DESCRIBE_STRUCT(AchievementRewardDataGenerate, (DataGenerateBase),
                      (m_key, m_Level, m_Point, m_AwardType, m_AwardNumber, m_AwardKey, m_IsSave))

// A festival activity: one icon, text and relic a line.
struct ActivityDataGenerate : TableRow<ActivityDataGenerate> {
    std::string m_key;
    std::string m_titleName;
    // The three lists are read side by side: index 1 of the texts, icons and relic keys together
    // makes the second line, so an entry inserted in one list must be inserted in the others.
    std::vector<std::string> m_content;
    std::vector<std::string> m_iconNames;
    std::vector<std::string> m_relicKeys;
    // Start and end are kept as text, so they must be parsed before they can be compared with a
    // clock.
    std::string m_startTime;
    std::string m_endTime;
    std::string m_startGameIcon;
};
BOOST_DESCRIBE_STRUCT(ActivityDataGenerate, (DataGenerateBase),
                      (m_key, m_titleName, m_content, m_iconNames, m_relicKeys, m_startTime, m_endTime,
                       m_startGameIcon))

// A link to the game's community.
struct CommunityURLDataGenerate : TableRow<CommunityURLDataGenerate> {
    std::string m_key;
    std::string m_Name;
    std::string m_URL;
    std::string m_ReportKey;
    std::string m_Icon;
};
BOOST_DESCRIBE_STRUCT(CommunityURLDataGenerate, (DataGenerateBase),
                      (m_key, m_Name, m_URL, m_ReportKey, m_Icon))
