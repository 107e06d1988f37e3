#pragma once

#include "framework/ui/UIWindowBase.h"

// The tasks of the day.
class DailyTaskWindow : public UIWindowBase {
public:
    inline static Vector3 c_animFromPos;  // it grows out of this place
};
