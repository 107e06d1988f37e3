/*
 * Fits cameras, scenes and rectangles to the screen by reading its size and setting a view size, a
 * scale, offsets or a ratio. The components do not depend on each other; the camera fit also runs
 * again on every resize, and the fixed rotation is renewed each frame.
 */
#include "framework/ui/camera/ScreenFit.h"

#include <algorithm>

#include "base/Logger.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/layout/AspectRatioFitter.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/Platform.h"

void MainCameraFit::WhenStarted() {
    const auto fit = Delegate<void()>::Owned(this, [this] {
        const float ratio = std::min(Screen::GetWidth() / Screen::GetHeight(), 1.77f);
        // At the cap of 1.77 the size is about 5; at 4:3 it is about 5.31. Wider screens keep the
        // size of the cap.
        GetGameObject()->GetComponent<Camera>()->SetOrthographicSize(ratio * -0.702f + 6.243f);
    });
    fit();
    Screen::OnResized += fit;
}

void SceneFit::WhenCreated() {
    const float width = Screen::GetWidth() / c_screenWidth;
    const float height = Screen::GetHeight() / c_screenHeight;
    // A 2400 by 1080 screen gives 1.25 against 1, so the scene grows by 1.25. Screens narrower
    // than 16:9 stay at baseScale.
    GetGameObject()->SetLocalScale(Vector3(std::max(width / height, 1.f) * baseScale));
}

void FringeFade::WhenStarted() {
    const Vector2 screen{Screen::GetWidth(), Screen::GetHeight()};
    // With no area set the whole screen is taken, so the inset is 0 and nothing moves.
    const Rect area = safeArea.value_or(Rect{0, 0, screen.x, screen.y});
    Logger::Log(
        Concat("safeArea==================》", area.x, ", ", area.y, ", ", area.width, ", ", area.height));
    if (Platform::Get() != RuntimePlatform::IPhone &&
        ApplicationCallbacks::GetAppMode() != AppMode::Developing)
        return;
    // Half the lost width goes to each end: an area 2200 wide on a screen of 2400 gives 100.
    const float inset = (screen.x - area.width) / 2;
    if (inset <= 0) return;
    RectTransform& rect = RectTransform::Of(*GetGameObject());
    const int axis = screen.x >= screen.y ? 0 : 1;
    Vector2 lower = rect.GetOffsetMin();
    Vector2 upper = rect.GetOffsetMax();
    lower[axis] = inset;
    upper[axis] = -inset;
    rect.SetOffsetMin(lower);
    rect.SetOffsetMax(upper);
    Logger::Warning(Concat(upper.x, ", ", upper.y));
}

void AspectRatioFitterHelper::WhenStarted() {
    const Ptr<Sprite>& sprite = GetGameObject()->GetComponent<Image>()->GetSprite();
    GetGameObject()->GetComponent<AspectRatioFitter>()->SetAspectRatio(sprite->rect.width /
                                                                       sprite->rect.height);
}

void AnchorRotation::EachFrame() {
    GetGameObject()->SetEulerAngles(worldEugle);
}
