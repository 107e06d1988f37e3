/*
 * Searches seeded maps for the one with the most paths, writes it into the data of a started run,
 * and measures the map window with it. The run must be started first, because the search
 * overwrites its map data. The window is then built twice, and frames are measured while the
 * scroll position follows the share of the time that has passed.
 */
#include <benchmark/benchmark.h>

#include "bench/support/BenchClient.h"
#include "bench/support/FrameCost.h"
#include "engine/render/WorkClock.h"
#include "engine/scene/FrameLoop.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/map/MapRandomCreator.h"
#include "game/run/map/MapWindow.h"
#include "tests/play/support/RunFixture.h"

// The largest map: its building, over three frames, and a frame while it scrolls from end to end.

namespace {

size_t CountPaths(const MapLayers& layers) {
    size_t count = 0;
    for (const auto& layer : layers)
        for (const Ptr<MapNode>& node : layer)
            count += node->toIDs.size();
    return count;
}

// The one with the most paths that the game's settings give for the first hundred seeds.
void ChooseLargestMap(MapRuntimeData& map) {
    size_t most = 0;
    for (const char* file : {"MapSetting_0", "MapSetting_1", "MapSetting_2"})
        for (int seed = 1; seed <= 100; ++seed) {
            const size_t paths = CountPaths(MapRandomCreator::RandomCreateMap(file, seed));
            // On a tie the first map found stays: of 40, 55 and 55 paths, the second is kept.
            if (paths <= most) continue;
            most = paths;
            map.mapSettingFile = file;
            map.randomSeed = seed;
        }
    // Only the file and the seed of the best map were kept, so its nodes are created here, once
    // the search is over.
    MapDataUtils::CreateMapNodes();
}

double MeasureBuilding() {
    // Closed before the clock starts, so that the time covers only the opening and the three
    // frames after it.
    UIManager::GetUI<MapWindow>()->Close(false);
    const double start = WorkSeconds();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<MapWindow>();
    for (int frame = 0; frame < 3; ++frame)
        FrameLoop::Step(1 / 60.f, false);
    return (WorkSeconds() - start) * 1000;
}

void TheLargestMap(benchmark::State& state) {
    BenchClient<RunFixture> client;
    client.StartRun();
    ChooseLargestMap(*client.ClientRun().mapRuntimeData);
    state.SetLabel("built in 20 ms; own time 1 ms; whole frame 16 ms");
    for (auto _ : state) {
        state.counters["building, with growing pools, ms"] = MeasureBuilding();
        state.counters["building again, ms"] = MeasureBuilding();
        ReportFrames(state, [](float share) { UIManager::GetUI<MapWindow>()->SetScroll(share); });
    }
}
BENCHMARK(TheLargestMap)->Iterations(1);

}  // namespace
