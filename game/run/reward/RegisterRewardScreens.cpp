#include "game/RegisterGameTypes.h"

void RegisterRewardScreens() {}
