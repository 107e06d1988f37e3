#include "game/RegisterGameTypes.h"
#include "game/flow/HotUpdateStatus.h"
#include "game/flow/LoginConfigData.h"
#include "game/flow/LoginStatus.h"
#include "game/flow/LogoStatus.h"
#include "game/flow/MainStatus.h"

void RegisterFlowTypes() {
    Types::RegisterEnum<LoginPlatform>();
    Types::Register<LoginConfigDataGenerate>();

    Types::Register<LogoStatus>();
    Types::Register<HotUpdateStatus>();
    Types::Register<LoginStatus>();
    Types::Register<MainStatus>();
}
