#include "game/RegisterGameTypes.h"

void RegisterProgressScreens() {}
