/*
 * Keeps each account's best run per ranking and period, and builds the rankings from them on
 * demand. Enter records a run that ended, GetPage shows the present period, and CloseWeeks turns
 * past periods into prizes and then drops their runs. No ranking is stored: it is sorted anew from
 * the accounts each time, so the bestRuns lists are the one source.
 */
#include "localserver/account/Rankings.h"

#include <algorithm>
#include <functional>
#include <set>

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
// GetRewards takes the first row that reaches the place, so the rows must stay sorted by
// lastPlace. Place 2 misses the row for 1 and gets the one for 3: 300 coins, 120 debris and 3
// packs.
constexpr Prize c_prizes[] = {{1, 500, 200, 5}, {3, 300, 120, 3}, {10, 150, 60, 1}, {100, 50, 20, 0}};

std::string GetPeriod(RankType type) {
    // %G is the year the ISO week belongs to, which can differ from the calendar year: 30 December
    // 2024 gives "2025-01". Total has one fixed period, so CloseWeeks never takes it for a past
    // one.
    return type == RankType::Total ? "" : LocalTime("%G-%V");
}

// The pointer leads into bestRuns and is invalid once Forget or push_back changes that list.
const BestRun* FindBest(const Account& account, RankType type, const std::string& period) {
    for (const BestRun& best : account.bestRuns)
        if (best.type == type && best.period == period) return &best;
    return nullptr;
}

void Forget(Account& account, RankType type, const std::string& period) {
    std::erase_if(account.bestRuns,
                  [&](const BestRun& best) { return best.type == type && best.period == period; });
}

void KeepIfBest(Account& account, RankType type, const GameData& run, int score) {
    const BestRun* best = FindBest(account, type, GetPeriod(type));
    // An equal score keeps the older run, and without an earlier run a score must be above 0 to
    // count.
    if (score <= (best ? best->score : 0)) return;
    Forget(account, type, GetPeriod(type));
    account.bestRuns.push_back({type, GetPeriod(type), score, run.levelDifficuly, run.playModeType});
}

// The accounts in a ranking, the best first.
std::vector<std::pair<Ptr<Account>, BestRun>> GetRanking(const AccountStore& accounts, RankType type,
                                                         const std::string& period) {
    std::vector<std::pair<Ptr<Account>, BestRun>> ranking;
    for (const Ptr<Account>& account : accounts.GetAll())
        if (const BestRun* best = FindBest(*account, type, period)) ranking.emplace_back(account, *best);
    // The sort is stable, so accounts with equal scores keep the order of the store. The entries
    // hold copies of the runs, which lets CloseWeeks forget the originals while it walks the
    // ranking.
    std::ranges::stable_sort(ranking, std::greater(), [](const auto& entry) { return entry.second.score; });
    return ranking;
}

}  // namespace

std::vector<Ptr<UserRewardData>> Rankings::GetRewards(RankType type, int place) {
    const auto prize = std::ranges::find_if(c_prizes, [&](const Prize& p) { return place <= p.lastPlace; });
    // GetPage passes -1 for a player without a rank. The search alone would give that place the
    // first prize.
    if (type == RankType::Total || place < 0 || prize == std::end(c_prizes)) return {};
    std::vector<Ptr<UserRewardData>> rewards;
    for (const UserRewardData& reward :
         {UserRewardData{UserRewardType::Coin, prize->coins, ""},
          UserRewardData{UserRewardType::Debris, prize->debris, ""},
          UserRewardData{UserRewardType::CardPackage, prize->packs, "CardBag"}})
        if (reward.number > 0) rewards.push_back(MakePtr<UserRewardData>(reward));
    return rewards;
}

void Rankings::CloseWeeks(const AccountStore& accounts) {
    // The past rankings are collected first because Forget changes the lists they are found in.
    // The set names each one once, however many accounts are in it.
    std::set<std::pair<RankType, std::string>> past;
    for (const Ptr<Account>& account : accounts.GetAll())
        for (const BestRun& best : account->bestRuns)
            if (best.period != GetPeriod(best.type)) past.emplace(best.type, best.period);
    for (const auto& [type, period] : past) {
        int place = 0;
        for (const auto& [account, best] : GetRanking(accounts, type, period)) {
            if (!GetRewards(type, ++place).empty()) account->rankPrizes.push_back({type, period, place});
            Forget(*account, type, period);
        }
    }
}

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

    int place = 0;
    for (const auto& [account, best] : GetRanking(accounts, type, GetPeriod(type))) {
        // Pages count from 0, and place is still the number of lines before this one: the seventh
        // account has 6 / 6 = page 1. The loop goes on after the wanted page to find the last page
        // and the player's own line.
        answer.maxPage = place / c_linesAPage;
        const auto line = MakePtr<RankUserData>(
            RankUserData{++place, account->user->nickName, best.score, best.difficulty, best.mode});
        if (answer.maxPage == page) answer.rank.push_back(line);
        // Compares addresses, so player must be the object in the store and not a copy.
        if (&*account == &player) answer.self = line;
    }
    answer.rewardDatas = GetRewards(type, answer.self->rank);
    return answer;
}
