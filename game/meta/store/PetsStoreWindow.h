#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/dialogs/ReplyTimeOut.h"

class PayWaitingWindow;
class PetsItem;
struct BuyPets2Client;
struct PetLevelUp2Client;
struct PetUse2Client;

// Where pets are unlocked, levelled and chosen: their list on the left, the selected one in the middle, its
// skills now and at the next level on the right. It redraws from the player's data after each answer.
//
// Its animations are in PetsStoreAnims.cpp.
class PetsStoreWindow : public UIWindowBase {
public:
    struct PetSkillShowData {
        std::string name;
        std::string iconName;
        std::string descrption;
    };

    inline static bool isOpen = false;  // also while it is about to open

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

    // --- The selection
    void OnSelectItem(const Ref<PetsItem>& item);
    // Closes the panels, selects, and opens them again.
    void SelectAnim(const Ref<PetsItem>& item);
    // Null for an unknown pet.
    Ref<PetsItem> GetPetsItem(const std::string& petID) const;
    // True while the selected pet is not owned.
    bool GetLockState() const;

    // --- Requests and their answers
    void OnButton_Unlock();
    void OnButton_Upgrade();
    void OnButton_Use();
    void OnButton_Close() { Close(); }
    void OnBuyPets(const Ptr<BuyPets2Client>& e);
    void UnlockCallBack(int code);
    void OnPetLevelUp(const Ptr<PetLevelUp2Client>& e);
    void OnPetUse(const Ptr<PetUse2Client>& e);

    // --- Skill texts. An empty colour leaves the numbers just bold.
    static std::vector<PetSkillShowData> GetPetLevelDescribtion(const std::string& petKey, int level,
                                                                const std::string& numberColor);
    static std::string GetLevelNumber(const std::vector<int>& numbers, int level);
    static std::string SkillDescrptChange(const std::string& skillName, const std::string& describe,
                                          const std::vector<std::string>& replaceKey,
                                          const std::vector<std::string>& replaceSctring,
                                          const std::string& numberColor);

    // --- The panels
    void OpenLeft();
    void CloseLeft();
    void OpenRight();
    void CloseRight();

private:
    void EachFrame() override;
    void CreateList();
    void ScrollToSelected();
    void ShowLevels();
    void ShowModel();
    void Unlock(const std::string& petKey, bool isConfirmed);
    void Cheer();
    void PlayEffect(const std::string& effect, const std::string& parent, float seconds);
    void ShowBack(bool isShown);

    std::vector<Ref<PetsItem>> petItemObjs;
    Ref<PetsItem> currentSelectItem;
    Ptr<UIModelShowTool::UIModelShowData> petShowData;
    Ref<PayWaitingWindow> payWaitingWindow;
    int levelUpPrice = 0;
    ReplyTimeOut levelUpReply;
};
BOOST_DESCRIBE_STRUCT(PetsStoreWindow, (UIWindowBase), ())
