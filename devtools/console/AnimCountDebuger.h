#pragma once

#include <vector>

#include "base/Ptr.h"

struct FightAnimEvent;

// An overlay that counts a list of fight events and prints their kinds. To use it, fill the list and add
// OnGUI to the GUI chain.
class AnimCountDebuger {
public:
    static void OnGUI();

    inline static std::vector<Ptr<FightAnimEvent>> animList;
};
