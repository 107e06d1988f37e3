/*
 * Builds a scene of 2,000 sprites and 300 labels and draws it 300 times, once left as it is and
 * once with a part altered before each frame. The time reported is what CameraPass gives as its
 * own, not the wall clock. The replaced operator new at the end counts allocations, and the
 * benchmark takes the difference across its loop.
 */
#include <benchmark/benchmark.h>

#include <cstdlib>
#include <new>

#include "engine/RegisterEngineTypes.h"
#include "engine/render/Camera.h"
#include "engine/render/CameraPass.h"
#include "engine/render/Screen.h"
#include "engine/render/SpriteRenderer.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Text.h"

// A busy picture at 1920x1080: what our own code costs before the graphics driver takes over.

namespace {

// Runs from the start of the process, so only differences between two readings mean anything.
size_t allocations = 0;

struct Picture {
    std::vector<Ref<SpriteRenderer>> sprites;
    std::vector<Ref<Text>> labels;

    Picture() {
        RegisterEngineTypes();
        Screen::Open("bench", 1920, 1080);
        CameraPass::Install();
        const Ref<Camera> camera = GameObject::Create("Camera")->AddComponent<Camera>();
        camera->GetGameObject()->SetLocalPosition({0, 0, -10});
        const Ref<GameObject> root = GameObject::Create("Root");
        RectTransform::Of(*root);
        // Makes 1080 canvas units 10 world units high, so the labels below can be placed in pixels
        // of the screen.
        root->SetLocalScale(Vector3(10.0f / 1080));
        root->AddComponent<Canvas>()->SetCamera(camera);
        std::vector<Ptr<Sprite>> pictures;
        // Forty textures of their own, each in a different colour; i * 6 reaches 234 and still
        // fits a byte.
        for (int i = 0; i < 40; i++)
            pictures.push_back(
                Sprite::Create(Texture::Create(Bitmap(64, 64, uint8_t(i * 6), 120, 200, 220))));
        for (int i = 0; i < 2000; i++) {
            const Ref<GameObject> object = GameObject::Create("Sprite");
            // Fifty columns and forty rows, from -8.6 to 8.55 across and from -4.8 to 4.95
            // upwards.
            object->SetLocalPosition({float(i % 50) * 0.35f - 8.6f, float(i / 50) * 0.25f - 4.8f, 0});
            sprites.push_back(object->AddComponent<SpriteRenderer>());
            sprites.back()->SetSprite(pictures[size_t(i) % pictures.size()]);
        }
        // Fifteen columns and twenty rows, from -880 to 870 across and from -500 to 488 upwards,
        // which stays within half the screen size on each side.
        for (int i = 0; i < 300; i++) {
            const Ref<GameObject> object = GameObject::Create("Label", root);
            object->SetLocalScale({1, 1, 1});
            RectTransform::Of(*object).SetAnchoredPosition(
                {float(i % 15) * 125 - 880, float(i / 15) * 52 - 500});
            labels.push_back(object->AddComponent<Text>());
            labels.back()->SetText("攻击 " + std::to_string(i));
        }
    }
    // Each run of the benchmark builds its own Picture, so the objects of the last one must be
    // gone before.
    ~Picture() { Scene::Clear(); }

    // A tenth of everything.
    void Change(int frame) {
        // The start moves on with the frame: frame 13 takes sprites 3, 13, 23 and so on. Ten
        // frames in a row reach each object once.
        for (size_t i = size_t(frame) % 10; i < sprites.size(); i += 10) {
            GameObject* object = sprites[i]->GetGameObject();
            object->SetLocalPosition(object->GetLocalPosition() + Vector3(frame % 2 ? 0.01f : -0.01f, 0, 0));
            sprites[i]->SetAlpha(frame % 2 ? 0.5f : 1);
        }
        for (size_t i = size_t(frame) % 10; i < labels.size(); i += 10)
            labels[i]->SetText("攻击 " + std::to_string(frame % 1000));
    }
};

void DrawBusyPicture(benchmark::State& state) {
    Picture picture;
    const bool changes = state.range(0) != 0;
    // Twenty frames alter each object twice before anything is counted, which keeps the work of
    // first use out of the results.
    for (int i = 0; i < 20; i++) {
        picture.Change(i);
        FrameLoop::Step(0.016f);
    }
    state.SetLabel("1,000 us; 60 draw calls; no allocations while nothing changes");
    int frame = 0;
    // Read after the warm-up. What Change and Present allocate inside the loop does count,
    // although their time doesn't.
    size_t before = allocations;
    for (auto _ : state) {
        if (changes) picture.Change(++frame);
        CameraPass::Draw();
        // UseManualTime makes the library take this value instead of its own clock.
        state.SetIterationTime(CameraPass::GetOwnTime());
        Screen::Present();
    }
    state.counters["draw calls"] = CameraPass::GetDrawCallCount();
    state.counters["quads"] = CameraPass::GetQuadCount();
    state.counters["allocations a frame"] = double(allocations - before) / double(state.iterations());
}
BENCHMARK(DrawBusyPicture)
    ->ArgName("changing")
    ->Arg(0)
    ->Arg(1)
    ->UseManualTime()
    ->Iterations(300)
    ->Unit(benchmark::kMicrosecond);

}  // namespace

// Only the C++ side counts: the driver asks for its memory in another way.
[[gnu::noinline]] void* operator new(size_t size) {
    // The standard array form calls this one, so arrays are counted too.
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    throw std::bad_alloc();
}
// The memory comes from malloc, so both forms of delete must hand it to free; the compiler may
// call either.
[[gnu::noinline]] void operator delete(void* memory) noexcept {
    std::free(memory);
}
[[gnu::noinline]] void operator delete(void* memory, size_t) noexcept {
    std::free(memory);
}
