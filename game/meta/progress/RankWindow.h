#pragma once

#include "framework/ui/UIWindowBase.h"

// The boards of the best players.
class RankWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it
};
