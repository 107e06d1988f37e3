#include "game/RegisterGameTypes.h"
#include "game/flow/run/BonfireStatus.h"
#include "game/flow/run/EventStatus.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MiniGameStatus.h"
#include "game/flow/run/ShopStatus.h"
#include "game/flow/run/TreasureChestStatus.h"

void RegisterRunFlowTypes() {
    Types::Register<GameStatus>();
    Types::Register<EventStatus>();
    Types::Register<ShopStatus>();
    Types::Register<BonfireStatus>();
    Types::Register<TreasureChestStatus>();
    Types::Register<MiniGameStatus>();
}
