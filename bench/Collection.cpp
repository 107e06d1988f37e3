/*
 * Signs a client in, gives the player 300 cards and opens the collection window twice, with a
 * close in between. The cards must be there before the first opening, because the frames are
 * counted until the grid holds them all. The window of the second opening stays open and is then
 * scrolled.
 */
#include <benchmark/benchmark.h>

#include "bench/support/BenchClient.h"
#include "bench/support/FrameCost.h"
#include "engine/render/WorkClock.h"
#include "engine/scene/FrameLoop.h"
#include "framework/data/tables/DataManager.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/model/player/Player.h"
#include "tests/play/support/PlayFixture.h"

// A collection with 300 cards, all of them owned and on the tab that opens: how long the opening takes up to
// the drawing, and what a frame costs while the grid scrolls. The first opening also creates the widgets.

namespace {

constexpr size_t c_cardCount = 300;

// Clones the rows that match the filter, in turn, under the new keys "Card0" to "Card299", and
// puts each into both the table and the player's cards. At least one row must match, as the modulo
// divides by the number of models.
void OwnManyCards() {
    DataTable& table = *DataManager::GetData("CardData");
    std::vector<SingleData> models;
    for (const std::string& key : table.TableIDs)
        if (table[key].GetString("Profession") == "Hunter" &&
            table[key].GetString("CardType") != "Treasure" && CollectWindow::CanShowCard(table[key]))
            models.push_back(table[key]);
    Player::GetUserData()->cards.clear();
    for (size_t i = 0; i < c_cardCount; ++i) {
        SingleData row = models[i % models.size()];
        row.m_SingleDataKey = Concat("Card", i);
        row.Set("key", row.m_SingleDataKey);
        table.SetData(row);
        Player::GetUserData()->cards.push_back(MakePtr<GameCardInfo>(row.m_SingleDataKey, 0, nullptr));
    }
    CollectWindow::ReSetNewPlayer();
}

// The grid fills over several frames, from the top.
void ReportOpening(benchmark::State& state, const std::string& name) {
    // The clock starts before OpenUI, so the first frame's time includes the opening itself.
    double start = WorkSeconds(), longest = 0, sum = 0;
    const auto window = ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<CollectWindow>();
    // Runs until the grid holds all cards. The limit of one second of summed work ends the loop
    // even if the grid never fills.
    do {
        FrameLoop::Step(1 / 60.f, false);
        const double time = WorkSeconds() - start;
        longest = std::max(longest, time);
        sum += time;
        start += time;
    } while (window->GetGameObject("Content")->GetChildren().size() < c_cardCount && sum < 1);
    state.counters[name + ": longest frame, ms"] = longest * 1000;
    state.counters[name + ": all its frames, ms"] = sum * 1000;
}

void TheCollection(benchmark::State& state) {
    const BenchClient<PlayFixture> client;
    client.SignIn();
    OwnManyCards();
    state.SetLabel("opens in 30 ms; whole frame 16 ms");
    for (auto _ : state) {
        ReportOpening(state, "first opening");
        client.WaitFor<CollectWindow>()->Close(false);
        ReportOpening(state, "next opening");
        const Ref<CollectWindow> window = client.WaitFor<CollectWindow>();
        state.counters["cards"] = double(window->GetGameObject("Content")->GetChildren().size());
        // A share of 0 gives position 1, a share of 1 gives 0.75.
        ReportFrames(state, [&](float share) {
            window->GetScrollRect("Scroll View")->SetVerticalNormalizedPosition(1 - share / 4);
        });
    }
}
// A second iteration would no longer have a first opening and would overwrite the counters of the
// first.
BENCHMARK(TheCollection)->Iterations(1);

}  // namespace
