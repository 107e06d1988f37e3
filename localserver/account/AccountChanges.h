#pragma once

#include <string>

#include "game/model/Enumerations.h"
#include "localserver/account/Account.h"
#include "localserver/account/Deed.h"
#include "localserver/rules/GameTables.h"

// Changes what an account keeps between runs and tells the player, each change by its record.
class AccountChanges {
public:
    AccountChanges(const GameTables& tables, Account& account) : tables(tables), account(account) {}

    void ChangeCoin(int change, UserCauseChangeType cause);
    void ChangeDebris(int change, UserCauseChangeType cause);
    void ChangePackages(const std::string& id, int change, UserCauseChangeType cause);
    // Unlocks the card, or adds copies of it.
    void AddCard(const std::string& key, int copies, UserCauseChangeType cause);
    void Reward(UserRewardType type, const std::string& key, int number, UserCauseChangeType cause);

    // Goes on in the tasks and achievements that count it.
    void Count(Deed deed, int times = 1);
    // The deed's name in the key of a task or achievement.
    static std::string CountedBy(const std::string& key) { return key.substr(0, key.find('_')); }
    // A chapter, difficulty or mode that can be played from now on; nothing when it could before.
    // Those that are new go out in one record: the client keeps only the last one for its notices.
    void Unlock(const std::vector<GameUnlockData>& entries);

    int GetPackages(const std::string& id) const;

private:
    void CountTasks(Deed deed, int times);
    void CountAchievements(Deed deed, int times);

    const GameTables& tables;
    Account& account;
};
