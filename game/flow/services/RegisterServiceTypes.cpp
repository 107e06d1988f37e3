#include "game/RegisterGameTypes.h"
#include "game/flow/services/ADButtonController.h"

void RegisterServiceTypes() {
    Types::Register<ADButtonController>();
}
