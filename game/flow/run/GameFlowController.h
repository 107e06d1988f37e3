#pragma once

#include "base/Types.h"

enum class GameFlowTargetType {
    None,
    Map,
    Fight,
    Reward,
    TreasureChest,
    Event,
    MiniGame,
    Bonfire,
    Shop,
    AskResurgence,
    GameOver,
    PlayerEscape
};
BOOST_DESCRIBE_ENUM(GameFlowTargetType, None, Map, Fight, Reward, TreasureChest, Event, MiniGame, Bonfire,
                    Shop, AskResurgence, GameOver, PlayerEscape)

// Where a run goes next. The server's records set the target, and whoever is ready for it goes there: at once
// on the map, at the end of the show in a fight.
class GameFlowController {
public:
    // Replaces the pending target.
    static void SetTaget(GameFlowTargetType newTarget);
    // Goes to the pending target and clears it. With `isForced`, a status that is already the current one is
    // left and entered again, so that it rebuilds its windows from the run.
    static void GoToTaget(bool isForced = false);

    static GameFlowTargetType GetCurrentTarget() { return target; }
    static GameFlowTargetType GetCurrentStateTarget() { return stateInTarget; }
    static bool IsHaveTarget() { return target != GameFlowTargetType::None; }

    static void OpenAskResurgenceWindow();

private:
    inline static GameFlowTargetType target = GameFlowTargetType::None;
    inline static GameFlowTargetType stateInTarget = GameFlowTargetType::None;  // the last one gone to
};
