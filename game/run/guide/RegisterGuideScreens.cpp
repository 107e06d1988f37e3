#include "game/RegisterGameTypes.h"

void RegisterGuideScreens() {}
