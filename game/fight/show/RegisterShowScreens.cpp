#include "game/RegisterGameTypes.h"

void RegisterShowScreens() {}
