/*
 * Enters the component classes of the UI in the type registry: the rectangle and drawing layers,
 * then the layout classes, then the controls. TreeCopy looks up a component's class there to
 * create the copy and find its described fields.
 */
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

// Has to run before objects with these components are copied: TreeCopy throws an error for a
// component whose class it can't find. A new UI component needs its line here too.
void RegisterUiTypes() {
    Types::Register<RectTransform>();
    Types::Register<Canvas>();
    Types::Register<CanvasScaler>();
    Types::Register<PointerReceiver>();

    Types::Register<LayoutElement>();
    Types::Register<HorizontalLayoutGroup>();
    Types::Register<VerticalLayoutGroup>();
    Types::Register<GridLayoutGroup>();
    Types::Register<ContentSizeFitter>();
    Types::Register<AspectRatioFitter>();

    Types::Register<Selectable>();
    Types::Register<Button>();
    Types::Register<Toggle>();
    Types::Register<Slider>();
    Types::Register<Dropdown>();
    Types::Register<InputField>();
    Types::Register<ScrollRect>();
}
