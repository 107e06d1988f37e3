#pragma once

#include "framework/ui/UIWindowBase.h"

// Where coins, fragments and card packs are sold.
class StoreWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it
};
