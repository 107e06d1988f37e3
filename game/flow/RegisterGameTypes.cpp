#include "game/flow/RegisterGameTypes.h"

#include "game/flow/RegisterFlowTypes.h"
#include "game/meta/RegisterMetaTypes.h"
#include "game/run/RegisterRunTypes.h"

void RegisterGameTypes() {
    RegisterFlowTypes();
    RegisterRunTypes();
    RegisterMetaTypes();
}
