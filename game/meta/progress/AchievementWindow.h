#pragma once

#include "framework/ui/UIWindowBase.h"

// What the player has achieved, and the rewards for it.
class AchievementWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it
};
