#pragma once

#include "framework/ui/UIBase.h"

class AchievementInformWindow;
struct PlayerAchievementData;

// The notice of one achievement or star. It slides in from above the screen, stays a moment and ends itself.
class AchievementInformItem : public UIBase {
public:
    Ptr<PlayerAchievementData> playerAchievementData;

    // Throws if the achievement has no row.
    void InitItem(const Ptr<PlayerAchievementData>& data, const Ref<AchievementInformWindow>& window);

private:
    void Draw();
    void SlideAway();

    Ref<AchievementInformWindow> achievementInformWindow;
};
BOOST_DESCRIBE_STRUCT(AchievementInformItem, (UIBase), ())
