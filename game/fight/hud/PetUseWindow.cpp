/*
 * Fills the window's three skill entries from the pet's data row and its current level. OnInit has
 * to collect the entries before InitPet can number them and hand them the pet. OnClose takes back
 * the view's link and the entries' listeners.
 */
#include "game/fight/hud/PetUseWindow.h"

#include "framework/ui/Window.h"
#include "game/fight/hud/PetItem.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/model/rows/FightRows.h"
#include "game/model/run/GamePetInfo.h"

void PetUseWindow::OnInit() {
    for (const char* name : {"PetItem1", "PetItem2", "PetItem3"})
        petItems.push_back(GetPart<PetItem>(name));
}

void PetUseWindow::OnOpen() {
    AddOnClickListener("Btn_Close", [this] { Close(); });
}

void PetUseWindow::OnClose() {
    // The view may already point to another window, whose link must stay.
    if (petViewBase && petViewBase->petUseWindow.Get() == this) petViewBase->petUseWindow = nullptr;
    for (const Ref<PetItem>& item : petItems)
        item->RemoveAllListener();
}

void PetUseWindow::InitPet(const std::string& l_petID, const Ref<PetViewBase>& l_petViewBase) {
    petID = l_petID;
    petViewBase = l_petViewBase;
    const Ptr<PetDataGenerate> row = DataGenerateManager<PetDataGenerate>::GetData(petID);
    const int level = petViewBase->petData->level;
    SetText("PetName", Localize(row->m_name));
    int skillIndex = 0;
    for (const Ref<PetItem>& item : petItems) {
        item->Init(GetUIEventKey(), ++skillIndex);
        item->InitPet(petID, level, skillIndex, this);
    }
    SetActive("Hand", !row->m_HandIcon.empty());
    if (!row->m_HandIcon.empty()) SetImageSprite("Hand", row->m_HandIcon);
    // Levels count from 0, so level 0 is shown as 1.
    SetText("txt_level", Concat(Localize("UI/Public/LV"), " ", level + 1));
}
