#include "game/RegisterGameTypes.h"
#include "game/run/event/Button_ShowDetailItem.h"
#include "game/run/event/ShowDetailButtonControl.h"
#include "game/run/event/ShowMiniRelicInfoWindow.h"

void RegisterEventScreens() {
    Types::Register<ShowDetailButtonControl>();
    Types::Register<Button_ShowDetailItem>();
    Types::Register<ShowMiniRelicInfoWindow>();
}
