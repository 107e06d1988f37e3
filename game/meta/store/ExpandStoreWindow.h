#pragma once

#include "framework/ui/UIWindowBase.h"

// The mystery shop: chapters and professions to unlock.
class ExpandStoreWindow : public UIWindowBase {
public:
    inline static bool isOpened = false;  // it sets this itself
};
