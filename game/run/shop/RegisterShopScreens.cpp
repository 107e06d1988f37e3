#include "game/RegisterGameTypes.h"

void RegisterShopScreens() {}
