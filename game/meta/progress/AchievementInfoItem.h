#pragma once

#include "framework/ui/UIBase.h"

class Material;
struct AchievementDataGenerate;
struct PlayerAchievementData;

// One achievement in the list: its stars, the way to the next one and the points that it brings. A finished
// achievement bears a seal instead of the points.
class AchievementInfoItem : public UIBase {
public:
    Ptr<PlayerAchievementData> playerAchievementData;

    void InitItem(const Ptr<PlayerAchievementData>& data);
    void SlideIn(float delay);

    void OnUIDestroy() override;

private:
    void ShowStars(int stars);
    void ShowPoints(int stage);

    Ptr<AchievementDataGenerate> achievementDataGenerate;
    Ptr<Material> mat_Gray;
};
BOOST_DESCRIBE_STRUCT(AchievementInfoItem, (UIBase), ())
