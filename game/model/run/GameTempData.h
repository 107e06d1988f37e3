#pragma once

#include "game/model/records/RunRecords.h"

// Flags that outlive a run: what one screen leaves for the next.
struct GameTempData {
    static GameTempData& GetInstance();

    Ptr<GameSelectDefficultyEffect2Client> gameSelectDefficultyData;
    GamePlayModeType playModeType = GamePlayModeType::Normal;
    bool isNewLogin = false;                               // the main menu has not been shown since the login
    bool isNewPlayer = false;                              // the account is new
    bool isNewNextLevel = false;                           // a level after the first has begun
    bool passAllLevel = false;                             // the run that ended was won
    std::vector<Ptr<DailyTaskInfo>> newDailyTaskInfoList;  // tasks to highlight
    Ptr<NewGameStart2Server> newGameStart2ServerMsg;       // starts a run like the last one
};
