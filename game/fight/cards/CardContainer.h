#pragma once

// The table of 3D cards that all screens share: the hand of a fight, and cards to look at or to choose from.
class CardContainer {
public:
    // Without input no card can be picked up.
    static void StopDrawCard(bool /*isStopped*/) {}
    static void ReSetDrawCard() {}
};
