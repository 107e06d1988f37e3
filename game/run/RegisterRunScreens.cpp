/*
 * Registers two classes, each under a text name spelled exactly like the class.
 */
#include "game/run/RegisterRunScreens.h"

#include "game/run/GamePlayerStateWindow.h"
#include "game/run/PlayerStateItem.h"

void RegisterRunScreens() {
    Types::Register<GamePlayerStateWindow>("GamePlayerStateWindow");
    Types::Register<PlayerStateItem>("PlayerStateItem");
}
