#pragma once

#include "framework/ui/UIBase.h"

class RankWindow;
struct RankUserData;

// One plank of the leaderboard: a player's place, name and best run. The player's own plank is lit.
class RankItem : public UIBase {
public:
    Ptr<RankUserData> rankUserData;  // null for an empty plank
    int index = 0;                   // the number shown

    // "Gold", "Silver" or "Bronze" for the first three places: the ends of their sprites' names.
    static std::string GetMedal(int place, const std::string& otherwise);

    void InitItem(const Ptr<RankUserData>& entry, int number, const Ref<RankWindow>& window);
};
BOOST_DESCRIBE_STRUCT(RankItem, (UIBase), ())
