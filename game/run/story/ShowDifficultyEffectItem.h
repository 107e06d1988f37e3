#pragma once

#include "framework/ui/UIBase.h"

struct RelicDataGenerate;

// One rule that the difficulty changes. Such rules are relics.
class ShowDifficultyEffectItem : public UIBase {
public:
    void Init(const RelicDataGenerate& c);
    using UIBase::Init;
};
BOOST_DESCRIBE_STRUCT(ShowDifficultyEffectItem, (UIBase), ())
