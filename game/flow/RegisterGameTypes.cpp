/*
 * Runs the registration lists of the flow, fight, run and meta folders, one after the other.
 */
#include "game/flow/RegisterGameTypes.h"

#include "game/fight/RegisterFightScreens.h"
#include "game/flow/RegisterFlowTypes.h"
#include "game/meta/RegisterMetaTypes.h"
#include "game/run/RegisterRunScreens.h"

void RegisterGameTypes() {
    RegisterFlowTypes();
    RegisterFightScreens();
    RegisterRunScreens();
    RegisterMetaTypes();
}
