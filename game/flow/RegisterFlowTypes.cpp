#include "game/flow/RegisterFlowTypes.h"

#include "game/flow/HotUpdateStatus.h"
#include "game/flow/HotUpdateWindow.h"
#include "game/flow/LoginConfigData.h"
#include "game/flow/LoginStatus.h"
#include "game/flow/LogoStatus.h"
#include "game/flow/MainStatus.h"

void RegisterFlowTypes() {
    Types::RegisterEnum<LoginPlatform>("LoginPlatform");
    Types::Register<LoginConfigDataGenerate>("LoginConfigDataGenerate");

    Types::Register<LogoStatus>("LogoStatus");
    Types::Register<HotUpdateStatus>("HotUpdateStatus");
    Types::Register<LoginStatus>("LoginStatus");
    Types::Register<MainStatus>("MainStatus");
    Types::Register<HotUpdateWindow>("HotUpdateWindow");
}
