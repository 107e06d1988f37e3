#pragma once

#include "localserver/World.h"

// Hands out an account's tasks: a few daily ones that each new day replaces, and chains of growth tasks that
// stay until they are claimed. A player who is connected hears of every change.
class DailyTasks {
public:
    // Renews the tasks and the other daily limits, unless that has happened today.
    static void StartDay(World& world, Account& account);
    // The first task of each chain, for a new account.
    static void StartGrowth(const GameTables& tables, Account& account);

    // Gives the player what a finished task is worth.
    static void Pay(const GameTables& tables, Account& account, const DailyTaskDataGenerate& task);
    static void Add(Account& account, const std::string& key);
    static void Remove(Account& account, const std::string& key);
};
