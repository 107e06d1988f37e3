#include "game/RegisterGameTypes.h"

void RegisterBonfireScreens() {}
