#include "game/RegisterGameTypes.h"

void RegisterServiceTypes() {}
