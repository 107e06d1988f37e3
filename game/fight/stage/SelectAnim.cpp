#include "game/fight/stage/SelectAnim.h"

#include "framework/ui/tween/AnimSystem.h"

namespace {

constexpr float c_slideTime = 0.3f;
constexpr float c_swayTime = 1;

// Towards the middle, from the upper left, lower left, lower right and upper right.
Vector3 Inwards(size_t arrow) {
    const Vector3 step = arrow % 2 == 0 ? SelectAnim::movePos2 : SelectAnim::movePos1;
    return arrow < 2 ? step : -step;
}

}  // namespace

void SelectAnim::WhenCreated() {
    for (GameObject* arrow : GetGameObject()->GetChildren()) {
        arrows.push_back(arrow);
        statPos.push_back(arrow->GetLocalPosition());
    }
}

void SelectAnim::WhenEnabled() {
    for (size_t i = 0; i < arrows.size(); ++i) {
        AnimSystem::AlphaTo(arrows[i], 0, 1, {.time = c_slideTime});
        AnimOptions slide{.time = c_slideTime, .interp = InterpType::OutCubic};
        // The last slide ends after all the other tweens have taken their final step.
        if (i + 1 == arrows.size()) slide.callBack = [this] { Sway(); };
        AnimSystem::Move(arrows[i], statPos[i] - c_startAnimMoveSize * Inwards(i), statPos[i], slide);
    }
}

void SelectAnim::Sway() {
    for (size_t i = 0; i < arrows.size(); ++i)
        AnimSystem::Move(arrows[i], statPos[i], statPos[i] + Inwards(i),
                         {.time = c_swayTime, .repeatType = RepeatType::PingPang});
}

void SelectAnim::WhenDisabled() {
    for (const Ref<GameObject>& arrow : arrows)
        AnimSystem::StopAnim(arrow);
}
