/*
 * Enters the windows of a run's end and the settlement's reward item in the type registry, so a
 * further screen needs its line here.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/SettlementObjItem.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/end/WinWindow.h"

void RegisterRunEndScreens() {
    Types::Register<AskResurgenceWindow>();
    Types::Register<LoseWindow>();
    Types::Register<SettlementObjItem>();
    Types::Register<WinWindow>();
    Types::Register<UnlockHintWindowWindow>();
}
