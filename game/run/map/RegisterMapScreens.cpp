/*
 * Enters the map window, its room item and its description panel in the type registry.
 */
#include "game/RegisterGameTypes.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapShowCutlineDescription.h"
#include "game/run/map/MapWindow.h"

void RegisterMapScreens() {
    Types::Register<MapWindow>();
    Types::Register<MapNode_UI_Item>();
    Types::Register<MapShowCutlineDescription>();
}
