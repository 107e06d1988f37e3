#pragma once

#include "framework/ui/UIWindowBase.h"

// Where coins, fragments and card packs are sold.
class StoreWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it

    // Rebuilds the row of the packs that the player owns.
    void InitUserData() {}
    // Where a gained pack flies to, in world units from the window's root.
    Vector3 GetCardPackagePos(const std::string& /*id*/) { return {}; }
};
