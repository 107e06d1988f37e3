/*
 * Enters the card picker's window class in the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/picker/SelectCardWindow.h"

void RegisterPickerScreens() {
    Types::Register<SelectCardWindow>();
}
