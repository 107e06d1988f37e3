#include "game/RegisterGameTypes.h"

void RegisterCharacterStatusScreens() {}
