#include "game/RegisterGameTypes.h"

void RegisterStageScreens() {}
