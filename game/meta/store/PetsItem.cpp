/*
 * Fills one entry of the pet list and passes clicks on it to the store window, which calls
 * UpdateUI as the selection changes. Ownership, level and use are read afresh from the user data
 * each time, so the entry keeps no copy that could go stale.
 */
#include "game/meta/store/PetsItem.h"

#include "framework/ui/Window.h"
#include "game/meta/store/PetsStoreWindow.h"
#include "game/model/player/Player.h"
#include "game/model/rows/FightRows.h"

void PetsItem::Init(const Ref<PetsStoreWindow>& win, const Ptr<PetDataGenerate>& row) {
    data = row;
    AddOnClickListenerByCreate(GetGameObject()->GetComponent<Button>(), GetGameObject()->GetName(),
                               [this, win] { win->OnSelectItem(this); });
    SetText("Text_Name", Localize(row->m_name));
    if (row->m_StoreIconName.empty())
        Logger::Error("图标未配置！");
    else
        SetImageSprite("Image_Pet_Icon", row->m_StoreIconName);
    UpdateUI(false);
}

void PetsItem::UpdateUI(bool isSelect) {
    const Ptr<GamePetInfo> pet = GetPetInfo();
    SetActive("Image_Lock", !pet);
    SetActive("Image_Use", pet && data->m_key == Player::GetUserData()->usePetKey);
    SetActive("Image_SelectBG", isSelect);
    SetActive("Text_Level", bool(pet));
    // Levels count from 0, so a new pet at level 0 reads LV 1.
    if (pet) SetText("Text_Level", Concat("LV ", pet->level + 1));
}

Ptr<GamePetInfo> PetsItem::GetPetInfo() const {
    return Player::GetUserData()->GetGamePetInfo(data->m_key);
}
