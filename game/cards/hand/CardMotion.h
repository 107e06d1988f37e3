#pragma once

#include <algorithm>

#include "base/GameTime.h"

// The share of the remaining way that something covers in this frame when it eases towards its aim.
inline float EaseStep(float speed) {
    return std::min(GameTime::GetDeltaTime() * speed, 1.0f);
}

// Counts a timer down by this frame's time. True once it has run out.
inline bool HasRunOut(float& timer) {
    if (timer <= 0) return true;
    timer -= GameTime::GetDeltaTime();
    return false;
}
