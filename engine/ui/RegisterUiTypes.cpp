#include "base/Types.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/render/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "engine/ui/layout/ContentSizeFitter.h"
#include "engine/ui/layout/GridLayoutGroup.h"
#include "engine/ui/layout/LayoutElement.h"
#include "engine/ui/layout/LinearLayoutGroup.h"

void RegisterUiTypes() {
    Types::Register<RectTransform>("RectTransform");
    Types::Register<Canvas>("Canvas");
    Types::Register<PointerReceiver>("PointerReceiver");

    Types::Register<LayoutElement>("LayoutElement");
    Types::Register<HorizontalLayoutGroup>("HorizontalLayoutGroup");
    Types::Register<VerticalLayoutGroup>("VerticalLayoutGroup");
    Types::Register<GridLayoutGroup>("GridLayoutGroup");
    Types::Register<ContentSizeFitter>("ContentSizeFitter");
    Types::Register<AspectRatioFitter>("AspectRatioFitter");
}
