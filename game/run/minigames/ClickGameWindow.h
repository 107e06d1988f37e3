#pragma once

#include <string>
#include <vector>

#include "framework/ui/FadingWindow.h"

// The tap race.
class ClickGameWindow : public FadingWindow {};
BOOST_DESCRIBE_STRUCT(ClickGameWindow, (FadingWindow), ())
