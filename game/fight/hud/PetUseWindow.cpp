#include "game/fight/hud/PetUseWindow.h"

void PetUseWindow::InitPet(const std::string&, const Ref<PetViewBase>&) {}
