#include "app/RegisterAllTypes.h"

#include "engine/RegisterEngineTypes.h"
#include "framework/core/RegisterCoreTypes.h"
#include "framework/ui/RegisterUIFrameworkTypes.h"
#include "game/model/ModelTypes.h"
#include "platform/sdk/RegisterSDKTypes.h"

void RegisterAllTypes() {
    RegisterEngineTypes();
    RegisterModelTypes();
    RegisterCoreTypes();
    RegisterSDKTypes();
    RegisterUIFrameworkTypes();
}
