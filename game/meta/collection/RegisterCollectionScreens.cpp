#include "game/RegisterGameTypes.h"

void RegisterCollectionScreens() {}
