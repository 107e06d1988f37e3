#include "game/RegisterGameTypes.h"

void RegisterSetupScreens() {}
