#pragma once

#include <string>

#include "base/Ref.h"

class CardUIItem;
class UIBase;
struct AchievementRewardDataGenerate;

// The pictures that the achievement list, the point ladder and the notices share.
class AchievementPictures {
public:
    static constexpr int c_stars = 3;

    // The sprite of an achievement, or a general one if it has none.
    static std::string GetIcon(const std::string& achievementKey);

    // Draws the card of a reward below the owner's part `holder`, and creates the widget first if it is null.
    // The widget is resized, so it doesn't come from the pool: end it with DestroyCard.
    static void ShowCard(Ref<CardUIItem>& card, UIBase& owner, const std::string& holder,
                         const std::string& keyPrefix, const AchievementRewardDataGenerate& reward,
                         float scale);
    static void DestroyCard(Ref<CardUIItem>& card);
};
