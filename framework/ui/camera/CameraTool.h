#pragma once

#include "base/Vectors.h"
#include "engine/scene/GameObject.h"

// A simple shake of any object, one at a time: it jumps around its place, less and less. Nothing in the game
// calls it.
class CameraTool {
public:
    static void shake(const Ref<GameObject>& ts, float intensity = 0.2f, float time = 1);
    static void doUpdate();
};
