#include "game/RegisterGameTypes.h"

void RegisterEventScreens() {}
