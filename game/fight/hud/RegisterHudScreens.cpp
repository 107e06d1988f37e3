/*
 * Registers the fight HUD's windows and components with the type registry, among them the relic
 * list and the pet window together with the items they are filled with.
 */
#include "game/RegisterGameTypes.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/hud/PetItem.h"
#include "game/fight/hud/PetUse.h"
#include "game/fight/hud/PetUseWindow.h"
#include "game/fight/hud/RelicItem.h"
#include "game/fight/hud/RelicsInfoWindow.h"

void RegisterHudScreens() {
    Types::Register<FightWindow>();
    Types::Register<RelicsInfoWindow>();
    Types::Register<RelicItem>();
    Types::Register<RelicClickTool>();
    Types::Register<PetUseWindow>();
    Types::Register<PetItem>();
    Types::Register<PetUse>();
}
