/*
 * Registers the two card-fitting component types with the type registry in one call.
 */
#include "game/RegisterGameTypes.h"
#include "game/fight/cards/CardFit.h"

void RegisterHandScreens() {
    Types::Register<CardDescribeFit>();
    Types::Register<CardFightFit>();
}
