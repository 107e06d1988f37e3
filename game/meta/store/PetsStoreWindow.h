#pragma once

#include "framework/ui/UIWindowBase.h"

// Where companions are bought and trained.
class PetsStoreWindow : public UIWindowBase {
public:
    inline static bool isOpen = false;  // set by whoever opens it
};
