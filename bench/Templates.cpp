#include <benchmark/benchmark.h>

#include "base/Folders.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/assets/BuiltInResources.h"
#include "engine/assets/Template.h"
#include "engine/scene/Scene.h"
#include "tests/Folders.h"

namespace {

void Prepare() {
    RegisterEngineTypes();
    Folders::SetDataPath(ContentFolder());
}

int CountBelow(const GameObject& object) {
    int count = 1;
    for (const GameObject* child : object.GetChildren())
        count += CountBelow(*child);
    return count;
}

// A window that is opened for the first time: read from its file, built and copied into the scene.
void OpenWindowFromFile(benchmark::State& state) {
    Prepare();
    Ptr<Asset> pictures = BuiltInResources::Load("BenchWindow");
    CastPtr<Template>(pictures)->GetModel();  // holds the pictures, as a preloaded game does
    int objects = 0;
    for (auto _ : state) {
        Ptr<Asset> fresh = BuiltInResources::Load("BenchWindow");
        Ref<GameObject> window = CastPtr<Template>(fresh)->Create();
        objects = CountBelow(*window);
        window->Destroy();
        Scene::BuryDestroyed();
    }
    state.counters["objects"] = objects;
}
BENCHMARK(OpenWindowFromFile)->Unit(benchmark::kMillisecond);

// The same window a second time.
void OpenWindowAgain(benchmark::State& state) {
    Prepare();
    Ptr<Template> model = BuiltInResources::Load<Template>("BenchWindow");
    for (auto _ : state) {
        model->Create()->Destroy();
        Scene::BuryDestroyed();
    }
}
BENCHMARK(OpenWindowAgain)->Unit(benchmark::kMillisecond);

}  // namespace
