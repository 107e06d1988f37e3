/*
 * Sets up four cameras with fixed depths and gives the input tests short ways to add areas, move
 * the pointer and list what lies under a point. UI roots come with a canvas, a receiver and a
 * camera of their own; bodies are seen by the stage or the card camera through their layer. The
 * pointer helpers pass on an input and then run a frame, so handlers have been called by the time
 * they return. A test that needs two inputs in one frame calls PointerInput itself.
 */
#pragma once

#include "engine/input/Collider.h"
#include "engine/input/Keyboard.h"
#include "engine/input/PointerInput.h"
#include "engine/render/Screen.h"
#include "engine/render/SortGroup.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasScaler.h"
#include "engine/ui/PointerReceiver.h"
#include "engine/ui/graphics/HitArea.h"
#include "tests/engine/ui/UiFixture.h"

// The cameras of the game: the stage, the UI above it, the cards above that, and a second UI on top. Points
// are given from the middle of the screen.
class InputFixture : public SceneFixture {
protected:
    InputFixture() {
        // Pointer and keyboard state is static, so a press left over from an earlier test would
        // reach this one.
        PointerInput::Reset();
        Keyboard::Reset();
        stage = AddCamera("Stage", 0, RenderLayer::Mask(RenderLayer::Default));
        cards = AddCamera("Cards", 2, RenderLayer::Mask(RenderLayer::Card));
        // Perspective, so the size of a card on the screen depends on its distance.
        cards->SetOrthographic(false);
        cards->SetFieldOfView(20);
        interface = AddRoot("Interface", 1);
        top = AddRoot("Top", 3);
    }

    static Ref<Camera> AddCamera(const std::string& name, float depth, uint32_t layers) {
        Ref<Camera> camera = GameObject::Create(name)->AddComponent<Camera>();
        camera->SetDepth(depth);
        camera->SetCullingMask(layers);
        return camera;
    }
    static RectTransform* AddRoot(const std::string& name, float depth) {
        Ref<GameObject> root = GameObject::Create(name);
        // The mask of 0 shows no render layer. This camera serves its canvas and gives it its
        // place among the depths.
        root->AddComponent<Canvas>()->SetCamera(AddCamera(name + "Camera", depth, 0));
        // A canvas without a receiver gets no pointer.
        root->AddComponent<PointerReceiver>();
        root->AddComponent<CanvasScaler>();
        return root->GetRect();
    }

    // Size and place are in UI units, with the place counted from the parent's anchor. An area
    // added later lies above its earlier siblings.
    static RectTransform& AddArea(const std::string& name, RectTransform* parent, Vector2 size = {100, 100},
                                  Vector2 place = {0, 0}) {
        Ref<GameObject> object = GameObject::Create(name, parent->GetGameObject());
        RectTransform& rect = RectTransform::Of(*object);
        rect.SetSizeDelta(size);
        rect.SetAnchoredPosition(place);
        object->AddComponent<HitArea>();
        return rect;
    }

    // On a screen of 1920 by 1080, (0, 0) becomes (960, 540).
    static Vector2 At(float x, float y) { return {x + Screen::GetWidth() / 2, y + Screen::GetHeight() / 2}; }
    static std::string HitsAt(float x, float y) {
        std::string names;
        for (const PointerHit& hit : PointerInput::FindHits(At(x, y)))
            names += (names.empty() ? "" : " ") + hit.object->GetName();
        return names;
    }
    static void Frame() { FrameLoop::Step(0.02f, false); }
    static void Press(float x, float y) {
        PointerInput::Press(At(x, y));
        Frame();
    }
    static void MoveTo(float x, float y) {
        PointerInput::Move(At(x, y));
        Frame();
    }
    static void Release() {
        PointerInput::Release();
        Frame();
    }
    static void Tap(float x, float y) {
        PointerInput::Tap(At(x, y));
        Frame();
    }

    Ref<Camera> stage, cards;
    // Plain pointers into the scene; they hold good as long as the two root objects live.
    RectTransform* interface;
    RectTransform* top;
};
