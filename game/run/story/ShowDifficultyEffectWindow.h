#pragma once

#include "framework/ui/UIWindowBase.h"

struct GameRelicInfo;

// Lists the rules that the run's difficulty changes.
class ShowDifficultyEffectWindow : public UIWindowBase {
public:
    void Init(const std::vector<Ptr<GameRelicInfo>>& /*effects*/) {}
    using UIBase::Init;
};
BOOST_DESCRIBE_STRUCT(ShowDifficultyEffectWindow, (UIWindowBase), ())
