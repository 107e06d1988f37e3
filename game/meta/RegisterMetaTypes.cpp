#include "game/meta/RegisterMetaTypes.h"

#include "game/meta/MainMenuWindow.h"

void RegisterMetaTypes() {
    Types::Register<MainMenuWindow>("MainMenuWindow");
}
