#include <benchmark/benchmark.h>

#include "bench/FrameCost.h"
#include "engine/render/WorkClock.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/map/MapRandomCreator.h"
#include "game/run/map/MapWindow.h"
#include "tests/play/support/RunFixture.h"

// The largest map is built in under 20 ms of CPU over its three frames, and scrolls at under 1 ms of CPU a
// frame before the GPU.

namespace {

constexpr float c_frameTime = 1 / 60.f;

// A client on the map with the most paths that the game's settings give for the first hundred seeds.
class LargestMap : public RunFixture {
public:
    LargestMap() {
        clientOptions.width = 1280;
        clientOptions.height = 720;
        clientOptions.openLog = false;
        SetUp();
        StartRun();
        MapRuntimeData& map = *ClientRun().mapRuntimeData;
        std::size_t most = 0;
        for (const char* file : {"MapSetting_0", "MapSetting_1", "MapSetting_2"})
            for (int seed = 1; seed <= 100; ++seed) {
                const std::size_t paths = CountPaths(MapRandomCreator::RandomCreateMap(file, seed));
                if (paths <= most) continue;
                most = paths;
                map.mapSettingFile = file;
                map.randomSeed = seed;
            }
        MapDataUtils::CreateMapNodes();
    }
    ~LargestMap() override { TearDown(); }

private:
    void TestBody() override {}

    static std::size_t CountPaths(const MapLayers& layers) {
        std::size_t count = 0;
        for (const auto& layer : layers)
            for (const Ptr<MapNode>& node : layer)
                count += node->toIDs.size();
        return count;
    }
};

double MeasureBuild() {
    UIManager::GetUI<MapWindow>()->Close(false);
    const double start = WorkSeconds();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<MapWindow>();
    for (int frame = 0; frame < 3; ++frame)
        FrameLoop::Step(c_frameTime, false);
    return WorkSeconds() - start;
}

// The updates of a frame, and the client's own share of drawing it.
double MeasureScrolling() {
    constexpr int frames = 60;
    double sum = 0;
    for (int frame = 0; frame < frames; ++frame) {
        const double start = WorkSeconds();
        UIManager::GetUI<MapWindow>()->SetScroll(static_cast<float>(frame) / frames);
        FrameLoop::Step(c_frameTime, false);
        sum += WorkSeconds() - start;
        FrameLoop::Step(c_frameTime);
        sum += CameraPass::GetOwnTime();
    }
    return sum / frames;
}

void BuildAndScrollTheLargestMap(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    const LargestMap client;
    for (auto _ : state) {
        state.counters["first_build_ms"] = MeasureBuild() * 1000;  // the pools still have to grow
        state.counters["build_ms"] = MeasureBuild() * 1000;
        state.counters["scroll_frame_ms"] = MeasureScrolling() * 1000;
        ReportWholeFrame(state);
    }
}
BENCHMARK(BuildAndScrollTheLargestMap)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
