/*
 * Init only stores the frame's look and arms a one-shot flag. The next EachFrame consumes the
 * flag, sizes the frame and starts the pulse; Clear disarms it and stops the animation.
 */
#include "game/run/guide/FollowTextureRunKestro.h"

#include "framework/ui/TGUITool.h"
#include "framework/ui/Window.h"

static constexpr float c_pulse = 1.1f;

void FollowTextureRunKestro::Init(const std::string& sprite, Vector2 offset, Vector2 margin,
                                  const Vector3& angles) {
    texName = sprite;
    pos = offset;
    size = margin;
    rot = angles;
    runOnce = true;
}

void FollowTextureRunKestro::Clear() {
    runOnce = false;
    AnimSystem::StopAnim(GetGameObject());
}

void FollowTextureRunKestro::EachFrame() {
    // The flag is cleared before any later return, so a sprite that can't be set is not tried
    // again until the next Init.
    if (!std::exchange(runOnce, false)) return;
    GameObject& object = *GetGameObject();
    const Ref<Image> image = object.GetComponent<Image>();
    if (!TGUITool::SetImageSprite(image, texName)) return;
    image->SetShade({1, 1, 1, 1}, 0);  // the button that it last framed may have greyed it
    image->SetType(ImageType::Sliced);
    image->SetEnabled(true);

    RectTransform& rect = RectTransform::Of(object);
    const RectTransform* parent = rect.GetParentRect();
    const Rect& sprite = image->GetSprite()->rect;
    // With a parent 200 wide, a margin of 20 and a sprite 40 wide, the width is 200 + 20 + 20 =
    // 240, and the pulse peaks at 264.
    const Vector2 rest =
        (parent ? parent->GetSize() : rect.GetSize()) + size + Vector2(sprite.width, sprite.height) / 2.f;
    object.SetLocalPosition(Vector3(pos, 0));
    object.SetLocalScale(Vector3(1));
    object.SetLocalEulerAngles(rot);
    rect.SetSizeDelta(rest);
    AnimSystem::TguiSizeDelta(&object, rest, rest * c_pulse, {.repeatType = RepeatType::PingPang});
}
