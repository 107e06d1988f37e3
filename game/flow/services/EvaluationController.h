#pragma once

// Asks the player now and then to rate the game.
class EvaluationController {
public:
    static void Init() {}
};
