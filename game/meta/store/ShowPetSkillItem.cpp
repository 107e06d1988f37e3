/*
 * Fills a fixed row of three skill slots from a list that may be shorter, and ignores entries past
 * the third.
 */
#include "game/meta/store/ShowPetSkillItem.h"

#include "framework/ui/Window.h"

void ShowPetSkillItem::Init(int level, const std::vector<PetsStoreWindow::PetSkillShowData>& skills) {
    constexpr size_t slotCount = 3;
    // Levels count from zero, so level 0 reads "LV 1".
    SetText("Text_Level", Concat("LV ", level + 1));
    for (size_t i = 0; i < slotCount; ++i) {
        const bool isLearned = i < skills.size();
        SetActive(Concat("Skill", i), isLearned);
        // The first slot has no lock to switch.
        if (i > 0) SetActive(Concat("Locked", i), !isLearned);
        if (!isLearned) continue;
        SetImageSprite(Concat("Image_SkillIcon", i), skills[i].iconName);
        SetText(Concat("Text_SkillName", i), skills[i].name);
        SetText(Concat("Text_SkillContent", i), skills[i].descrption);
    }
}
