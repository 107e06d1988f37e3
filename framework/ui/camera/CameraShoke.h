#pragma once

#include "base/Vectors.h"
#include "engine/scene/GameObject.h"

// Shakes a camera around the place of its parent, for as long as its owner calls UpdateShoke each frame.
class CameraShoke : public Component {
public:
    void Init(const Ref<GameObject>& camera) { camTransform = camera; }
    void Shoke(float shake, float shakeAmount, float decreaseFactor, const Vector3& randomOffest,
               const Vector3& weight);
    void UpdateShoke();

private:
    Ref<GameObject> camTransform;
    float n_shake = 0;  // seconds left
    float n_shakeAmount = 0.15f;
    float n_decreaseFactor = 1;
    Vector3 m_v3_randomOffest{-0.1f, 0, 0.1f};
    Vector3 m_v3_weight{1, 1, 1};
};
BOOST_DESCRIBE_STRUCT(CameraShoke, (Component), ())
