#include "game/RegisterGameTypes.h"

void RegisterMapScreens() {}
