/*
 * Declares a tab that remembers its achievement type and its window, and reports a tap to that
 * window.
 */
#pragma once

#include "framework/ui/UIBase.h"
#include "game/model/Enumerations.h"

class AchievementWindow;

// The tab of one group of achievements.
class AchievementTagItem : public UIBase {
public:
    // ChangeTag compares this with the chosen type to find the tab to mark.
    AchievementType achievementType = AchievementType::Active;

    void InitItem(AchievementType type, const Ref<AchievementWindow>& window);
    void SetSelected(bool isSelected) { SetActive("Select", isSelected); }

private:
    void OnClick();

    Ref<AchievementWindow> achievementWindow;
};
BOOST_DESCRIBE_STRUCT(AchievementTagItem, (UIBase), ())
