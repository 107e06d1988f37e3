/*
 * Components that time, turn, scale or play parts of an effect template, each independent of the
 * others. Several do their work when enabled, so a pooled effect starts afresh on each use.
 * EffectDelay is also driven by a timer, while EffectScaleChange and ReParticleSystem work in
 * every frame.
 */
#include "game/fight/stage/EffectComponents.h"

#include "base/GameTime.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "framework/util/random/EffectRandom.h"
#include "framework/util/time/Timer.h"

namespace {

void CollectTree(GameObject* object, std::vector<Ref<GameObject>>& tree) {
    tree.push_back(object);
    for (GameObject* child : object->GetChildren())
        CollectTree(child, tree);
}

}  // namespace

void EffectDelay::WhenStarted() {
    CollectTree(GetGameObject(), children);
    animators = GetGameObject()->GetComponentsBelow<Animator>();
    // False until the first wait ends, so that WhenEnabled doesn't start a second timer meanwhile.
    animEnd = false;
    Hide();
}

void EffectDelay::WhenEnabled() {
    // The tree is still empty before WhenStarted has run, which does the first hiding itself.
    if (!children.empty() && animEnd) Hide();
}

void EffectDelay::Hide() {
    SetShown(false);
    // The timer has no owner, or a reuse during the first wait would cancel it and leave the children hidden.
    Timer::DelayCallBack(delayTime, [self = Ref<EffectDelay>(this)] {
        if (self) self->DelayFunc();
    });
}

void EffectDelay::DelayFunc() {
    SetShown(true);
    animEnd = true;
}

void EffectDelay::SetShown(bool isShown) {
    for (const Ref<Animator>& animator : animators)
        animator->SetEnabled(isShown);
    // Index 0 is the object itself; it stays active, or this component would go off with it.
    for (size_t i = 1; i < children.size(); ++i)
        children[i]->SetActive(isShown);
}

void EffectLife::WhenDisabled() {
    GetGameObject()->SetActive(false);
}

void EffectRotate::WhenEnabled() {
    GetGameObject()->SetLocalEulerAngles({EffectRandom::Range(MinEugle.x, MaxEugle.x),
                                          EffectRandom::Range(MinEugle.y, MaxEugle.y),
                                          EffectRandom::Range(MinEugle.z, MaxEugle.z)});
}

void EffectScaleChange::EachFrame() {
    for (size_t i = 0; i < child.size(); ++i)
        child[i]->SetLocalScale(follow->GetLocalScale() * baseScale.at(i));
}

void EffectTool_Stop::WhenCreated() {
    if (!particle) particle = GetGameObject()->GetComponentBelow<ParticleSystem>();
}

void EffectTool_Stop::WhenEnabled() {
    if (particle) particle->Play();
}

void EffectTool_Stop::WhenDisabled() {
    if (particle) particle->Stop();
}

void ReParticleSystem::WhenEnabled() {
    if (particleSystems.empty()) particleSystems = GetGameObject()->GetComponentsBelow<ParticleSystem>();
    simulationTimes.assign(particleSystems.size(), 0);
    for (const Ref<ParticleSystem>& system : particleSystems) {
        system->SetAutomaticSeed(false);  // every frame must show the same particles
        system->Simulate(startTime, false);
    }
}

void ReParticleSystem::EachFrame() {
    for (size_t i = 0; i < particleSystems.size(); ++i) {
        ParticleSystem& system = *particleSystems[i];
        const float delta =
            system.GetUnscaledTime() ? GameTime::GetUnscaledDeltaTime() : GameTime::GetDeltaTime();
        // Counts down on the system's own clock and speed: from startTime 2, half a second at
        // speed 1 and scale 1 leaves time 1.5. Below 0 the system is stopped.
        simulationTimes[i] -= delta * system.GetSimulationSpeed() * simulationSpeedScale;
        const float time = startTime + simulationTimes[i];
        if (time >= 0)
            system.Simulate(time, false);
        else
            system.Stop(false, true);
    }
}
