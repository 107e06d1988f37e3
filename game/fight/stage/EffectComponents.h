#pragma once

#include <vector>

#include "engine/scene/GameObject.h"

class Animator;
class ParticleSystem;

// Small components for the templates of effects. Effects are pooled, so "when enabled" means on every use.

// Hides everything below its object for a while.
class EffectDelay : public Component {
public:
    float delayTime = 1;
    bool animEnd = true;

    void DelayFunc();

private:
    void WhenStarted() override;
    void WhenEnabled() override;
    void Hide();
    void SetShown(bool isShown);

    std::vector<Ref<GameObject>> children;  // its own object first
    std::vector<Ref<Animator>> animators;
};
BOOST_DESCRIBE_STRUCT(EffectDelay, (Component), (delayTime, animEnd))

// Marks an effect that the show doesn't time out: it stays until its buff or its character goes.
class EffectLife : public Component {
public:
    float lifeTime = 0;

private:
    void WhenDisabled() override;
};
BOOST_DESCRIBE_STRUCT(EffectLife, (Component), (lifeTime))

// Turns its object at random when enabled.
class EffectRotate : public Component {
public:
    Vector3 MinEugle{0, 0, 0};
    Vector3 MaxEugle{0, 0, 0};

private:
    void WhenEnabled() override;
};
BOOST_DESCRIBE_STRUCT(EffectRotate, (Component), (MinEugle, MaxEugle))

// Scales some objects along with another one.
class EffectScaleChange : public Component {
public:
    Ref<GameObject> follow;
    std::vector<Ref<GameObject>> child;
    std::vector<Vector3> baseScale;  // one for each child

private:
    void EachFrame() override;
};
BOOST_DESCRIBE_STRUCT(EffectScaleChange, (Component), (follow, child, baseScale))

// Plays a particle system while it is enabled.
class EffectTool_Stop : public Component {
public:
    Ref<ParticleSystem> particle;  // the first one below, when not set

private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
};
BOOST_DESCRIBE_STRUCT(EffectTool_Stop, (Component), (particle))

// Plays the particle systems below it backwards, from startTime to 0: a burst becomes a gathering.
class ReParticleSystem : public Component {
public:
    float startTime = 2;
    float simulationSpeedScale = 1;

private:
    void WhenEnabled() override;
    void EachFrame() override;

    std::vector<Ref<ParticleSystem>> particleSystems;
    std::vector<float> simulationTimes;
};
BOOST_DESCRIBE_STRUCT(ReParticleSystem, (Component), (startTime, simulationSpeedScale))

// Has no behaviour; templates may carry it.
class GameEffect : public Component {};
BOOST_DESCRIBE_STRUCT(GameEffect, (Component), ())
