#pragma once

#include "framework/ui/UIBase.h"
#include "game/dialogs/ReplyTimeOut.h"

class AchievementWindow;
class CardUIItem;
struct AchievementRewardDataGenerate;
struct AchievementRewardGet2Client;

// One step of the point ladder: the way from the previous row's points to its own row's. The reward at its
// left end is the previous row's, so the first step has none and the table's last reward is never shown.
class AchievementRewardItem : public UIBase {
public:
    using Row = Ptr<AchievementRewardDataGenerate>;

    Row nowData;
    Row lastData;  // null for the first step

    void InitItem(const Row& row, const Row& previous, const Ref<AchievementWindow>& window);
    void UpdateItem();

    void OnUIDestroy() override;

private:
    bool IsReached() const;
    bool IsClaimed() const;
    void ShowReward();
    void ShowClaimState();
    void ShowProgress();
    void OnClick();
    void Claim();
    void OnClaimed(const Ptr<AchievementRewardGet2Client>& e);

    ReplyTimeOut reply;  // to a claim; a second one would be refused
    Ref<AchievementWindow> achievementWindow;
    Ref<CardUIItem> cardUIItem;
    Ptr<UIModelShowTool::UIModelShowData> EFX_CanGet;
};
BOOST_DESCRIBE_STRUCT(AchievementRewardItem, (UIBase), ())
