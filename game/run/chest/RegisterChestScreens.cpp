#include "game/RegisterGameTypes.h"

void RegisterChestScreens() {}
