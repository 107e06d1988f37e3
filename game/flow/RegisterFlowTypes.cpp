/*
 * Registers the login enum and table, the marker components and four application statuses.
 */
#include "game/RegisterGameTypes.h"
#include "game/flow/MarkerComponents.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/start/HotUpdateStatus.h"
#include "game/meta/start/LoginConfigData.h"
#include "game/meta/start/LoginStatus.h"
#include "game/meta/start/LogoStatus.h"

void RegisterFlowTypes() {
    Types::RegisterEnum<LoginPlatform>();
    Types::Register<LoginConfigDataGenerate>().TypedColumn("m_SupportPlatform");
    Types::Register<LoginConfigData>();

    // These classes are empty but still need their entry, because a template asks for them by name
    // and no code here creates them.
    Types::Register<CardLevel>();
    Types::Register<UserCardInfo>();
    Types::Register<UserRoleInfo>();

    Types::Register<LogoStatus>();
    Types::Register<HotUpdateStatus>();
    Types::Register<LoginStatus>();
    Types::Register<MainStatus>();
}
