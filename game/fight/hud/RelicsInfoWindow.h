#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/model/run/GameRelicInfo.h"

class FightWindow;

// Lists the relics of the run with what they do.
class RelicsInfoWindow : public UIWindowBase {
public:
    // Outside a fight there is no fight window.
    void InitRelics(const std::vector<Ptr<GameRelicInfo>>& /*relics*/, const Ref<FightWindow>& /*window*/) {}
};
