/*
 * Helpers for scene objects: scaling a tree, cross-fading an animator, and playing, stopping or
 * pausing the particle effects of a tree.
 */
#include "framework/core/GameObjectExpandMethod.h"

#include <cmath>

#include "base/Logger.h"
#include "base/Value.h"
#include "engine/anim/ParticleSystem.h"

void GameObjectExpandMethod::SetScale(const Ref<GameObject>& node, const Vector3& scale, bool recursion) {
    node->SetLocalScale(scale);
    if (!recursion) return;
    // Local scales multiply down the tree: with a scale of 2, a child of the node ends up 4 times
    // as large relative to the node's parent.
    for (GameObject* child : node->GetChildren())
        SetScale(child, scale, true);
}

void GameObjectExpandMethod::CustomCrossFade(const Ref<Animator>& animator, const std::string& animName,
                                             int layer, float time) {
    // Checking both the current and the next state lets a caller ask again every frame without
    // restarting the fade.
    if (layer != 0)
        Logger::Error(Concat("An animator has no layer ", layer));
    else if (animator->GetStateName() != animName && animator->GetNextStateName() != animName)
        animator->CrossFade(animName, time);
}

float GameObjectExpandMethod::GetCrossFadeProgress(const Ref<Animator>& animator, int layer) {
    // Only the fraction of the progress counts, so 2.25 gives 0.25.
    return layer != 0 || animator->GetNextStateName().empty() ? 1 : std::fmod(animator->GetProgress(), 1.0f);
}

void GameObjectExpandMethod::RecursionPlay(const Ref<GameObject>& go) {
    for (const Ref<ParticleSystem>& effect : go->GetComponentsBelow<ParticleSystem>(true))
        effect->Play(false);
}

void GameObjectExpandMethod::RecursionStop(const Ref<GameObject>& go) {
    for (const Ref<ParticleSystem>& effect : go->GetComponentsBelow<ParticleSystem>(true))
        effect->Stop(false);
}

void GameObjectExpandMethod::RecursionPause(const Ref<GameObject>& go) {
    for (const Ref<ParticleSystem>& effect : go->GetComponentsBelow<ParticleSystem>(true))
        effect->Pause(false);
}
