#pragma once

#include <string>
#include <vector>

#include "framework/ui/UIWindowBase.h"

// The rewards of a won fight.
class RewardItemWindow : public UIWindowBase {};
BOOST_DESCRIBE_STRUCT(RewardItemWindow, (UIWindowBase), ())
