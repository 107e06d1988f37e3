#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"

// A chest with relics to choose from.
class TreasureChestWindow : public FadingWindow {
public:
    Vector3 GetRelicPos(const std::string& /*icon*/) { return {}; }
};
BOOST_DESCRIBE_STRUCT(TreasureChestWindow, (FadingWindow), ())
