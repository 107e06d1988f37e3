/*
 * Registers the bonfire's window and its item as types.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"

void RegisterBonfireScreens() {
    Types::Register<BonfireItem>();
    Types::Register<BonfireWindow>();
}
