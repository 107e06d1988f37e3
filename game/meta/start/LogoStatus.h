#pragma once

#include "engine/scene/GameObject.h"
#include "framework/core/IApplicationStatus.h"

// The first screen of the process: the company's sign with its sound, the publisher's, the notice about
// healthy playing where the channel asks for it. Timers lead through it and on to the hot update.
class LogoStatus : public IApplicationStatus {
public:
    // Cards that were withdrawn show a stand-in picture.
    inline static bool isHarmonious = false;

    void OnEnterStatus() override;
    void OnExitStatus() override;
    void OnUpdate() override;

private:
    void PrepareLogo();
    void ShowLogo();

    inline static std::string c_logoEFXName = "EFX_Logo_Company";
    Ref<GameObject> EFX_logo;
    float tempTime = 60;  // seconds to the next report of the time spent here
};
BOOST_DESCRIBE_STRUCT(LogoStatus, (IApplicationStatus), ())
