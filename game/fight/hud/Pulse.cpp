/*
 * Plays a two-step scale tween in which the end of the growth starts the shrinking.
 */
#include "game/fight/hud/Pulse.h"

#include "engine/scene/GameObject.h"
#include "framework/ui/tween/AnimSystem.h"

void Pulse(const Ref<GameObject>& object, float scale, float growTime, float shrinkTime) {
    // Captures by value because it runs after Pulse has returned.
    const auto shrink = [=] { AnimSystem::Scale(object, std::nullopt, Vector3(1), {.time = shrinkTime}); };
    AnimSystem::StopAnim(object);
    AnimSystem::Scale(object, std::nullopt, Vector3(scale), {.time = growTime, .callBack = shrink});
}
