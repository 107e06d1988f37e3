#include "game/flow/RegisterFlowTypes.h"

#include "game/flow/LoginConfigData.h"

void RegisterFlowTypes() {
    Types::RegisterEnum<LoginPlatform>("LoginPlatform");
    Types::Register<LoginConfigDataGenerate>("LoginConfigDataGenerate");
    Types::Register<LoginConfigData>("LoginConfigData");
}
