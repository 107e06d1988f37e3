#pragma once

#include <string>

// The switch between two statuses that ApplicationStatusManager has under way. The latest request counts: it
// replaces one whose fade has not covered the screen yet.
class StatusSwitch {
public:
    // Whether the current status is about to be left or being left.
    static bool IsUnderWay();
    // The current status, or the one that the screen is fading to.
    static const std::string& GetTargetName();
};
