#pragma once

#include <string>
#include <vector>

#include "game/model/player/UserData.h"
#include "game/model/run/GameData.h"
#include "localserver/Outbox.h"

class Run;

// A way to sign in to an account.
struct AccountLogin {
    LoginPlatform platform = LoginPlatform::AccountLogin;
    std::string name;      // on that platform
    std::string password;  // sealed
};
BOOST_DESCRIBE_STRUCT(AccountLogin, (), (platform, name, password))

// A player's entry in one of the rankings.
struct BestRun {
    RankType type = RankType::Total;
    std::string period;  // the week that it counts for; empty in the total ranking
    int score = 0;
    GameDifficulty difficulty = GameDifficulty::Normal;
    GamePlayModeType mode = GamePlayModeType::Normal;
};
BOOST_DESCRIBE_STRUCT(BestRun, (), (type, period, score, difficulty, mode))

// A place in the ranking of a past week. Its reward is paid when the player has seen it.
struct RankPrize {
    RankType type = RankType::Weekly;
    std::string period;
    int place = 0;
};
BOOST_DESCRIBE_STRUCT(RankPrize, (), (type, period, place))

// A player's account: who may sign in, the progress between runs, and the run that is open. It outlives its
// connections; `outbox` leads to the latest one, or nowhere.
struct Account {
    std::vector<AccountLogin> logins;
    std::string token;    // sealed; what the client comes back with after a broken connection
    std::string lastDay;  // of play, for daily things
    int coinsToday = 0;   // earned in runs
    std::vector<std::string> usedCodes;
    bool isWelcomed = false;                // has confirmed the welcome announcement
    std::vector<std::string> mysteryGoods;  // bought
    std::vector<std::string> limitedGoods;  // one entry for each purchase of goods with a limit
    std::vector<BestRun> bestRuns;
    std::vector<RankPrize> rankPrizes;
    Ptr<User> user;
    Ptr<UserData> data;
    Ptr<GameData> savedRun;  // open when the server stopped; `run` takes it up once the player is back
    std::vector<std::string> seenEvents;    // in the run: none comes twice while there are others
    std::vector<std::string> usedServices;  // in the run: an entry for each use at bonfires and in shops

    // Not saved
    Outbox outbox;
    int language = 0;         // an AppLanguage, of the latest login
    int connections = 0;      // so far; the latest owns the outbox
    Weak<Account> mergeWith;  // the account that the player has been asked about
    LoginPlatform mergePlatform = LoginPlatform::AccountLogin;
    Ptr<Run> run;

    const AccountLogin* FindLogin(LoginPlatform platform) const {
        for (const AccountLogin& login : logins)
            if (login.platform == platform) return &login;
        return nullptr;
    }
};
BOOST_DESCRIBE_STRUCT(Account, (),
                      (logins, token, lastDay, coinsToday, usedCodes, isWelcomed, mysteryGoods, limitedGoods,
                       bestRuns, rankPrizes, user, data, savedRun, seenEvents, usedServices))
