#pragma once

#include <vector>

#include "game/meta/store/PetsStoreWindow.h"

// Lists the up to three skills that a pet has at one level.
class ShowPetSkillItem : public UIBase {
public:
    void Init(int level, const std::vector<PetsStoreWindow::PetSkillShowData>& skills);
    using UIBase::Init;
};
BOOST_DESCRIBE_STRUCT(ShowPetSkillItem, (UIBase), ())
