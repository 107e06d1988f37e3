/*
 * Moves its object from a start point to the parent's origin by elapsed time; Launch begins the
 * flight and EachFrame ends it.
 */
#include "game/fight/stage/EffectFlight.h"

#include <algorithm>
#include <cmath>

#include "base/GameTime.h"
#include "engine/anim/ParticleSystem.h"

void EffectFlight::Launch(const Vector3& worldStart) {
    start = GetGameObject()->GetParent()->WorldToLocal(worldStart);
    elapsed = 0;
    isFlying = true;
    head->SetActive(true);
    Place();
    // The trail has already begun at the place of the last arrival.
    for (const auto& trail : GetGameObject()->GetComponentsBelow<ParticleSystem>()) {
        trail->Stop(false, true);
        trail->Play(false);
    }
}

void EffectFlight::EachFrame() {
    if (!isFlying) return;
    elapsed = std::min(elapsed + GameTime::GetDeltaTime(), time);
    Place();
    if (elapsed < time) return;
    isFlying = false;
    head->SetActive(false);
    for (const auto& trail : GetGameObject()->GetComponentsBelow<ParticleSystem>())
        trail->Stop(false);
}

void EffectFlight::Place() {
    const float t = time > 0 ? elapsed / time : 1;
    // The parabola is 0 at both ends and arc at the middle: with arc 1, t 0.5 gives 4 * 0.5 * 0.5
    // = 1.
    GetGameObject()->SetLocalPosition(start * (1 - t) + Vector3(0, 4 * arc * t * (1 - t), 0));
    // Direction of travel, from the path's derivative: start (-4, 0) and arc 1 give 45 degrees at
    // t 0 and 0 at the middle.
    const float heading = glm::degrees(std::atan2(4 * arc * (1 - 2 * t) - start.y, -start.x));
    head->SetLocalEulerAngles({0, 0, spin != 0 ? spin * elapsed : heading});
}
