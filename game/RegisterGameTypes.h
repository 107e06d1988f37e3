#pragma once

#include "base/Types.h"

// Registers the classes that templates, tables and the server name. Call it once, at start-up.
void RegisterGameTypes();

// One list per folder, defined in the file of the same name.
void RegisterFlowTypes();               // flow/
void RegisterDialogScreens();           // dialogs/
void RegisterRunFlowTypes();            // flow/run/
void RegisterServiceTypes();            // flow/services/
void RegisterShowScreens();             // fight/show/
void RegisterStageScreens();            // fight/stage/
void RegisterHudScreens();              // fight/hud/
void RegisterCharacterStatusScreens();  // fight/status/
void RegisterHandScreens();             // fight/cards/
void RegisterCardListScreens();         // fight/lists/
void RegisterBrowserScreens();          // cards/browser/
void RegisterBarScreens();              // run/bar/
void RegisterMapScreens();              // run/map/
void RegisterStoryScreens();            // run/story/
void RegisterChangeScreens();           // run/changes/
void RegisterPickerScreens();           // run/picker/
void RegisterRewardScreens();           // run/reward/
void RegisterShopScreens();             // run/shop/
void RegisterChestScreens();            // run/chest/
void RegisterBonfireScreens();          // run/bonfire/
void RegisterEventScreens();            // run/event/
void RegisterMiniGameScreens();         // run/minigames/
void RegisterRunEndScreens();           // run/end/
void RegisterSetupScreens();            // run/setup/
void RegisterGuideScreens();            // run/guide/
void RegisterStartScreens();            // meta/start/
void RegisterMenuScreens();             // meta/menu/
void RegisterStoreScreens();            // meta/store/
void RegisterCollectionScreens();       // meta/collection/
void RegisterProgressScreens();         // meta/progress/
void RegisterAccountScreens();          // meta/account/
