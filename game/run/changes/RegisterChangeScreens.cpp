#include "game/RegisterGameTypes.h"

void RegisterChangeScreens() {}
