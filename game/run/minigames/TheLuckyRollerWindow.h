#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"

// The prize wheel.
class TheLuckyRollerWindow : public FadingWindow {};
BOOST_DESCRIBE_STRUCT(TheLuckyRollerWindow, (FadingWindow), ())
