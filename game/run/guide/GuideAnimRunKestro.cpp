/*
 * Init arms a one-shot flag, and the next EachFrame takes the picture's anchored position as the
 * rest point and moves it up by 15 and back; Clear disarms the flag and stops the animation.
 */
#include "game/run/guide/GuideAnimRunKestro.h"

#include "framework/ui/Window.h"

static constexpr const char* AnimName0 = "UpDown";
static const Vector3 c_bob(0, 15, 0);
static constexpr float c_bobTime = 0.4f;

void GuideAnimRunKestro::Init(const std::string& name) {
    animName = name;
    runOnce = true;
}

void GuideAnimRunKestro::Clear() {
    runOnce = false;
    AnimSystem::StopAnim(GetGameObject());
}

void GuideAnimRunKestro::EachFrame() {
    if (!std::exchange(runOnce, false) || animName != AnimName0) return;
    const Vector3 rest = RectTransform::Of(*GetGameObject()).GetAnchoredPosition3D();
    AnimSystem::TguiMove(GetGameObject(), rest, rest + c_bob,
                         {.time = c_bobTime, .repeatType = RepeatType::PingPang});
}
