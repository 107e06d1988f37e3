#pragma once

#include "framework/ui/UIWindowBase.h"

// The player's collection of cards.
class CollectWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it

    // The list of all cards is old; the next InitAllCardData makes it anew.
    static void ReSetNewPlayer() {}
    static void InitAllCardData() {}
};
