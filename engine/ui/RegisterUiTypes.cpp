#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/controls/Button.h"
#include "engine/ui/controls/Dropdown.h"
#include "engine/ui/controls/InputField.h"
#include "engine/ui/controls/ScrollRect.h"
#include "engine/ui/controls/Slider.h"
#include "engine/ui/controls/Toggle.h"
#include "engine/ui/graphics/Text.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayoutGroup.h"

void RegisterUiTypes() {
    Types::Register<RectTransform>("RectTransform");
    Types::Register<Canvas>("Canvas");
    Types::Register<CanvasScaler>("CanvasScaler");
    Types::Register<PointerReceiver>("PointerReceiver");

    Types::Register<LayoutElement>("LayoutElement");
    Types::Register<HorizontalLayoutGroup>("HorizontalLayoutGroup");
    Types::Register<VerticalLayoutGroup>("VerticalLayoutGroup");
    Types::Register<GridLayoutGroup>("GridLayoutGroup");
    Types::Register<ContentSizeFitter>("ContentSizeFitter");
    Types::Register<AspectRatioFitter>("AspectRatioFitter");

    Types::Register<Selectable>("Selectable");
    Types::Register<Button>("Button");
    Types::Register<Toggle>("Toggle");
    Types::Register<Slider>("Slider");
    Types::Register<Dropdown>("Dropdown");
    Types::Register<InputField>("InputField");
    Types::Register<ScrollRect>("ScrollRect");
}
