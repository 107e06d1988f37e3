/*
 * Registers the flat card, its tag badge and the deck window with Types.
 */
#include "game/RegisterGameTypes.h"
#include "game/cards/lists/CardTypeUIItem.h"
#include "game/cards/lists/CardUIItem.h"
#include "game/cards/lists/DeckWindow.h"

void RegisterCardListScreens() {
    Types::Register<CardUIItem>();
    Types::Register<CardTypeUIItem>();
    Types::Register<DeckWindow>();
}
