/*
 * Sets up one tab from its achievement type, whose name selects the label and both sprites. A tap
 * hands the type to the window's ChangeTag, which moves the selection mark.
 */
#include "game/meta/progress/AchievementTagItem.h"

#include "framework/ui/Window.h"
#include "game/meta/progress/AchievementWindow.h"

void AchievementTagItem::InitItem(AchievementType type, const Ref<AchievementWindow>& window) {
    achievementType = type;
    achievementWindow = window;
    AddOnClickListener("Btn_Click", {this, &AchievementTagItem::OnClick});
    // Fight gives "Tag_Fight", so renaming an enum value also needs matching texts and sprites.
    const std::string tag = "Tag_" + EnumName(type);
    SetTextByLanguagePath("name", "UI/AchievementWindow/" + tag);
    SetImageSprite("Icon_bg", "CLT_AchievementWindow_" + tag + "0");
    SetImageSprite("Icon_Select", "CLT_AchievementWindow_" + tag);
    SetSelected(false);
}

void AchievementTagItem::OnClick() {
    AudioPlayManager::PlaySFX2D("Button_01");
    achievementWindow->ChangeTag(achievementType);
}
