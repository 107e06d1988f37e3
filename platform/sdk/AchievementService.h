#pragma once

#include <string>

#include "base/Delegate.h"

// The platform's own achievements, beside those of the game. A platform that has them sets both callbacks; no
// desktop has.
class AchievementService {
public:
    inline static CallBackR<bool> IsSignedIn;
    inline static CallBack<const std::string&, double> ReportProgress;  // achievement, 0 to 100
};
