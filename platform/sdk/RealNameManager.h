#pragma once

#include <string>

#include "platform/sdk/SDKTypes.h"

enum class RealNameLimitType { NoLimit, NoRealNameMaxTimeLimit, ChildNightLimit, ChildTimeLimit };
BOOST_DESCRIBE_ENUM(RealNameLimitType, NoLimit, NoRealNameMaxTimeLimit, ChildNightLimit, ChildTimeLimit)

// Published when the player may not go on playing, or how long he may.
struct RealNameLimitEvent {
    RealNameLimitType realNameLimitType = RealNameLimitType::NoLimit;
    RealNameData realNameData;
    std::string describ;  // for the player
};

// Where the law asks for it, watches the play time of players whose age is not proven. Here it sets no limit.
class RealNameManager {
public:
    static RealNameManager& GetInstance() {
        static RealNameManager instance;
        return instance;
    }

    void StartRealNameAttestation() {}
};
