#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

// Tells the player what has been unlocked.
class UnlockHintWindowWindow : public UIWindowBase {
public:
    void SetData(const std::string& /*title*/, const std::string& /*content*/) {}
};
BOOST_DESCRIBE_STRUCT(UnlockHintWindowWindow, (UIWindowBase), ())
