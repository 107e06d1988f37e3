#pragma once

#include <string>

#include "platform/sdk/SDKTypes.h"

enum class RealNameLimitType { NoLimit, NoRealNameMaxTimeLimit, ChildNightLimit, ChildTimeLimit };
BOOST_DESCRIBE_ENUM(RealNameLimitType, NoLimit, NoRealNameMaxTimeLimit, ChildNightLimit, ChildTimeLimit)

// The server's verdict on the player's play time, with the notice to show. Published on GlobalEvent.
struct RealNameLimitEvent {
    RealNameLimitType realNameLimitType = RealNameLimitType::NoLimit;
    RealNameData realNameData;
    std::string describ;

    RealNameLimitEvent() = default;
    RealNameLimitEvent(const RealNameData& data, const std::string& notice);

    // Also fills an empty describ with the standard notice of that limit.
    RealNameLimitType GetLimitResult(const RealNameData& data);

    static void Dispatch(int onlineTime, bool isNight, bool canPlay, RealNameStatus status, bool isAdult);
};
