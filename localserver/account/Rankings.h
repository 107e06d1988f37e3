#pragma once

#include "game/model/records/ProgressRecords.h"
#include "localserver/account/AccountStore.h"

// The leaderboards, made from the best runs that the accounts keep. Runs of the weekly challenge have a
// ranking of their own; that one and the weekly ranking count the present week only.
class Rankings {
public:
    static void Enter(Account& account, const GameData& run, int score);
    // Turns the places in the rankings of past weeks into prizes of the accounts.
    static void CloseWeeks(const AccountStore& accounts);
    static std::vector<Ptr<UserRewardData>> GetRewards(RankType type, int place);
    // A page beyond the last one is empty.
    static GetRankData2Client GetPage(const AccountStore& accounts, const Account& player, RankType type,
                                      int page);
};
