/*
 * Shakes one object at a time from a repeating timer, with its state in one static record. Each
 * tick puts the object at a random point around its saved place, and EndShake returns it there and
 * stops the timer.
 */
#include "framework/ui/camera/CameraTool.h"

#include "framework/util/random/EffectRandom.h"
#include "framework/util/time/Timer.h"

static constexpr float c_decay = 0.01f;  // seconds between two jumps

// The one shake that is running.
static struct {
    Ref<GameObject> target;
    Vector3 place{0, 0, 0};
    float duration = 0;
    float passed = 0;
    float radius = 0;
    float radiusLoss = 0;  // each jump
    Ptr<TimerEvent> timer;
} s_shake;

static void EndShake() {
    if (s_shake.target) s_shake.target->SetPosition(s_shake.place);
    if (s_shake.timer) Timer::DestroyTimer(std::exchange(s_shake.timer, nullptr));
}

void CameraTool::shake(const Ref<GameObject>& ts, float intensity, float time) {
    // Must come before the place is read: if the same object is still shaking, its shifted
    // position would be saved as its place.
    EndShake();
    s_shake.target = ts;
    s_shake.place = ts->GetPosition();
    // With the defaults this is 0.2 seconds, about 20 jumps, each taking 0.01 off a radius of 0.2.
    s_shake.duration = intensity * time;
    s_shake.passed = 0;
    s_shake.radius = intensity;
    s_shake.radiusLoss = c_decay / intensity / time * 0.2f;
    s_shake.timer = Timer::CallBackOfIntervalTimer(c_decay, &CameraTool::doUpdate);
}

void CameraTool::doUpdate() {
    if (s_shake.passed > s_shake.duration || !s_shake.target) {
        EndShake();
        return;
    }
    s_shake.target->SetPosition(s_shake.place + EffectRandom::InsideUnitSphere() * s_shake.radius);
    s_shake.radius -= s_shake.radiusLoss;
    s_shake.passed += c_decay;
}
