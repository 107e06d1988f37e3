#pragma once

#include "framework/ui/UIBase.h"

class PetsStoreWindow;
struct GamePetInfo;
struct PetDataGenerate;

// A pet in the list of the pets store, with its level, or a lock while the player doesn't own it.
class PetsItem : public UIBase {
public:
    void Init(const Ref<PetsStoreWindow>& win, const Ptr<PetDataGenerate>& row);
    using UIBase::Init;
    void UpdateUI(bool isSelect);
    // Null while the pet is not owned.
    Ptr<GamePetInfo> GetPetInfo() const;

    Ptr<PetDataGenerate> data;
};
BOOST_DESCRIBE_STRUCT(PetsItem, (UIBase), ())
