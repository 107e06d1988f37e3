/*
 * Registers two card components under explicit names, the ones by which templates refer to them.
 */
#include "game/fight/RegisterFightScreens.h"

#include "base/Types.h"
#include "game/fight/CardFit.h"

void RegisterFightScreens() {
    Types::Register<CardDescribeFit>("CardDescribeFit");
    Types::Register<CardFightFit>("CardFightFit");
}
