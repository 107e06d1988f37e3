#include "framework/ui/RegisterUIWidgetTypes.h"

#include "framework/ui/audio/AudioButtonClickComponent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/audio/SFXDataGenerate.h"

void RegisterUIWidgetTypes() {
    Types::Register<AudioPlayManager>("AudioPlayManager");
    Types::Register<AudioGroupSystem>("AudioGroupSystem");
    Types::Register<AudioButtonClickComponent>("AudioButtonClickComponent");
    Types::Register<SFXDataGenerate>("SFXDataGenerate");
}
