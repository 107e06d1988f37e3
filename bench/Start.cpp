/*
 * Starts a server in this process and a real client on it, then follows a player: first picture,
 * login window, press of the login, main menu. The server starts before the options are filled,
 * since they hold its address. After the menu has appeared, 120 frames are searched for the
 * longest one, and ReportFrames then takes the usual frame.
 */
#include <benchmark/benchmark.h>

#include <chrono>

#include "app/Client.h"
#include "bench/support/FrameCost.h"
#include "engine/scene/FrameLoop.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/meta/start/LoginWindow.h"
#include "localserver/LocalServer.h"
#include "network/NetworkManager.h"
#include "tests/Folders.h"

// How long a player waits, without the times of the logos: until the login can be pressed, and from there to
// the main menu, most of which is the fade. Then what a frame of the menu costs.

namespace {

double Now() {
    const auto time = std::chrono::steady_clock::now().time_since_epoch();
    return std::chrono::duration<double>(time).count();
}

// The condition is checked before each frame, so one that already holds costs no frame. After 30 s
// the wait is given up and the time returned all the same: a figure of about 30 suggests that the
// condition was never met.
double RunUntil(const std::function<bool()>& condition) {
    const double start = Now();
    while (!condition() && Now() - start < 30)
        FrameLoop::Run();
    return Now() - start;
}

void FromTheFirstFrameToTheMenu(benchmark::State& state) {
    LocalServer server({.contentFolder = ContentFolder(), .seed = 1});
    server.Start();
    ClientOptions options;
    options.status = "HotUpdateStatus";
    options.width = 1280;
    options.height = 720;
    options.serverTable = server.GetUrl("/GameServerAreaData.txt");
    options.contentFolder = ContentFolder();
    options.dataFolder = FreshFolder("player");
    state.SetLabel("each wait 2 s; own time 3 ms; 100 draw calls; whole frame 8 ms");
    for (auto _ : state) {
        const double start = Now();
        Client::Start(options);
        Client::Prepare();
        FrameLoop::Run();
        state.counters["wait for the first picture, s"] = Now() - start;
        RunUntil([] { return UIManager::GetUI("LoginWindow") && NetworkManager::IsConnect(); });
        // Counted from the client's start, so it includes the wait for the first picture, while
        // the menu's wait below starts at the press. A login ready after 1.5 s and a menu 0.9 s
        // later give 1.5 and 0.9.
        state.counters["wait for the login, s"] = Now() - start;
        UIManager::GetUI<LoginWindow>()->ClickLoginButtonItem(0);
        state.counters["wait for the menu, s"] =
            RunUntil([] { return bool(UIManager::GetUI("MainMenuWindow")); });
        // The longest and not the median, because a single late frame is what a player notices.
        double longest = 0;
        for (int i = 0; i < 120; i++) {
            const double frameStart = Now();
            FrameLoop::Run();
            longest = std::max(longest, Now() - frameStart);
        }
        state.counters["longest whole frame after that, ms"] = longest * 1000;
        // They pop up after a login.
        if (const Ref<DailyTaskWindow> tasks = UIManager::GetUI<DailyTaskWindow>()) tasks->Close(false);
        ReportFrames(state);
    }
    Client::End();
}
// One pass only: the client starts inside the loop but ends after it.
BENCHMARK(FromTheFirstFrameToTheMenu)->Iterations(1);

}  // namespace
