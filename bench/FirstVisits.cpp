#include <GLES3/gl3.h>
#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "app/Client.h"
#include "bench/support/BenchClient.h"
#include "engine/scene/FrameLoop.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "tests/play/support/FightFixture.h"

// How long a picture stays on the screen because the next one isn't ready, on the way into each screen, where
// its templates, pictures and music are loaded. The game runs at its own pace, and all counts: other threads
// and the driver too. Where the screen is black anyway, nobody sees a longer wait.

namespace {

using Clock = std::chrono::steady_clock;

constexpr std::chrono::duration<double> c_pace(1 / 30.0);  // of the fixtures

struct Longest {
    double shown = 0;
    double black = 0;
};

Clock::time_point frameStart;
bool wasBlack = false;
Longest longest;

bool IsBlack() {
    return CameraFade::GetInstance().GetAlpha() >= 1;
}

void BeginFrame() {
    wasBlack = IsBlack();
    frameStart = Clock::now();
}

void EndFrame() {
    glFinish();
    const std::chrono::duration<double, std::milli> time = Clock::now() - frameStart;
    double& most = wasBlack && IsBlack() ? longest.black : longest.shown;
    most = std::max(most, time.count());
    std::this_thread::sleep_until(frameStart + c_pace);
}

template <class Window>
void Visit(const std::string& button) {
    ClientFixture::Tap(UIManager::GetUI<MainMenuWindow>()->GetGameObject(button));
    ClientFixture::WaitFor<Window>()->Close();
    ClientFixture::Run(1);
}

void LongestWaitForAPicture(benchmark::State& state) {
    setenv("PLAY_DRAWN", "1", 1);
    BenchClient<FightFixture> client;
    Client::Prepare();
    FrameLoop::At(FrameStep::Requests) += &BeginFrame;
    FrameLoop::At(FrameStep::Present) += &EndFrame;
    state.SetLabel("33 ms; 100 ms where the screen is black");
    const auto report = [&](const std::string& name) {
        const auto [shown, black] = std::exchange(longest, {});
        state.counters[name + ", ms"] = shown;
        if (black > 0) state.counters[name + ", black, ms"] = black;
    };
    for (auto _ : state) {
        client.Reaches("LoginStatus");
        report("1 logos and login");
        client.SignIn();
        report("2 main menu");
        Visit<StoreWindow>("Button_Store");
        report("3 store");
        Visit<CollectWindow>("Button_Collect");
        report("4 collection");
        client.StartRun();
        report("5 map");
        client.EnterRoom(MapItemType::LittleMonsters);
        client.WaitUntilIdle();
        report("6 fight");
    }
}
BENCHMARK(LongestWaitForAPicture)->Iterations(1);

}  // namespace
