/*
 * Makes the menu's windows and items known to the type registry, and binds the method names that
 * the settings' sliders use in their template to OptionWindow's volume handlers.
 */
#include "engine/ui/controls/TemplateMethods.h"
#include "game/RegisterGameTypes.h"
#include "game/meta/menu/CommunityShowItem.h"
#include "game/meta/menu/CommunityShowWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/OptionWindow.h"

void RegisterMenuScreens() {
    Types::Register<MainMenuWindow>();
    Types::Register<CommunityShowItem>();
    Types::Register<CommunityShowWindow>();
    Types::Register<OptionWindow>();
    TemplateMethods::Register("MusicVolumeChange", &OptionWindow::MusicVolumeChange);
    TemplateMethods::Register("SFXVolumeChange", &OptionWindow::SFXVolumeChange);
}
