#pragma once

#include <string>

#include "base/Delegate.h"
#include "base/Ptr.h"

class UIBase;
struct GameCardInfo;

// The lower part of LevelUpCardWindow in the collection: the unlock button, or a panel that switches between
// levelling up and resolving (dismantling) spare copies into fragments. It works on the parts of the window's
// template.
class CardUpgradePanel {
public:
    CallBack<> OnPayDebris;  // to unlock or to level up
    CallBack<> OnPayCopies;
    CallBack<int> OnResolve;     // with the number of copies
    CallBack<bool> OnSwitching;  // true on the way to the level-up section

    explicit CardUpgradePanel(UIBase& owner) : window(owner) {}

    void InitButton(const Ptr<GameCardInfo>& shownCard);
    // Redraws prices and copies, and resets the number to resolve.
    void UpdateCardResolveCard();
    void SetResolveCardNum(int count);
    void Btn_ChangeType();
    void ResolveCard();

private:
    void AddListeners();
    void AddStepListeners(const std::string& button, int step);
    void ChangeLevelUpOrUnlock(bool isUnlock);
    void ShowPrice(const std::string& button, const std::string& label, const std::string& price,
                   bool isAffordable);
    void ChangeLevelup(bool toLevelUp);
    void TurnSwitch(bool toLevelUp);
    void ShowSection(bool isLevelUp);
    void EnableSwitch(bool isEnabled);

    UIBase& window;
    Ptr<GameCardInfo> card;
    bool isLevelUpType = false;  // the level-up section is shown, not the resolve section
    int resolveCardNum = 0;
};
