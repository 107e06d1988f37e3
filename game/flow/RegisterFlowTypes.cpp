#include "game/RegisterGameTypes.h"
#include "game/flow/HotUpdateStatus.h"
#include "game/flow/LoginConfigData.h"
#include "game/flow/LoginStatus.h"
#include "game/flow/LogoStatus.h"
#include "game/flow/MainStatus.h"
#include "game/flow/MarkerComponents.h"

void RegisterFlowTypes() {
    Types::RegisterEnum<LoginPlatform>();
    Types::Register<LoginConfigDataGenerate>().TypedColumn("m_SupportPlatform");
    Types::Register<LoginConfigData>();

    Types::Register<CardLevel>();
    Types::Register<UserCardInfo>();
    Types::Register<UserRoleInfo>();

    Types::Register<LogoStatus>();
    Types::Register<HotUpdateStatus>();
    Types::Register<LoginStatus>();
    Types::Register<MainStatus>();
}
