#pragma once

#include "framework/ui/UIBase.h"

struct UserRewardData;

// A slot for one of the rewards that the player's place earns.
class RankRewardItem : public UIBase {
public:
    Ptr<UserRewardData> userRewardData;  // null for an empty slot

    void InitItem(const Ptr<UserRewardData>& reward);
    void RefreshShow();
};
BOOST_DESCRIBE_STRUCT(RankRewardItem, (UIBase), ())
