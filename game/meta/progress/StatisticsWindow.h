#pragma once

#include "framework/ui/UIWindowBase.h"

// What the player has done in all runs together.
class StatisticsWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;
};
