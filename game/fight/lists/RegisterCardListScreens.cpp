#include "game/RegisterGameTypes.h"

void RegisterCardListScreens() {}
