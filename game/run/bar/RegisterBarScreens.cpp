/*
 * Registers the bar and its attribute item without passing text names.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/bar/PlayerStateItem.h"

void RegisterBarScreens() {
    Types::Register<GamePlayerStateWindow>();
    Types::Register<PlayerStateItem>();
}
