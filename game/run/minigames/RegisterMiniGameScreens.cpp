#include "game/RegisterGameTypes.h"

void RegisterMiniGameScreens() {}
