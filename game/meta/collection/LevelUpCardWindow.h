#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/meta/collection/CardUpgradePanel.h"

class FullScreenEFXItem;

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

    void OnInit() override;
    void OnOpen() override;
    void OnClose() override;
    void OnUIDestroy() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void InitButton();
    void InitUnlockOrLevelUp();
    void ShowNextLevel();
    void ShowLevelUpPair(bool isShown);
    Vector3 GetItemPosition(const std::string& holder);

    void ResolveCard(int count);
    void AwaitAnswer();
    void EndWaiting();
    void ShowButtons(bool isShown);
    // Runs the call later, unless the window has reopened or another request has begun by then.
    void Later(float seconds, const CallBack<>& call);

    void PlayLevelUpAnim();
    void PlayUnlockAnim();
    void PlayEFX(const std::string& name, Vector2 size, const Vector3& position, Vector2 rootSize,
                 bool orthographic);
    void FlyBack(const std::string& holder, float moveTime, float delay);
    void RestoreItem();

    // The opener's item. In a run the picker releases it before this window closes.
    Ref<CardUIItem> cardUIItem;
    Lease itemLease;
    Ptr<GameCardInfo> card;
    Vector3 itemPosition{0, 0, 0};
    float aimScale = 1;      // makes this window's cards as large as the item
    bool isInFight = false;  // opened anywhere in a run, not only in a fight
    CardUIItem::SelectCallBack selectCompleteCallBack;

    CardUpgradePanel panel{*this};
    Ref<CardUIItem> oldCard, newCard, lockCard;
    Vector3 oldCardEndPos{0, 0, 0}, newCardEndPos{0, 0, 0}, lockCardEndPos{0, 0, 0}, arrowPos{0, 0, 0};
    std::vector<Ref<FullScreenEFXItem>> EFXItems;
    bool isLevelUp = false;  // shows two cards and an arrow, not a single card
    bool isAnim = false;     // confirmed, so it can't be cancelled
    bool isWaiting = false;  // for the server
    int requestNumber = 0;
};
BOOST_DESCRIBE_STRUCT(LevelUpCardWindow, (UIWindowBase), ())
