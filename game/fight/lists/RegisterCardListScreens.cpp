#include "game/RegisterGameTypes.h"
#include "game/fight/lists/CardTypeUIItem.h"
#include "game/fight/lists/CardUIItem.h"

void RegisterCardListScreens() {
    Types::Register<CardUIItem>();
    Types::Register<CardTypeUIItem>();
}
