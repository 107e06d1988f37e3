#pragma once

#include "framework/ui/tween/AnimTypes.h"

// The share of its way that a value has gone when this share of the time is over. Both run from 0 to 1; some
// curves overshoot on the way.
float Ease(InterpType type, float share);
