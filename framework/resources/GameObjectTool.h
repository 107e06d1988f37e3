#pragma once

#include "engine/scene/GameObject.h"

// Puts objects into a plain place. Nothing in the game calls it.
class GameObjectTool {
public:
    // Position and rotation 0, in its parent or in the world; local scale 1.
    static void ResetTransform(const Ref<GameObject>& go, bool isLocal);
    static void SetParentAndReset(const Ref<GameObject>& go_child, const Ref<GameObject>& go_parent);
};
