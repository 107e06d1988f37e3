#include "game/RegisterGameTypes.h"

void RegisterRunEndScreens() {}
