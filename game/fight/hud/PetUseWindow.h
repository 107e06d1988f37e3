#pragma once

#include <string>
#include <vector>

#include "game/fight/hud/DroppingWindow.h"

class PetItem;
class PetViewBase;

// Opens on a tap on the pet and lists its skills. Using one sends it to the server and closes the window.
class PetUseWindow : public DroppingWindow {
public:
    Ref<PetViewBase> petViewBase;

    void InitPet(const std::string& l_petID, const Ref<PetViewBase>& l_petViewBase);

    void OnInit() override;
    void OnOpen() override;
    void OnClose() override;

private:
    std::string petID;
    std::vector<Ref<PetItem>> petItems;
};
BOOST_DESCRIBE_STRUCT(PetUseWindow, (DroppingWindow), ())
