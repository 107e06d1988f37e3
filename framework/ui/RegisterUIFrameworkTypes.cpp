#include "framework/ui/RegisterUIFrameworkTypes.h"

#include "framework/ui/AnimSystem.h"
#include "framework/ui/CameraFade.h"
#include "framework/ui/CameraShaker.h"
#include "framework/ui/CameraShoke.h"
#include "framework/ui/DragUIInput.h"
#include "framework/ui/GuideHeightLightComponent.h"
#include "framework/ui/ModelRotate.h"
#include "framework/ui/MouseDownUp.h"
#include "framework/ui/RegisterUIWidgetTypes.h"
#include "framework/ui/ScreenFit.h"
#include "framework/ui/ScrollRectInput.h"
#include "framework/ui/UIAnimManager.h"
#include "framework/ui/UILayerManager.h"
#include "framework/ui/UIStackManager.h"
#include "framework/ui/UIWindowBase.h"

void RegisterUIFrameworkTypes() {
    InputManager::Register<InputUIOnClickEvent>("InputUIOnClickEvent");
    InputManager::Register<InputUILongPressEvent>("InputUILongPressEvent");
    InputManager::Register<InputUIOnBeginDragEvent>("InputUIOnBeginDragEvent");
    InputManager::Register<InputUIOnDragEvent>("InputUIOnDragEvent");
    InputManager::Register<InputUIOnEndDragEvent>("InputUIOnEndDragEvent");
    InputManager::Register<InputUIOnMouseEvent>("InputUIOnMouseEvent");
    InputManager::Register<InputUIOnScrollEvent>("InputUIOnScrollEvent");

    // Templates that all windows start from name it.
    Types::Register<UIBase>("UIBase");
    Types::Register<UIWindowBase>("UIWindowBase");
    Types::Register<UILayerManager>("UILayerManager");
    Types::Register<UIAnimManager>("UIAnimManager");
    Types::Register<UIStackManager>("UIStackManager");

    Types::Register<LongPressAcceptor>("LongPressAcceptor");
    Types::Register<DragAcceptor>("DragAcceptor");
    Types::Register<ScrollRectInput>("ScrollRectInput");
    Types::Register<MouseDownUp>("MouseDownUp");
    Types::Register<GuideHeightLightComponent>("GuideHeightLightComponent");
    Types::Register<ModelRotate>("ModelRotate");

    Types::Register<AnimSystem>("AnimSystem");
    Types::Register<CameraFade>("CameraFade");
    Types::Register<CameraShaker>("CameraShaker");
    Types::Register<CameraShoke>("CameraShoke");
    Types::Register<MainCameraFit>("MainCameraFit");
    Types::Register<SceneFit>("SceneFit");
    Types::Register<FringeFade>("FringeFade");
    Types::Register<AspectRatioFitterHelper>("AspectRatioFitterHelper");
    Types::Register<AnchorRotation>("AnchorRotation");
    Types::Register<MeshTool>("MeshTool");

    RegisterUIWidgetTypes();
}
