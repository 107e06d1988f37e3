/*
 * Signs in, opens the store on the card bags and lets it run before the measuring, so that the
 * opening is not in the figures.
 */
#include <benchmark/benchmark.h>

#include "bench/support/BenchClient.h"
#include "bench/support/FrameCost.h"
#include "game/meta/store/StoreWindow.h"
#include "tests/play/support/PlayFixture.h"

// The store on its fullest tab, with all its model views.

namespace {

void TheStore(benchmark::State& state) {
    const BenchClient<PlayFixture> client;
    client.SignIn();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<StoreWindow>()->PlayChangBluePlankAnim(
        ProductsType::CardBag, false);
    client.Run(2);
    state.SetLabel("own time 1 ms; whole frame 16 ms");
    for (auto _ : state) {
        state.counters["model views"] = double(UIModelShowTool::GetModelShowList().size());
        ReportFrames(state);
    }
}
// One pass is enough, as ReportFrames plays its own 240 frames and reports through counters.
BENCHMARK(TheStore)->Iterations(1);

}  // namespace
