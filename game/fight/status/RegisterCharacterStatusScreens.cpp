/*
 * Makes the character status types known to the type registry in one call: the window itself, the
 * items for its buffs, numbers, icons and traps, and the components that react to presses.
 */
#include "game/RegisterGameTypes.h"
#include "game/fight/status/BuffInfoItem.h"
#include "game/fight/status/BuffItem.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/IconChangeItem.h"
#include "game/fight/status/PressAreas.h"
#include "game/fight/status/StatusChangeItem.h"
#include "game/fight/status/TrapItem.h"

void RegisterCharacterStatusScreens() {
    Types::Register<CharacterStatusWindow>();
    Types::Register<BuffItem>();
    Types::Register<BuffInfoItem>();
    Types::Register<StatusChangeItem>();
    Types::Register<IconChangeItem>();
    Types::Register<TrapItem>();
    Types::Register<BuffItemClick>();
    Types::Register<ShowBuffInfo>();
    Types::Register<ShowIntentionInfo>();
}
