/*
 * Registers the types of the start-up windows, and of the login button that one of them creates,
 * with the type registry in a single call.
 */
#include "game/RegisterGameTypes.h"
#include "game/meta/start/HealthyWindow.h"
#include "game/meta/start/HotUpdateWindow.h"
#include "game/meta/start/LoginButtonItem.h"
#include "game/meta/start/LoginWindow.h"
#include "game/meta/start/LogoVarnetWindow.h"
#include "game/meta/start/LogoWindow.h"

void RegisterStartScreens() {
    Types::Register<LogoWindow>();
    Types::Register<LogoVarnetWindow>();
    Types::Register<LoginWindow>();
    Types::Register<LoginButtonItem>();
    Types::Register<HotUpdateWindow>();
    Types::Register<HealthyWindow>();
}
