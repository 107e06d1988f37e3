/*
 * Registers the card list window and the two card items with the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/fight/lists/CardTypeUIItem.h"
#include "game/fight/lists/CardUIItem.h"
#include "game/fight/lists/DeckWindow.h"

void RegisterCardListScreens() {
    Types::Register<CardUIItem>();
    Types::Register<CardTypeUIItem>();
    Types::Register<DeckWindow>();
}
