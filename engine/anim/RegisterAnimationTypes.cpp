/*
 * Enters the three animation components in the Types registry, through which classes are found by
 * name.
 */
#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/anim/SkeletonPlayer.h"

void RegisterAnimationTypes() {
    Types::Register<Animator>();
    Types::Register<SkeletonPlayer>();
    Types::Register<ParticleSystem>();
}
