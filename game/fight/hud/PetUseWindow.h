#pragma once

#include <string>

#include "framework/ui/UIWindowBase.h"

class PetViewBase;

// Opens on a tap on the pet and lists its skills. Using one sends it to the server and closes the window.
class PetUseWindow : public UIWindowBase {
public:
    void InitPet(const std::string& l_petID, const Ref<PetViewBase>& l_petViewBase);
};
BOOST_DESCRIBE_STRUCT(PetUseWindow, (UIWindowBase), ())
