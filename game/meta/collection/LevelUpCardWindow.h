#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/fight/lists/CardUIItem.h"

class CardUpgradePanel;
class FullScreenEFXItem;
class TimerEvent;

// Lifts a card out of a list and shows it beside its next level. In a run the player confirms or cancels the
// upgrade of the picked card. In the collection a CardUpgradePanel offers to unlock, level or resolve it;
// the opener sends the request and reports its result with PlaySuccessAnim or OnRefused.
class LevelUpCardWindow : public UIWindowBase {
public:
    // Opens it in the current status, unless it is open already.
    static void OpenWindow(const Ref<CardUIItem>& card, const Ref<GameObject>& cardRoot, bool isRun,
                           const CardUIItem::SelectCallBack& callBack);
    void InitCard(const Ref<CardUIItem>& card, const Ref<GameObject>& cardRoot, bool isRun,
                  const CardUIItem::SelectCallBack& callBack);
    bool IsShowing(const std::string& cardKey) const;

    void BtnOK();
    void LevelUpEat();
    void BtnCancal();

    void PlaySuccessAnim();
    // Gives the buttons back after a request that failed or was not sent.
    void OnRefused();
    // A new confirmation cancels this.
    void CloseAfter(float seconds);

    void OnOpen() override;
    void OnClose() override;
    void OnUIDestroy() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
};
BOOST_DESCRIBE_STRUCT(LevelUpCardWindow, (UIWindowBase), ())
