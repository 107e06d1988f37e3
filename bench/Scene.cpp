/*
 * Builds one window in code as a model and works with clones of it. One benchmark times the
 * cloning alone; the other leaves twenty clones in the scene and times a frame step over them.
 * Both clear the scene at the end, so that the next benchmark doesn't carry their objects.
 */
#include <benchmark/benchmark.h>

#include "engine/RegisterEngineTypes.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"

// What the scene costs: a window that opens, and 4,000 objects at rest.

namespace {

// 200 objects in rows, each with a rectangle and a picture, as a window's template holds them.
Ref<GameObject> MakeWindow() {
    GameObject* window = GameObject::CreateAsleep("Window");
    window->AddComponent<RectTransform>()->SetSizeDelta({1920, 1080});
    // With the window itself that makes 1 + 20 * (1 + 9) = 201 objects.
    for (int row = 0; row < 20; ++row) {
        GameObject* line = GameObject::CreateAsleep("Row");
        line->Wake(window);
        line->AddComponent<RectTransform>()->SetAnchors({0, 0}, {1, 0});
        for (int i = 0; i < 9; ++i) {
            GameObject* cell = GameObject::CreateAsleep("Cell");
            cell->Wake(line);
            cell->AddComponent<RectTransform>()->SetAnchoredPosition({100.0f * float(i), 0});
            cell->AddComponent<Image>();
        }
    }
    return window;
}

void OpenWindow(benchmark::State& state) {
    RegisterEngineTypes();
    Ref<GameObject> model = MakeWindow();
    for (auto _ : state) {
        Ref<GameObject> window = model->Clone();
        // Taking the clone away is not part of opening, so the clock stands still. It happens in
        // every pass, or destroyed windows would pile up while the loop runs.
        state.PauseTiming();
        window->Destroy();
        Scene::BuryDestroyed();
        state.ResumeTiming();
    }
    model->Destroy();
    Scene::Clear();
}
BENCHMARK(OpenWindow)->Unit(benchmark::kMicrosecond);

void IdleFrame(benchmark::State& state) {
    RegisterEngineTypes();
    Ref<GameObject> model = MakeWindow();
    // 20 clones of 201 objects are 4,020, besides the model.
    for (int i = 0; i < 20; ++i)
        model->Clone();
    for (auto _ : state)
        FrameLoop::Step(0.016f, false);
    model->Destroy();
    Scene::Clear();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

}  // namespace
