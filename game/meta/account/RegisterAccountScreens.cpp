#include "game/RegisterGameTypes.h"

void RegisterAccountScreens() {}
