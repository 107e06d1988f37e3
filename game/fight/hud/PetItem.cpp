/*
 * Shows one skill of the pet and lets the player use it. InitPet stores the window and loads the
 * pet's table row, from which the skill's state is worked out first and the texts and button are
 * then filled. That state is a snapshot: it is not renewed until the item is initialised again.
 */
#include "game/fight/hud/PetItem.h"

#include <algorithm>

#include "base/PlainText.h"
#include "framework/ui/Window.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/model/rows/FightRows.h"
#include "game/model/run/GamePetInfo.h"

namespace {

constexpr const char* c_Describe = "SkillDescribe_";
constexpr const char* c_Skill = "SkillName_";
constexpr const char* c_SkillIcon = "Skill_Icon_";

constexpr int c_SkillMinLevel1 = 0;
constexpr int c_SkillMinLevel2 = 2;
constexpr int c_SkillMinLevel3 = 4;

// Skills 1, 2 and 3 need levels 0, 2 and 4; any other index is treated like the first.
int GetMinLevel(int skillIndex) {
    if (skillIndex == 3) return c_SkillMinLevel3;
    return skillIndex == 2 ? c_SkillMinLevel2 : c_SkillMinLevel1;
}

}  // namespace

void PetItem::InitPet(const std::string& l_petID, int l_level, int l_skillIndex,
                      const Ref<PetUseWindow>& window) {
    // Items can be set up more than once, and a second listener would use the pet twice for one
    // tap.
    RemoveAllListener();
    AddOnClickListener("Use", {this, &PetItem::UsePet});
    // Must be set before InitData, which reaches the pet's remaining uses through this window.
    petUseWindow = window;
    InitData(l_petID, l_level, l_skillIndex);
}

void PetItem::InitData(const std::string& l_petID, int l_level, int l_skillIndex) {
    petData = DataGenerateManager<PetDataGenerate>::GetData(l_petID);
    petSingleData = DataManager::GetData("PetData")->GetLineFromKey(l_petID);
    petID = l_petID;
    level = l_level;
    skillIndex = l_skillIndex;
    InitSkillType();
    RefreshShow();
}

void PetItem::InitSkillType() {
    // The level is checked first: at level 3, skill 3 is locked however many uses are left, while
    // skill 2 goes on to the readiness check.
    if (level < GetMinLevel(skillIndex))
        skillType = PetSkillType::Lock;
    else
        skillType = IsPetReady() ? PetSkillType::CanUse : PetSkillType::UnEnough;
}

// The server ignores the pet outside the player's turn, and after its first use in a turn.
bool PetItem::IsPetReady() const {
    const GamePetInfo& pet = *petUseWindow->petViewBase->petData;
    // Without a fight window the pet counts as not ready.
    const Ref<FightWindow> fight = ShowManager::GetInsatnece().GetFightWindow();
    return pet.remainCount > 0 && pet.canUse && fight && fight->IsOwnTurn();
}

void PetItem::RefreshShow() {
    const bool canUse = skillType == PetSkillType::CanUse;
    // A locked skill is hidden altogether, while one that is merely not ready stays visible with
    // its button disabled.
    GetGameObject()->SetActive(skillType != PetSkillType::Lock);
    SetText("Title", Localize(GetSkillCell(c_Skill)));
    SetText("Describe", GetDescribe());
    SetImageSprite("Icon", GetSkillCell(c_SkillIcon));
    SetText("SkillType", Localize(canUse ? "UI/FightWindow/Use" : "UI/FightWindow/PhysicallyInactive"));
    SetButtonInteractable("Use", canUse);
}

std::string PetItem::GetSkillCell(const char* columnPrefix) const {
    // The prefix and the index form the column name, so "SkillName_" and 2 read "SkillName_2". A
    // missing entry gives an empty text.
    return petSingleData->GetString(Concat(columnPrefix, skillIndex)).value_or("");
}

// "Gain |Number_1| armor": a piece that names a column becomes that column's entry for the level.
std::string PetItem::GetDescribe() const {
    const std::string pattern = Localize(GetSkillCell(c_Describe));
    std::string text;
    for (const std::string_view piece : PlainText::Split(pattern, '|')) {
        // A piece that is no column is plain text and is copied as it stands.
        if (!petSingleData->ContainsKey(piece)) {
            text += piece;
        } else if (const std::vector<std::string> values = petSingleData->GetStringArray(piece);
                   !values.empty()) {
            // With the entries 4, 6 and 8, level 1 gives "Gain 6 armor", and any level past the
            // end keeps the last entry, 8. A column without entries adds nothing.
            text += values[std::min(size_t(level), values.size() - 1)];
        }
    }
    return text;
}

void PetItem::UsePet() {
    // The button stays on the screen while the window is pulled up.
    if (skillType != PetSkillType::CanUse || !UIManager::GetIsExits(petUseWindow)) return;
    // The skill goes to the enemy that is current at the moment of the tap, not when the item was
    // filled.
    ApplicationStatusManager::GetStatus<FightStatus>()->UsePet(ShowManager::GetInsatnece().GetNowEnemy(),
                                                               skillIndex);
    petUseWindow->Close();
}
