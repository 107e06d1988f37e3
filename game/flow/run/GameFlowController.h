#pragma once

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

// Where a run goes next: the server's records set the target, and the screen that is ready for it goes there.
class GameFlowController {
public:
    static void SetTaget(GameFlowTargetType /*target*/) {}
    static void GoToTaget() {}
};
