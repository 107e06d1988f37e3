/*
 * Two benchmarks on objects built in code. The first builds a window, gives it to the object pool
 * and times how long UIManager takes to open it, OnOpen included. The second sets 500 tweens going
 * and times a frame step. Both call Prepare() first, since types and resources must be ready
 * before objects are made.
 */
#include <benchmark/benchmark.h>

#include "base/Folders.h"
#include "engine/RegisterEngineTypes.h"
#include "engine/scene/FrameLoop.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/resources/ResourceManager.h"
#include "framework/ui/RegisterUIFrameworkTypes.h"
#include "framework/ui/Window.h"
#include "tests/Folders.h"

// What the player waits for when a window opens again, and what moving things cost each frame.

class BenchWindow : public UIWindowBase {
public:
    // Runs at every opening, so texts and handlers are part of the measured time. The names must
    // match those that OpenParkedWindow builds, such as "Row3" and "Row3_Text".
    void OnOpen() override {
        for (int i = 0; i < 20; i++) {
            const std::string row = "Row" + std::to_string(i);
            SetText(row + "_Text", "some text");
            AddOnClickListener(row, {this, &BenchWindow::OnClick});
        }
    }
    void OnClick() {}
};
BOOST_DESCRIBE_STRUCT(BenchWindow, (UIWindowBase), ())

namespace {

void Prepare() {
    RegisterEngineTypes();
    RegisterUIFrameworkTypes();
    Folders::SetDataPath(ContentFolder());
    ResourceManager::Initialize();
}

Ref<GameObject> AddPart(const std::string& name, const Ref<GameObject>& parent) {
    const Ref<GameObject> part = GameObject::Create(name, parent);
    RectTransform::Of(*part);
    return part;
}

// 200 objects, 20 texts and handlers: a full screen of the game.
void OpenParkedWindow(benchmark::State& state) {
    Prepare();
    Types::Register<BenchWindow>();
    const Ref<GameObject> window = AddPart("BenchWindow", nullptr);
    // Each row is ten objects: itself, a text and eight icons. With the window that makes 1 + 20 *
    // 10 = 201.
    for (int i = 0; i < 20; i++) {
        const std::string name = "Row" + std::to_string(i);
        const Ref<GameObject> row = AddPart(name, window);
        row->AddComponent<Image>();
        row->AddComponent<Button>();
        AddPart(name + "_Text", row)->AddComponent<Text>();
        for (int n = 0; n < 8; n++)
            AddPart(name + "_Icon" + std::to_string(n), row)->AddComponent<Image>();
    }
    window->AddComponent<BenchWindow>();
    // Parks the finished window, so that the first pass already opens a used one. The object, the
    // class and the calls in the loop all go by the name "BenchWindow".
    GameObjectManager::DestroyGameObjectByPool(window);
    for (auto _ : state) {
        UIManager::OpenUIWindow("BenchWindow");
        // Closing is left out of the time, but each pass needs it, so that the next one has
        // something to open.
        state.PauseTiming();
        UIManager::CloseUIWindow("BenchWindow");
        state.ResumeTiming();
    }
    UIManager::DestroyAllUI();
}
BENCHMARK(OpenParkedWindow)->Unit(benchmark::kMicrosecond);

void FrameWith500Tweens(benchmark::State& state) {
    Prepare();
    const Ref<GameObject> top = AddPart("Top", nullptr);
    for (int i = 0; i < 500; i++) {
        const Ref<GameObject> object = AddPart("Thing", top);
        object->AddComponent<Image>();
        // The tweens go back and forth because the library chooses how many frames the loop plays;
        // tweens that ended would make the later frames cheaper.
        const AnimOptions options{.interp = InterpType::OutBack, .repeatType = RepeatType::PingPang};
        // Of the 500, 125 change their alpha, 125 their scale and 250 their position.
        if (i % 4 == 0)
            AnimSystem::TguiAlpha(object, 0.f, 1, options);
        else if (i % 4 == 1)
            AnimSystem::Scale(object, Vector3(0), {1, 1, 1}, options);
        else
            AnimSystem::TguiMove(object, Vector3(0), {300, 200, 0}, options);
    }
    for (auto _ : state)
        FrameLoop::Step(1 / 60.f, false);
    // The tweens go before the objects that they move.
    AnimSystem::ClearAllAnim();
    top->Destroy();
}
BENCHMARK(FrameWith500Tweens)->Unit(benchmark::kMicrosecond);

}  // namespace
