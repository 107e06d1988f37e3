#pragma once

#include "base/Vectors.h"

// Random numbers for what is only seen or heard: shakes, curved paths, the choice of the next track. They are
// no part of a recording; everything that decides something in the game asks RandomService.
class EffectRandom {
public:
    // The upper end counts for real numbers and does not for whole ones.
    static float Range(float min, float max);
    static int Range(int min, int max);
    // Evenly inside a ball of radius 1.
    static Vector3 InsideUnitSphere();
};
