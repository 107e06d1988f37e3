/*
 * Makes the component classes of the fight stage known to Types, with one Register call for each:
 * first the views of the characters, then the selection marker and the scenery, then the effects.
 * The function keeps no state of its own. CharacterViewBase is registered ahead of RoleViewBase
 * and PetViewBase, which derive from it.
 */
#include "engine/anim/ParticleSystem.h"
#include "game/RegisterGameTypes.h"
#include "game/fight/stage/EffectComponents.h"
#include "game/fight/stage/EffectFlight.h"
#include "game/fight/stage/EffectTint.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/fight/stage/RoleViewBase.h"
#include "game/fight/stage/SceneRandom.h"
#include "game/fight/stage/SelectAnim.h"

void RegisterStageScreens() {
    Types::Register<CharacterViewBase>();
    Types::Register<RoleViewBase>();
    Types::Register<MonsterViewBase>();
    Types::Register<AncientPuppetView>();
    Types::Register<PetViewBase>();
    Types::Register<SelectAnim>();
    Types::Register<SceneRandom>();
    Types::Register<SceneActive>();
    Types::Register<EffectDelay>();
    Types::Register<EffectFlight>();
    Types::Register<EffectTint>();
    Types::Register<EffectLife>();
    Types::Register<EffectRotate>();
    Types::Register<EffectScaleChange>();
    Types::Register<EffectTool_Stop>();
    Types::Register<ReParticleSystem>();
    Types::Register<GameEffect>();
}
