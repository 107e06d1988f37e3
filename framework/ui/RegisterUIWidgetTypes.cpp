#include "framework/ui/RegisterUIWidgetTypes.h"

#include "framework/ui/audio/AudioButtonClickComponent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/audio/AudioManager.h"
#include "framework/ui/audio/AudioPlayManager.h"
#include "framework/ui/audio/SFXDataGenerate.h"
#include "framework/ui/book/TGUIDrag.h"
#include "framework/ui/dialogs/CommenDialogConfigDataGenerate.h"
#include "framework/ui/dialogs/ConfirmedWindow.h"
#include "framework/ui/dialogs/GeneralDialogWindow.h"
#include "framework/ui/dialogs/GoodItem.h"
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
    Types::Register<AudioPlayManager>("AudioPlayManager");
    Types::Register<AudioGroupSystem>("AudioGroupSystem");
    Types::Register<AudioManager>("AudioManager");
    Types::Register<AudioButtonClickComponent>("AudioButtonClickComponent");
    Types::Register<SFXDataGenerate>("SFXDataGenerate");
}

static void RegisterDialogs() {
    Types::Register<GeneralDialogWindow>("GeneralDialogWindow");
    Types::Register<MiniHintWindow>("MiniHintWindow");
    Types::Register<ConfirmedWindow>("ConfirmedWindow");
    Types::Register<WaitingAnimWindowWindow>("WaitingAnimWindowWindow");
    Types::Register<GoodItem>("GoodItem");
    Types::Register<CommenDialogConfigDataGenerate>("CommenDialogConfigDataGenerate");
}

static void RegisterLabels() {
    Types::Register<LanguageComponent>("LanguageComponent");
    Types::Register<LanguageFontComponent>("LanguageFontComponent");
    Types::Register<LanguageTMPFontComponent>("LanguageTMPFontComponent");
    Types::Register<FontChooserComponent>("FontChooserComponent");
    Types::Register<UITextStyleComponent>("UITextStyleComponent");
    Types::Register<UIStyleComponent>("UIStyleComponent");
    Types::Register<MaskWord>("MaskWord");
    Types::Register<TypewriteEffect>("TypewriteEffect");
    Types::Register<TextPro>("TextPro");
    Types::Register<TextVirtical>("TextVirtical");
}

static void RegisterControls() {
    Types::Register<HoleImage>("HoleImage");
    Types::Register<LayerSort>("LayerSort");
    Types::Register<ReusingScrollRect>("ReusingScrollRect");
    Types::Register<TGUIDragBase>("TGUIDragBase");
    Types::Register<TGUIJoyStickBase>("TGUIJoyStickBase");
    Types::Register<TGUIJoyStick_Ro>("TGUIJoyStick_Ro");
    Types::Register<TGUIJoyStick>("TGUIJoyStick");
    Types::Register<TGUIJoyStick_BgMove>("TGUIJoyStick_BgMove");
    Types::Register<TGUIJoyStick_hide>("TGUIJoyStick_hide");
    Types::Register<PageManager>("PageManager");
    Types::Register<PageTurning>("PageTurning");
    Types::Register<TGUIDrag>("TGUIDrag");
}

void RegisterUIWidgetTypes() {
    RegisterSounds();
    RegisterDialogs();
    RegisterLabels();
    RegisterControls();
}
