/*
 * Registers the fight's status, show manager and talk window with the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"

void RegisterShowScreens() {
    Types::Register<FightStatus>();
    Types::Register<ShowManager>();
    Types::Register<TalkWindow>();
}
