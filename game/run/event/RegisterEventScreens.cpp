/*
 * Enters the story event's window, its option rows, the keyword list with its rows and the small
 * pop-up in the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/event/Button_ShowDetailItem.h"
#include "game/run/event/ConditionButtonItem.h"
#include "game/run/event/MiniGameDialogWindow.h"
#include "game/run/event/ShowDetailButtonControl.h"
#include "game/run/event/ShowMiniRelicInfoWindow.h"

void RegisterEventScreens() {
    Types::Register<Button_ShowDetailItem>();
    Types::Register<ConditionButtonItem>();
    Types::Register<MiniGameDialogWindow>();
    Types::Register<ShowDetailButtonControl>();
    Types::Register<ShowMiniRelicInfoWindow>();
}
