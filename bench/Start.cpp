#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>

#include "app/Client.h"
#include "bench/FrameCost.h"
#include "engine/render/CameraPass.h"
#include "engine/render/WorkClock.h"
#include "engine/scene/FrameLoop.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "game/meta/start/LoginWindow.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "tests/Folders.h"

// How long a player waits, without the times of the logos: until the login can be pressed (below 2 s) and
// from there to the main menu (below 2 s, most of it the fade). Then what a frame of the menu costs: below 3
// ms of our own time and 100 draw calls, and below 12 ms in all on a software renderer.

namespace {

double Now() {
    const auto time = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(time).count();
}

double RunUntil(const std::function<bool()>& condition) {
    const double start = Now();
    while (!condition() && Now() - start < 30)
        FrameLoop::Run();
    return Now() - start;
}

void FromTheFirstFrameToTheMenu(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    LocalServer server({.contentFolder = ContentFolder(), .seed = 1});
    server.Start();
    ClientOptions options;
    options.status = "HotUpdateStatus";
    options.width = 1280;
    options.height = 720;
    options.serverTable = server.GetUrl("/GameServerAreaData.txt");
    options.contentFolder = ContentFolder();
    options.dataFolder = FreshFolder("player");
    for (auto _ : state) {
        const double start = Now();
        Client::Start(options);
        RunUntil([] { return UIManager::GetUI("LoginWindow") && NetworkManager::IsConnect(); });
        state.counters["login_s"] = Now() - start;
        UIManager::GetUI<LoginWindow>()->ClickLoginButtonItem(0);
        state.counters["menu_s"] =
            RunUntil([] { return static_cast<bool>(UIManager::GetUI("MainMenuWindow")); });
        double longest = 0;
        for (int i = 0; i < 120; i++) {
            const double frameStart = Now();
            FrameLoop::Run();
            longest = std::max(longest, Now() - frameStart);
        }
        state.counters["longest_early_frame_ms"] = longest * 1000;
        const double before = WorkSeconds();
        for (int i = 0; i < 300; i++)
            FrameLoop::Step(1 / 60.0f, false);
        const double frame = (WorkSeconds() - before) / 300;
        FrameLoop::Step(1 / 60.0f);
        state.counters["frame_ms"] = (frame + CameraPass::GetOwnTime()) * 1000;
        ReportWholeFrame(state);
    }
    Client::End();
}
BENCHMARK(FromTheFirstFrameToTheMenu)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
