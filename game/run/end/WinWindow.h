#pragma once

#include "framework/ui/UIWindowBase.h"

// Tells the player that the escape from a fight has succeeded, and goes on with the run.
class WinWindow : public UIWindowBase {};
BOOST_DESCRIBE_STRUCT(WinWindow, (UIWindowBase), ())
