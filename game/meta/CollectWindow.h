#pragma once

#include "framework/ui/UIWindowBase.h"

// The player's collection of cards.
class CollectWindow : public UIWindowBase {
public:
    // The list of all cards is old; the next InitAllCardData makes it anew.
    static void ReSetNewPlayer() {}
    static void InitAllCardData() {}
};
