#pragma once

#include <string>

#include "framework/ui/UIBase.h"

class PetUseWindow;
class SingleData;
struct PetDataGenerate;

// Lock: the pet's level is too low. UnEnough: it can't be used now.
enum class PetSkillType { CanUse, Lock, UnEnough };

// One skill in the pet's window: what it does at the pet's level, and the button that uses it.
class PetItem : public UIBase {
public:
    // Levels count from 0, skills from 1.
    void InitPet(const std::string& l_petID, int l_level, int l_skillIndex, const Ref<PetUseWindow>& window);
    void InitData(const std::string& l_petID, int l_level, int l_skillIndex);

private:
    void InitSkillType();
    bool IsPetReady() const;
    void RefreshShow();
    std::string GetSkillCell(const char* columnPrefix) const;
    std::string GetDescribe() const;
    void UsePet();

    Ptr<PetDataGenerate> petData;
    Ptr<SingleData> petSingleData;  // the same row, by column name
    std::string petID;
    int skillIndex = 1;
    int level = 0;
    Ref<PetUseWindow> petUseWindow;
    PetSkillType skillType = PetSkillType::Lock;
};
BOOST_DESCRIBE_STRUCT(PetItem, (UIBase), ())
