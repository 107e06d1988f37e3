/*
 * Sets up a small window with two cameras, one for the world and one for the UI above it, and lets
 * tests fill both and ask what colour stands at a point. Tests add images below root and sprites
 * anywhere, call Draw, which runs one frame and returns its picture, and hand that picture to At.
 * A change to the scene shows only in the picture of a later Draw.
 */
#pragma once

#include "engine/render/Camera.h"
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/RenderLayer.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "tests/engine/scene/SceneFixture.h"

// A stage and a UI above it, in the design's sizes, and a look at what was drawn.
class DrawFixture : public SceneFixture {
protected:
    // The design's height of 1080 fills 10 world units, so a parentless sprite 3 units wide covers
    // 3 / 10 * 1080 = 324 UI units.
    static constexpr float unit = 10.0f / 1080;

    DrawFixture() {
        Screen::Open("test", 960, 540);
        CameraPass::Install();
        stage = AddCamera("Stage", 0, RenderLayer::Mask(RenderLayer::Default));
        interface = AddCamera("Interface", 1, 0);
        // Only depth is cleared, so the stage's picture stays wherever the UI draws nothing.
        interface->SetClearFlags(CameraClear::Depth);
        root = GameObject::Create("Root");
        RectTransform::Of(*root).SetSizeDelta({1920, 1080});
        root->SetLocalScale(Vector3(unit));
        root->AddComponent<Canvas>()->SetCamera(interface);
    }

    static Ref<Camera> AddCamera(const std::string& name, float depth, uint32_t mask) {
        Ref<Camera> camera = GameObject::Create(name)->AddComponent<Camera>();
        camera->GetGameObject()->SetLocalPosition({0, 0, -10});
        camera->SetDepth(depth);
        camera->SetCullingMask(mask);
        return camera;
    }

    // A plain area of one colour.
    static Ref<Image> AddImage(const Ref<GameObject>& parent, const Rect& place, const Color& color) {
        const Ref<GameObject> object = GameObject::Create("Image", parent);
        RectTransform& rect = RectTransform::Of(*object);
        object->SetLocalScale({1, 1, 1});
        object->SetLocalPosition({0, 0, 0});
        rect.SetSizeDelta({place.width, place.height});
        // A place starts at its lower left corner, but the position is that of the middle: {0,
        // -200, 200, 400} lies around (100, 0).
        rect.SetAnchoredPosition(place.Center());
        const Ref<Image> image = object->AddComponent<Image>();
        image->SetColor(color);
        return image;
    }
    static Ref<SpriteRenderer> AddSprite(const Ref<GameObject>& parent, const Vector3& position, Vector2 size,
                                         const Color& color) {
        const Ref<GameObject> object = GameObject::Create("Sprite", parent);
        object->SetLocalPosition(position);
        const Ref<SpriteRenderer> renderer = object->AddComponent<SpriteRenderer>();
        renderer->SetSprite(Sprite::Create(Texture::GetWhite()));
        renderer->SetSize(size);
        renderer->SetColor(color);
        return renderer;
    }

    Bitmap Draw() {
        Bitmap picture;
        // The callback writes to a local variable, so it has to run within the step below, which
        // also moves time on by 0.02.
        Screen::Capture([&](const Bitmap& taken) { picture = taken; });
        FrameLoop::Step(0.02f);
        return picture;
    }

    // The colour at a point counted in UI units from the middle of the screen, by its first letter: red,
    // green, blue, white, nothing, or "?" for a mixture.
    static char At(const Bitmap& picture, float x, float y) {
        const float pixels = Screen::GetUnitPixels();
        const uint8_t* pixel = picture.At(int(float(picture.width) / 2 + x * pixels),
                                          int(float(picture.height) / 2 - y * pixels));
        // One bit for each channel. A channel from 50 to 200 sets neither bit and the sum misses
        // 7: (255, 0, 0) gives 1 + 6, but (127, 0, 128) gives 0 + 2 and so "?".
        const int bright = (pixel[0] > 200) + (pixel[1] > 200) * 2 + (pixel[2] > 200) * 4;
        const int dark = (pixel[0] < 50) + (pixel[1] < 50) * 2 + (pixel[2] < 50) * 4;
        if (bright + dark != 7) return '?';
        return bright == 1   ? 'r'
               : bright == 2 ? 'g'
               : bright == 4 ? 'b'
               : bright == 7 ? 'w'
               : bright == 0 ? '.'
                             : '?';
    }

    static constexpr Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
    Ref<Camera> stage;
    Ref<Camera> interface;
    Ref<GameObject> root;
};
