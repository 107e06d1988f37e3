#include "game/run/RegisterRunScreens.h"

void RegisterRunScreens() {}
