/*
 * Fits the root when it is enabled and again late in each frame, so changes of the screen or the
 * stage camera are followed.
 */
#include "engine/ui/CanvasScaler.h"

#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"

void CanvasScaler::Fit() {
    GameObject& object = *GetGameObject();
    Canvas* canvas = Canvas::Above(&object);
    Camera* camera = canvas ? canvas->GetCamera().Get() : nullptr;
    float halfHeight = camera ? camera->GetOrthographicSize() : 5;
    Ref<Camera> stage = Camera::GetMain();
    if (stage && stage->GetOrthographic()) halfHeight = stage->GetOrthographicSize();
    if (camera) camera->SetOrthographicSize(halfHeight);

    RectTransform::Of(object).SetSizeDelta({Screen::GetWidth(), Screen::GetHeight()});
    // With a half height of 5 and a screen 1000 units high, one unit becomes 10 / 1000 = 0.01 of
    // the world.
    const float scale = 2 * halfHeight / Screen::GetHeight();
    if (object.GetLocalScale() != Vector3(scale)) object.SetLocalScale(Vector3(scale));
}
