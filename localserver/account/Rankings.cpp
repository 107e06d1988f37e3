#include "localserver/account/Rankings.h"

#include <algorithm>

#include "framework/util/time/LocalTime.h"

namespace {

constexpr int c_linesAPage = 6;

// What the places up to `lastPlace` are promised in the weekly rankings.
struct Prize {
    int lastPlace;
    int coins;
    int debris;
    int packs;
};
constexpr Prize c_prizes[] = {{1, 500, 200, 5}, {3, 300, 120, 3}, {10, 150, 60, 1}, {100, 50, 20, 0}};

std::string GetPeriod(RankType type) {
    return type == RankType::Total ? "" : LocalTime("%G-%V");
}

const BestRun* FindBest(const Account& account, RankType type, const std::string& period) {
    for (const BestRun& best : account.bestRuns)
        if (best.type == type && best.period == period) return &best;
    return nullptr;
}

void KeepIfBest(Account& account, RankType type, const GameData& run, int score) {
    const BestRun* best = FindBest(account, type, GetPeriod(type));
    if (score <= (best ? best->score : 0)) return;
    std::erase_if(account.bestRuns, [&](const BestRun& other) { return other.type == type; });
    account.bestRuns.push_back({type, GetPeriod(type), score, run.levelDifficuly, run.playModeType});
}

std::vector<Ptr<UserRewardData>> GetRewards(RankType type, int place) {
    const auto prize = std::ranges::find_if(c_prizes, [&](const Prize& p) { return place <= p.lastPlace; });
    if (type == RankType::Total || place < 0 || prize == std::end(c_prizes)) return {};
    std::vector<Ptr<UserRewardData>> rewards;
    for (const UserRewardData& reward :
         {UserRewardData{UserRewardType::Coin, prize->coins, ""},
          UserRewardData{UserRewardType::Debris, prize->debris, ""},
          UserRewardData{UserRewardType::CardPackage, prize->packs, "CardBag"}})
        if (reward.number > 0) rewards.push_back(MakePtr<UserRewardData>(reward));
    return rewards;
}

}  // namespace

void Rankings::Enter(Account& account, const GameData& run, int score) {
    if (run.activityModeType == ActivityModeType::WeeklyChallenge)
        return KeepIfBest(account, RankType::WeeklyChallenge, run, score);
    KeepIfBest(account, RankType::Weekly, run, score);
    KeepIfBest(account, RankType::Total, run, score);
}

GetRankData2Client Rankings::GetPage(const AccountStore& accounts, const Account& player, RankType type,
                                     int page) {
    GetRankData2Client answer;
    answer.rankType = type;
    answer.page = page;
    answer.self = MakePtr<RankUserData>(RankUserData{.rank = -1, .userNickName = player.user->nickName});

    const std::string period = GetPeriod(type);
    std::vector<Ptr<RankUserData>> lines;
    for (const Ptr<Account>& account : accounts.GetAll()) {
        const BestRun* best = FindBest(*account, type, period);
        if (!best) continue;
        lines.push_back(MakePtr<RankUserData>(
            RankUserData{0, account->user->nickName, best->score, best->difficulty, best->mode}));
        if (&*account == &player) answer.self = lines.back();
    }
    std::stable_sort(lines.begin(), lines.end(),
                     [](const auto& a, const auto& b) { return a->score > b->score; });

    int index = 0;
    for (const Ptr<RankUserData>& line : lines) {
        answer.maxPage = index / c_linesAPage;
        if (answer.maxPage == page) answer.rank.push_back(line);
        line->rank = ++index;
    }
    answer.rewardDatas = GetRewards(type, answer.self->rank);
    return answer;
}
