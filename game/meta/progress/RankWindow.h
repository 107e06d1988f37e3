#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/model/Enumerations.h"

// The boards of the best players.
class RankWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it

    void ChangeRankType(RankType /*type*/) {}
};
