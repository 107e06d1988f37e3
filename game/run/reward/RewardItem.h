#pragma once

#include "framework/ui/UIBase.h"
#include "game/model/Enumerations.h"

class RewardItemWindow;

// One row of the reward list. A tap claims it.
class RewardItem : public UIBase {
public:
    RewardItemsType itemsType = RewardItemsType::Money;

    // Only the money row shows the amount.
    void Init(RewardItemsType type, const Ref<RewardItemWindow>& window, int amount);
    using UIBase::Init;
    void OnButtonSelectRewardItem();

private:
    Ref<RewardItemWindow> win;
};
BOOST_DESCRIBE_STRUCT(RewardItem, (UIBase), ())
