/*
 * Runs the registration functions of the game's flows, services and screens one after another from
 * a single entry point. It passes them nothing and uses no result, so a new group only needs its
 * call added to the list.
 */
#include "game/RegisterGameTypes.h"

void RegisterGameTypes() {
    // The calls run strictly in this order, and an exception from one of them leaves all later
    // groups unregistered.
    RegisterFlowTypes();
    RegisterDialogScreens();
    RegisterRunFlowTypes();
    RegisterServiceTypes();
    RegisterShowScreens();
    RegisterStageScreens();
    RegisterHudScreens();
    RegisterCharacterStatusScreens();
    RegisterHandScreens();
    RegisterCardListScreens();
    RegisterBrowserScreens();
    RegisterBarScreens();
    RegisterMapScreens();
    RegisterStoryScreens();
    RegisterChangeScreens();
    RegisterPickerScreens();
    RegisterRewardScreens();
    RegisterShopScreens();
    RegisterChestScreens();
    RegisterBonfireScreens();
    RegisterEventScreens();
    RegisterMiniGameScreens();
    RegisterRunEndScreens();
    RegisterSetupScreens();
    RegisterGuideScreens();
    RegisterStartScreens();
    RegisterMenuScreens();
    RegisterStoreScreens();
    RegisterCollectionScreens();
    RegisterProgressScreens();
    RegisterAccountScreens();
}
