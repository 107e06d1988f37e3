#include "game/RegisterGameTypes.h"

void RegisterPickerScreens() {}
