/*
 * Holds one row of planned announcement data and describes its fields to Boost.Describe, so that
 * generic code can reach them by name. It has no logic of its own.
 */
#pragma once

#include <string>
#include <vector>

#include "framework/data/tables/TableRow.h"

// An announcement as the operators plan it. The client reads no such row: announcements reach it as records.
struct AnnouncementContentDataGenerate : TableRow<AnnouncementContentDataGenerate> {
    std::string m_key;
    std::string m_titleName;
    std::string m_content;
    // The times are kept as text; nothing here parses them or checks their format.
    std::string m_startTime;
    std::string m_endTime;
    std::string m_showIntervalTime;
    std::string m_resetShowIntervalTime;
    int m_showTimes = 0;
    int m_rewardCoin = 0;
    int m_rewardDebris = 0;
    std::vector<std::string> m_rewardCard;
    std::vector<std::string> m_rewardCardPackage;
    std::string m_oldPlayerReturnTimeCheck;
    int m_oldPlayerReturnDelayCheck = 0;
};
// A new field has to be listed here too, or code that walks the description won't see it.
BOOST_DESCRIBE_STRUCT(AnnouncementContentDataGenerate, (DataGenerateBase),
                      (m_key, m_titleName, m_content, m_startTime, m_endTime, m_showIntervalTime,
                       m_resetShowIntervalTime, m_showTimes, m_rewardCoin, m_rewardDebris, m_rewardCard,
                       m_rewardCardPackage, m_oldPlayerReturnTimeCheck, m_oldPlayerReturnDelayCheck))
