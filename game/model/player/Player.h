#pragma once

#include "game/model/player/UserData.h"
#include "game/model/run/GameData.h"

struct ActivityDataGenerate;

// The signed-in player: the account, the progress between runs and the current run, as the server's records
// left them. Everything lives until the next login replaces it.
class Player {
public:
    static inline Ptr<User> user;
    static inline bool showProbability = false;  // the store tells the odds of card packages
    static inline Ptr<WeeklyChallengeEffectConfig> weeklyChallengeConfig;
    static inline std::vector<Ptr<ActivityDataGenerate>> activityDatas;  // the festivals of these days

    static const Ptr<UserData>& GetUserData() { return userData; }
    // Binds the cards first; when that fails, the old data stays.
    static void SetUserData(const Ptr<UserData>& data);

    // None between runs.
    static const Ptr<GameData>& GetGameData() { return gameData; }
    // Binds the deck and builds the map; when that fails, the old run stays. None ends the run.
    static void SetGameData(const Ptr<GameData>& data);

private:
    static inline Ptr<UserData> userData;
    static inline Ptr<GameData> gameData;
};
