#include "game/RegisterGameTypes.h"

void RegisterStoreScreens() {}
