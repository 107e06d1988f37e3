#pragma once

#include <vector>

#include "framework/ui/UIWindowBase.h"
#include "game/model/Enumerations.h"

class RewardItem;
struct GameCardInfo;
struct SelectRewardItemsData2Client;

// The rewards of a won fight: gold, a choice of cards, energy for the pet. The player claims them row by row
// or skips the rest. A row stays until the server has confirmed it.
class RewardItemWindow : public UIWindowBase {
public:
    // Claims the row's reward; for cards, after the player has picked.
    void SelectItem(const Ref<RewardItem>& item, RewardItemsType type);

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void ShowTip();
    void CreateRows();
    void OnCardsPicked(const std::vector<Ptr<GameCardInfo>>& picks, bool isTooFew);
    void OnClaimed(const Ptr<SelectRewardItemsData2Client>& e);
    void OnNewReward();

    void ShowLeaveButton();
    void ResetLayout();
    void RaiseBanner();
    void DropList();
    void ShowButtons();

    std::vector<Ref<RewardItem>> rewardItems;
    Ref<RewardItem> selectItem;  // the row tapped last, while it is in the list
    RewardItemsType itemsType = RewardItemsType::Money;
};
BOOST_DESCRIBE_STRUCT(RewardItemWindow, (UIWindowBase), ())
