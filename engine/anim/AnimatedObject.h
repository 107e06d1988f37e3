#pragma once

#include "base/Vectors.h"
#include "engine/assets/AnimationClip.h"
#include "engine/scene/GameObject.h"

// One object that clips move, with its numbers within their reach. Angles are remembered as they were
// written, because a turn reads back in another way than it was put together.
class AnimatedObject {
public:
    explicit AnimatedObject(const Ref<GameObject>& object) : object(object) {}

    GameObject* Get() const { return object.Get(); }
    float Read(AnimatedValue value);
    void Write(AnimatedValue value, float number);
    // Reads the angles anew: somebody else may have turned it.
    void ReadAngles();

private:
    Ref<GameObject> object;
    Vector3 angles{0, 0, 0};
};
