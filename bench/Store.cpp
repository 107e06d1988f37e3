#include <benchmark/benchmark.h>

#include <cstdlib>

#include "bench/FrameCost.h"
#include "engine/render/WorkClock.h"
#include "game/meta/store/StoreWindow.h"
#include "tests/play/support/PlayFixture.h"

// The open store, with its 16 model views, costs under 1 ms of CPU a frame before the GPU.

namespace {

// A signed-in client on the store's fullest tab.
class OpenStore : public PlayFixture {
public:
    OpenStore() {
        clientOptions.width = 1280;
        clientOptions.height = 720;
        SetUp();
        SignIn();
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        while (status->GetUIListCount() > 1)  // notices, daily tasks
            status->CloseUI(status->GetStatusTopUIWindow(), false);
        status->OpenUI<StoreWindow>()->PlayChangBluePlankAnim(ProductsType::CardBag, false);
        Run(2);
    }
    ~OpenStore() override { TearDown(); }

private:
    void TestBody() override {}
};

void ShowTheStore(benchmark::State& state) {
    constexpr int frames = 60;
    constexpr float frameTime = 1 / 60.f;
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    const OpenStore client;
    for (auto _ : state) {
        // The updates of a frame, and the client's own share of drawing it.
        double sum = 0;
        for (int frame = 0; frame < frames; ++frame) {
            const double start = WorkSeconds();
            FrameLoop::Step(frameTime, false);
            sum += WorkSeconds() - start;
            FrameLoop::Step(frameTime);
            sum += CameraPass::GetOwnTime();
        }
        state.counters["frame_ms"] = sum / frames * 1000;
        state.counters["model_views"] = static_cast<double>(UIModelShowTool::GetModelShowList().size());
        ReportWholeFrame(state);
    }
}
BENCHMARK(ShowTheStore)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
