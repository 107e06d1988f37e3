#include <benchmark/benchmark.h>

#include <cstdlib>
#include <ctime>

#include "app/Client.h"
#include "engine/scene/FrameLoop.h"
#include "framework/data/DataManager.h"
#include "framework/ui/Window.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/model/player/Player.h"
#include "tests/Folders.h"

// What it costs to open a collection of 300 cards, all of them owned: below 30 ms of CPU. The cards are
// spread over the professions like the real ones. The first opening also loads the window and creates its
// cards.

namespace {

constexpr std::size_t c_cardCount = 300;

void OwnManyCards() {
    DataTable& table = *DataManager::GetData("CardData");
    const std::vector<std::string> realKeys = table.TableIDs;
    for (std::size_t i = realKeys.size(); i < c_cardCount; ++i) {
        SingleData row = table[realKeys[i % realKeys.size()]];
        row.m_SingleDataKey = Concat("Card", i);
        row.Set("key", row.m_SingleDataKey);
        table.SetData(row);
    }
    const auto player = MakePtr<UserData>();
    for (const std::string& key : table.TableIDs)
        player->cards.push_back(MakePtr<GameCardInfo>(key, 0, nullptr));
    Player::SetUserData(player);
    CollectWindow::InitAllCardData();
}

void StartClient() {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    ClientOptions options;
    options.width = 1280;
    options.height = 720;
    options.contentFolder = ContentFolder();
    options.dataFolder = FreshFolder("player");
    Client::Start(options);
    FrameLoop::Step(1 / 60.f, true);
}

// With its first frame, up to the drawing.
void Open() {
    UIManager::OpenUIWindow<CollectWindow>();
    FrameLoop::Step(1 / 60.f, false);
}

void OpenTheCollection(benchmark::State& state) {
    StartClient();
    OwnManyCards();
    const std::clock_t start = std::clock();
    Open();
    state.counters["first_ms"] = 1000.0 * static_cast<double>(std::clock() - start) / CLOCKS_PER_SEC;
    state.counters["items"] = static_cast<double>(UIManager::GetUI<CollectWindow>()->GetItems().size());
    for (auto _ : state) {
        state.PauseTiming();
        UIManager::CloseUIWindow<CollectWindow>(false);
        state.ResumeTiming();
        Open();
    }
    Client::End();
}
BENCHMARK(OpenTheCollection)->Iterations(20)->Unit(benchmark::kMillisecond);

}  // namespace
