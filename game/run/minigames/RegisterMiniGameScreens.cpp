/*
 * Enters the three mini-game windows in the type registry, one Register call for each window
 * class.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/minigames/ClickGameWindow.h"
#include "game/run/minigames/LuckyChooseCardWindow.h"
#include "game/run/minigames/TheLuckyRollerWindow.h"

void RegisterMiniGameScreens() {
    Types::Register<ClickGameWindow>();
    Types::Register<LuckyChooseCardWindow>();
    Types::Register<TheLuckyRollerWindow>();
}
