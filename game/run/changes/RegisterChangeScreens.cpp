/*
 * Registers the window and the item of the change pop-ups.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/changes/ShowEffectWindow.h"

void RegisterChangeScreens() {
    Types::Register<ShowEffectWindow>();
    Types::Register<ShowEffectItem>();
}
