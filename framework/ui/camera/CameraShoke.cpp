/*
 * Moves a camera to a new random point around its parent on each update until the shake runs out,
 * then puts it back at the local origin. Init must set the camera before the first update.
 */
#include "framework/ui/camera/CameraShoke.h"

#include "base/GameTime.h"
#include "framework/util/random/EffectRandom.h"

void CameraShoke::Shoke(float shake, float shakeAmount, float decreaseFactor, const Vector3& randomOffest,
                        const Vector3& weight) {
    n_shake = shake;
    n_shakeAmount = shakeAmount;
    n_decreaseFactor = decreaseFactor;
    m_v3_randomOffest = randomOffest;
    m_v3_weight = weight;
}

void CameraShoke::UpdateShoke() {
    if (n_shake <= 0) {
        camTransform->SetLocalPosition({0, 0, 0});
        n_shake = 0;
        return;
    }
    const float sum = m_v3_weight.x + m_v3_weight.y + m_v3_weight.z;
    if (sum == 0) return;
    const Vector3 point = EffectRandom::InsideUnitSphere() * n_shakeAmount + m_v3_randomOffest;
    // Each axis gets its share of the weights: with 1, 1, 1 a third of the way.
    camTransform->SetLocalPosition(point * m_v3_weight / sum);
    // A factor of 2 uses up a shake of 1 in half a second.
    n_shake -= GameTime::GetDeltaTime() * n_decreaseFactor;
}
