#include "framework/ui/RegisterUIFrameworkTypes.h"

#include "framework/ui/GuideHeightLightComponent.h"
#include "framework/ui/RegisterUIWidgetTypes.h"
#include "framework/ui/UIAnimManager.h"
#include "framework/ui/UILayerManager.h"
#include "framework/ui/UIStackManager.h"
#include "framework/ui/UIWindowBase.h"
#include "framework/ui/camera/CameraFade.h"
#include "framework/ui/camera/CameraShaker.h"
#include "framework/ui/camera/CameraShoke.h"
#include "framework/ui/camera/ScreenFit.h"
#include "framework/ui/input/DragUIInput.h"
#include "framework/ui/input/ModelRotate.h"
#include "framework/ui/input/MouseDownUp.h"
#include "framework/ui/input/ScrollRectInput.h"
#include "framework/ui/tween/AnimSystem.h"

void RegisterUIFrameworkTypes() {
    InputManager::Register<InputUIOnClickEvent>();
    InputManager::Register<InputUILongPressEvent>();
    InputManager::Register<InputUIOnBeginDragEvent>();
    InputManager::Register<InputUIOnDragEvent>();
    InputManager::Register<InputUIOnEndDragEvent>();
    InputManager::Register<InputUIOnMouseEvent>();
    InputManager::Register<InputUIOnScrollEvent>();

    // Templates that all windows start from name it.
    Types::Register<UIBase>();
    Types::Register<UIWindowBase>();
    Types::Register<UILayerManager>();
    Types::Register<UIAnimManager>();
    Types::Register<UIStackManager>();

    Types::Register<LongPressAcceptor>();
    Types::Register<DragAcceptor>();
    Types::Register<ScrollRectInput>();
    Types::Register<MouseDownUp>();
    Types::Register<GuideHeightLightComponent>();
    Types::Register<ModelRotate>();

    Types::Register<AnimSystem>();
    Types::Register<CameraFade>();
    Types::Register<CameraShaker>();
    Types::Register<CameraShoke>();
    Types::Register<MainCameraFit>();
    Types::Register<SceneFit>();
    Types::Register<FringeFade>();
    Types::Register<AspectRatioFitterHelper>();
    Types::Register<AnchorRotation>();
    Types::Register<MeshTool>();

    RegisterUIWidgetTypes();
}
