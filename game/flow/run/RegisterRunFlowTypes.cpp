#include "game/RegisterGameTypes.h"

void RegisterRunFlowTypes() {}
