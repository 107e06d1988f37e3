#pragma once

#include "framework/ui/UIWindowBase.h"

// Where a new run is set up: chapter, difficulty, profession and mode.
class SelectDifficultyWindow : public UIWindowBase {
public:
    void BtnReturn() {}
};
BOOST_DESCRIBE_STRUCT(SelectDifficultyWindow, (UIWindowBase), ())
