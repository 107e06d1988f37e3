/*
 * Calls the registration function of each library in turn, from the engine to the developer tools;
 * lookups by name, such as Types::Find in Client::Start, depend on this having run before them.
 */
#include "app/RegisterAllTypes.h"

#include "devtools/DevTools.h"
#include "engine/RegisterEngineTypes.h"
#include "framework/core/RegisterCoreTypes.h"
#include "framework/resources/RegisterResourceTypes.h"
#include "framework/ui/RegisterUIFrameworkTypes.h"
#include "framework/ui/RegisterUIWidgetTypes.h"
#include "game/RegisterGameTypes.h"
#include "game/model/ModelTypes.h"
#include "network/RegisterNetworkTypes.h"
#include "platform/sdk/RegisterSDKTypes.h"

void RegisterAllTypes() {
    RegisterEngineTypes();
    RegisterModelTypes();
    RegisterCoreTypes();
    RegisterSDKTypes();
    RegisterResourceTypes();
    RegisterUIFrameworkTypes();
    RegisterUIWidgetTypes();
    RegisterNetworkTypes();
    RegisterGameTypes();
    RegisterDevToolTypes();
}
