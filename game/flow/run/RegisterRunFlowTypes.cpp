/*
 * Registers the statuses for the map of a run and for its events, shops, bonfires, chests and mini
 * games, one line for each class.
 */
#include "game/RegisterGameTypes.h"
#include "game/flow/run/GameStatus.h"
#include "game/run/bonfire/BonfireStatus.h"
#include "game/run/chest/TreasureChestStatus.h"
#include "game/run/event/EventStatus.h"
#include "game/run/minigames/MiniGameStatus.h"
#include "game/run/shop/ShopStatus.h"

void RegisterRunFlowTypes() {
    Types::Register<GameStatus>();
    Types::Register<EventStatus>();
    Types::Register<ShopStatus>();
    Types::Register<BonfireStatus>();
    Types::Register<TreasureChestStatus>();
    Types::Register<MiniGameStatus>();
}
