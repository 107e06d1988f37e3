#include "game/RegisterGameTypes.h"

void RegisterStoryScreens() {}
