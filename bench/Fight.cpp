#include <benchmark/benchmark.h>

#include <cstdlib>

#include "bench/FrameCost.h"
#include "engine/render/WorkClock.h"
#include "game/fight/cards/CardItem.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "tests/play/support/FightFixture.h"

// A busy fight at 1280x720: ten cards in hand, three enemies, effects running. The aims are below 1 ms of our
// own time and 30 draw calls a frame, and no frame above 16 ms of our own time, also when an effect or sound
// is first used.

namespace {

constexpr float c_frame = 1 / 60.0f;

class BusyFight : public FightFixture {
public:
    BusyFight() {
        clientOptions.width = 1280;
        clientOptions.height = 720;
        clientOptions.openLog = false;
        SetUp();
        std::vector<std::string> deck;
        for (int copy = 0; copy < 2; ++copy)
            deck.insert(deck.end(), {"Meteor", "Blizzard", "ChainLightning", "PoisonCloud", "MageArmor"});
        StartFight({.group = "Jungle_Elite2",
                    .deck = deck,
                    .profession = ProfessionType::Mage,
                    .life = 900,
                    .pet = "Pet_01"});
        ChangeFight([](FightData& fight) {
            fight.hand.insert(fight.hand.end(), fight.deck.begin(), fight.deck.end());
            fight.deck.clear();
            fight.actionPoints = 30;
            for (const auto& character : fight.characters)
                character->currentHp = character->maxHp = 900;
        });
    }
    ~BusyFight() override { TearDown(); }

private:
    void TestBody() override {}
};

// In milliseconds, without the graphics driver's share.
double OwnTimeOfFrame() {
    const double before = WorkSeconds();
    FrameLoop::Step(c_frame, false);
    const double update = WorkSeconds() - before;
    FrameLoop::Step(0);
    return (update + CameraPass::GetOwnTime()) * 1000;
}

void StartEffects() {
    for (const Ref<CharacterViewBase>& view : ShowManager::fightScene->characterList)
        ShowManager::GetInsatnece().PlayEffect("Fire", "EFX_Hit_Fire", {0, 0, 0}, view);
}

void TenCardsAndThreeEnemies(benchmark::State& state) {
    setenv("SDL_VIDEODRIVER", "offscreen", 0);
    setenv("ALSOFT_DRIVERS", "null", 0);
    BusyFight fight;
    for (auto _ : state) {
        StartEffects();
        ReportWholeFrame(state);

        constexpr int frames = 120;
        double sum = 0;
        int mostDrawCalls = 0;
        for (int i = 0; i < frames; ++i) {
            if (i % 30 == 0) StartEffects();
            sum += OwnTimeOfFrame();
            mostDrawCalls = std::max<int>(mostDrawCalls, CameraPass::GetDrawCallCount());
        }
        state.counters["frame_ms"] = sum / frames;
        state.counters["draw_calls"] = mostDrawCalls;

        double longest = 0;
        for (const char* card : {"Meteor", "Blizzard", "ChainLightning", "PoisonCloud", "MageArmor"}) {
            FightFixture::DropCard(FightFixture::FindInHand(card));
            for (int i = 0; i < frames; ++i)
                longest = std::max(longest, OwnTimeOfFrame());
            fight.WaitUntilIdle();
        }
        state.counters["longest_frame_ms"] = longest;
    }
}
BENCHMARK(TenCardsAndThreeEnemies)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
