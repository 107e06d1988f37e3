/*
 * Adds up all running shakes each frame and gives the camera one offset and one set of angles.
 * ShakeOnce only queues a shake; LateFrame advances its time and its place in the noise, scales
 * the noise by a strength that rises and falls, and drops the shake when its time is over. The
 * shaker enters itself under its tag when created, so screens can reach it through the manager.
 */
#include "framework/ui/camera/CameraShaker.h"

#include <cmath>

#include "base/GameTime.h"
#include "engine/render/Camera.h"
#include "framework/ui/camera/CameraShakerManager.h"
#include "framework/util/random/EffectRandom.h"

void CameraShaker::WhenCreated() {
    CameraShakerManager::AddCameraShaker(tag, this);
}

void CameraShaker::WhenDestroyed() {
    CameraShakerManager::RemoveIfDestroyed(tag);
}

void CameraShaker::WhenDisabled() {
    // LateFrame may not run again after this, so the camera is put back here.
    shakes.clear();
    if (const Ref<Camera> camera = GetGameObject()->GetComponent<Camera>())
        camera->SetShake({0, 0, 0}, {0, 0, 0});
}

void CameraShaker::ShakeOnce(const CameraShake& shake) {
    // A random start in the noise keeps shakes that begin together from moving alike.
    shakes.push_back({shake, 0, EffectRandom::Range(0.f, 100.f)});
}

void CameraShaker::ShakeOnce(float magnitude, float roughness, float fadeInTime, float fadeOutTime) {
    ShakeOnce({magnitude, roughness, fadeInTime, fadeOutTime});
}

void CameraShaker::ShakeOnce(float magnitude, float roughness, float fadeInTime, float fadeOutTime,
                             const Vector3& posInfluence, const Vector3& rotInfluence) {
    ShakeOnce({magnitude, roughness, fadeInTime, fadeOutTime, posInfluence, rotInfluence});
}

// A smooth wandering between -1 and 1 in three directions.
static Vector3 Wander(float phase) {
    const auto one = [phase](float offset) {
        // The weights 0.6 and 0.4 add up to 1, which keeps the sum within -1 and 1.
        return 0.6f * std::sin(phase + offset) + 0.4f * std::sin(2.3f * phase + 3 * offset);
    };
    return {one(0), one(7), one(19)};
}

static float GetStrength(const CameraShake& shake, float time) {
    // With 0.1 in and 1 out, the strength is 0.5 at 0.05 seconds, 1 at 0.1 and 0.5 again at 0.6.
    // Neither time can divide by zero: a fade-in of 0 skips this line, and LateFrame passes no
    // shake that is over.
    if (time < shake.fadeInTime) return time / shake.fadeInTime;
    return 1 - (time - shake.fadeInTime) / shake.fadeOutTime;
}

void CameraShaker::LateFrame() {
    if (shakes.empty()) return;
    const float passed = GameTime::GetDeltaTime();
    Vector3 offset{0, 0, 0};
    Vector3 angles{0, 0, 0};
    for (Running& running : shakes) {
        running.time += passed;
        running.phase += passed * running.shake.roughness;
        const CameraShake& shake = running.shake;
        if (running.time >= shake.fadeInTime + shake.fadeOutTime) continue;
        const float strength = shake.magnitude * GetStrength(shake, running.time);
        offset += strength * Wander(running.phase) * shake.positionInfluence;
        // Shifted by 50, so that the turning does not follow the offset.
        angles += strength * Wander(running.phase + 50) * shake.rotationInfluence;
    }
    std::erase_if(shakes, [](const Running& running) {
        return running.time >= running.shake.fadeInTime + running.shake.fadeOutTime;
    });
    const Ref<Camera> camera = GetGameObject()->GetComponent<Camera>();
    // Also reached in the frame in which the last shake ends: the sums are then zero and the
    // camera comes to rest.
    camera->SetShake(isInterface ? offset * camera->GetUnitLength() : offset, angles);
}
