#pragma once

#include "framework/ui/UIWindowBase.h"
#include "game/dialogs/ReplyTimeOut.h"
#include "game/model/Enumerations.h"

class RankItem;
class RankRewardItem;
struct GetRankData2Client;
struct RankUserData;
struct UserRewardData;

// The leaderboard: one ranking at a time, a page of it, and the player's own place with its rewards. Each
// page is asked from the server; the last answer stays on show until the next one comes, also across
// openings.
class RankWindow : public UIWindowBase {
public:
    static constexpr int c_rankNum = 6;                    // entries a page
    static constexpr int c_maxRank = 3000;                 // the last own place that is shown exactly
    static constexpr const char* c_AllrankeTypeMax = "3";  // the name of the number after the last ranking
    inline static bool isOpen = false;                     // also set by whoever opens it

    Ptr<RankUserData> selfData;

    // Both ask the server.
    void ChangeRankType(RankType type);
    void SetPageNum(int page);
    int GetPageNum() const { return pageNum; }

    void OnOpen() override;
    void OnClose() override;
    Routine EnterAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;
    Routine ExitAnim(UIAnimCallBack animComplete, UICallBack callBack, Values objs) override;

private:
    void OnRankData(const Ptr<GetRankData2Client>& e);
    void OnRefused();
    void ShowTitle();
    void RefreshWindow();
    void ShowRows();
    void ShowRewards();
    void ShowOwnPlace();

    std::vector<Ptr<RankUserData>> rank;
    std::vector<Ptr<UserRewardData>> rewardDatas;
    RankType rankType = RankType::Total;  // asked for
    RankType shownType = RankType::Weekly;
    int pageNum = 0;    // asked for
    int shownPage = 0;  // the page that `rank` holds
    int maxPage = 0;    // the index of the last page
    ReplyTimeOut reply;
    std::vector<Ref<RankItem>> rankItems;
    std::vector<Ref<RankRewardItem>> rankRewardItems;
};
BOOST_DESCRIBE_STRUCT(RankWindow, (UIWindowBase), ())
