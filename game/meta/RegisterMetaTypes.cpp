#include "game/meta/RegisterMetaTypes.h"

void RegisterMetaTypes() {}
