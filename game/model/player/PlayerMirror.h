#pragma once

#include "base/Delegate.h"

// Keeps the signed-in player up to date from the server's records, whatever screen is open: balances, cards,
// pets, tasks, unlocks, the tutorial's progress. It only changes data. Who shows a change listens to the same
// record and subscribes after Init, so that the data is already new.
class PlayerMirror {
public:
    // Starts to listen; later calls do nothing.
    static void Init();

    // A card that the player did not own has joined the collection.
    static inline CallBack<> OnNewCard;
};
