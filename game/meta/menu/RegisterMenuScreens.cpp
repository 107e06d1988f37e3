#include "game/RegisterGameTypes.h"
#include "game/meta/menu/MainMenuWindow.h"

void RegisterMenuScreens() {
    Types::Register<MainMenuWindow>();
}
