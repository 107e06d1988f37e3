/*
 * Makes the chest's item and window known to the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/chest/ChestItem.h"
#include "game/run/chest/TreasureChestWindow.h"

void RegisterChestScreens() {
    Types::Register<ChestItem>();
    Types::Register<TreasureChestWindow>();
}
