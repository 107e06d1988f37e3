#pragma once

#include <map>

#include "framework/ui/SlidingWindow.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/model/Enumerations.h"

class AchievementInfoItem;
class AchievementRewardItem;
class AchievementTagItem;
class CardUIItem;
struct AchievementDataGenerate;
struct AchievementRewardDataGenerate;
struct AskAchivemenDatas2Client;
struct PlayerAchievementData;

// The player's achievements by group, and below them the ladder of rewards that their points earn. The window
// asks the server at each opening and after a reconnection, and shows nothing but its tabs until the answer
// is there.
class AchievementWindow : public SlidingWindow {
public:
    static constexpr int c_OutRewardNum = 8;  // steps shown beyond the player's points
    inline static bool isOpen = false;        // also set by whoever opens it

    void GetNetInfo();
    void ChangeTag(AchievementType type);
    // The pop-up that names a step's reward. Showing the same reward again hides it.
    void ShowRewardInfo(const Ref<AchievementRewardItem>& step, bool show);
    void UpdateRewardSVPos() {}  // has no effect: the ladder scrolls when it is built

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    using Achievements = std::vector<Ptr<PlayerAchievementData>>;

    void LateFrame() override;
    void OnAchievements(const Ptr<AskAchivemenDatas2Client>& e);
    const Achievements& GetAchievements(AchievementType type);
    void ShowAchievements(const Achievements& achievements);
    void InitReward();
    void ScrollLadder();
    void FillRewardInfo(const AchievementRewardDataGenerate& reward);

    inline static std::vector<Ptr<AchievementDataGenerate>> achievementDatas;
    std::vector<Ptr<AchievementRewardDataGenerate>> achievementRewardDataGenerates;
    std::map<AchievementType, Achievements> allAchievements;

    ReplyTimeOut reply;
    AchievementType nowAchievementType = AchievementType::Active;
    Ref<AchievementTagItem> nowTagItem;
    std::vector<Ref<AchievementTagItem>> achievementTagItems;
    std::vector<Ref<AchievementInfoItem>> achievementInfoItems;
    std::vector<Ref<AchievementRewardItem>> achievementRewardItems;
    Ref<AchievementRewardItem> lastShowRewardInfo;
    Ref<CardUIItem> rewardInfoCard;
};
BOOST_DESCRIBE_STRUCT(AchievementWindow, (SlidingWindow), ())
