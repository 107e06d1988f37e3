#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include "bench/support/BenchClient.h"
#include "engine/render/CameraPass.h"
#include "engine/render/WorkClock.h"
#include "engine/scene/FrameLoop.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "tests/play/support/FightFixture.h"

// The longest frame on the way into each screen, where its templates, pictures and music are loaded. It is
// the main thread's time, with the driver's uploads.

namespace {

double frameStart = 0;
double longest = 0;

void BeginFrame() {
    frameStart = WorkSeconds();
}

// The fixtures don't draw the frames that they play.
void EndFrame() {
    CameraPass::Draw();
    longest = std::max(longest, WorkSeconds() - frameStart);
    glFinish();
}

template <class Window>
void Visit(const std::string& button) {
    ClientFixture::Tap(UIManager::GetUI<MainMenuWindow>()->GetGameObject(button));
    ClientFixture::WaitFor<Window>()->Close();
    ClientFixture::Run(1);
}

void LongestFrameOfAFirstVisit(benchmark::State& state) {
    BenchClient<FightFixture> client;
    FrameLoop::At(FrameStep::Requests) += &BeginFrame;
    FrameLoop::At(FrameStep::GuiEnd) += &EndFrame;
    const auto report = [&](const char* name) { state.counters[name] = std::exchange(longest, 0) * 1000; };
    for (auto _ : state) {
        client.Reaches("LoginStatus");
        report("1 logos and login, ms");
        client.SignIn();
        report("2 main menu, ms");
        Visit<StoreWindow>("Button_Store");
        report("3 store, ms");
        Visit<CollectWindow>("Button_Collect");
        report("4 collection, ms");
        client.StartRun();
        report("5 map, ms");
        client.EnterRoom(MapItemType::LittleMonsters);
        client.WaitUntilIdle();
        report("6 fight, ms");
    }
}
BENCHMARK(LongestFrameOfAFirstVisit)->Iterations(1);

}  // namespace
