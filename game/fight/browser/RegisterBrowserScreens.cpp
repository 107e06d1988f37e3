#include "game/RegisterGameTypes.h"

void RegisterBrowserScreens() {}
