#include "game/RegisterGameTypes.h"

void RegisterHudScreens() {}
