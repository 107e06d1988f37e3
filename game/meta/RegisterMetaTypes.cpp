/*
 * Registers each type under its own class name as text. LoginButtonItem is among them although it
 * is a part of the login window.
 */
#include "game/meta/RegisterMetaTypes.h"

#include "game/meta/LoginWindow.h"
#include "game/meta/LogoVarnetWindow.h"
#include "game/meta/LogoWindow.h"
#include "game/meta/MainMenuWindow.h"

void RegisterMetaTypes() {
    Types::Register<LogoWindow>("LogoWindow");
    Types::Register<LogoVarnetWindow>("LogoVarnetWindow");
    Types::Register<LoginWindow>("LoginWindow");
    Types::Register<LoginButtonItem>("LoginButtonItem");
    Types::Register<MainMenuWindow>("MainMenuWindow");
}
