#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"

// The shell game with cards.
class LuckyChooseCardWindow : public FadingWindow {
public:
    Vector3 GetCardPackagePos(const std::string& /*key*/) { return {}; }
};
BOOST_DESCRIBE_STRUCT(LuckyChooseCardWindow, (FadingWindow), ())
