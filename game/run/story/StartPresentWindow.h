#pragma once

#include "framework/ui/FadingWindow.h"

// Offers the presents with which a run can start.
class StartPresentWindow : public FadingWindow {};
BOOST_DESCRIBE_STRUCT(StartPresentWindow, (FadingWindow), ())
