#include "framework/ui/RegisterUIWidgetTypes.h"

#include "framework/ui/audio/AudioButtonClickComponent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/audio/AudioManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/audio/SFXDataGenerate.h"
#include "framework/ui/book/TGUIDrag.h"
#include "framework/ui/dialogs/CommenDialogConfigDataGenerate.h"
#include "framework/ui/dialogs/MiniHintWindow.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/ui/sticks/TGUIJoyStick.h"
#include "framework/ui/sticks/TGUIJoyStick_BgMove.h"
#include "framework/ui/sticks/TGUIJoyStick_Ro.h"
#include "framework/ui/sticks/TGUIJoyStick_hide.h"
#include "framework/ui/text/FontChooserComponent.h"
#include "framework/ui/text/LanguageComponent.h"
#include "framework/ui/text/LanguageFontComponent.h"
#include "framework/ui/text/LanguageTMPFontComponent.h"
#include "framework/ui/text/MaskWord.h"
#include "framework/ui/text/TextPro.h"
#include "framework/ui/text/TextVirtical.h"
#include "framework/ui/text/TypewriteEffect.h"
#include "framework/ui/text/UITextStyleComponent.h"
#include "framework/ui/widgets/HoleImage.h"
#include "framework/ui/widgets/LayerSort.h"
#include "framework/ui/widgets/ReusingScrollRect.h"

static void RegisterSounds() {
    Types::Register<AudioPlayManager>();
    Types::Register<AudioGroupSystem>();
    Types::Register<AudioManager>();
    Types::Register<AudioButtonClickComponent>();
    Types::Register<SFXDataGenerate>();
}

static void RegisterDialogs() {
    Types::Register<MiniHintWindow>();
    Types::Register<WaitingAnimWindowWindow>();
    Types::Register<CommenDialogConfigDataGenerate>();
}

static void RegisterLabels() {
    Types::Register<LanguageComponent>();
    Types::Register<LanguageFontComponent>();
    Types::Register<LanguageTMPFontComponent>();
    Types::Register<FontChooserComponent>();
    Types::Register<UITextStyleComponent>();
    Types::Register<UIStyleComponent>();
    Types::Register<MaskWord>();
    Types::Register<TypewriteEffect>();
    Types::Register<TextPro>();
    Types::Register<TextVirtical>();
}

static void RegisterControls() {
    Types::Register<HoleImage>();
    Types::Register<LayerSort>();
    Types::Register<ReusingScrollRect>();
    Types::Register<TGUIDragBase>();
    Types::Register<TGUIJoyStickBase>();
    Types::Register<TGUIJoyStick_Ro>();
    Types::Register<TGUIJoyStick>();
    Types::Register<TGUIJoyStick_BgMove>();
    Types::Register<TGUIJoyStick_hide>();
    Types::Register<PageManager>();
    Types::Register<PageTurning>();
    Types::Register<TGUIDrag>();
}

void RegisterUIWidgetTypes() {
    RegisterSounds();
    RegisterDialogs();
    RegisterLabels();
    RegisterControls();
}
