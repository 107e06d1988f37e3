/*
 * Sets up a mage's fight with all cards in hand, then measures in two steps. First come ordinary
 * frames with effects started again and again, then the longest frame while each of the five cards
 * is played once. The playing comes last because it changes the fight that the first step
 * measures.
 */
#include <benchmark/benchmark.h>

#include "bench/support/BenchClient.h"
#include "bench/support/FrameCost.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "tests/play/support/FightFixture.h"

// A busy fight: ten cards in hand, three enemies, effects running. Then the longest frame while cards are
// played whose effects and sounds have not been used before.

namespace {

const std::vector<std::string> c_cards{"Meteor", "Blizzard", "ChainLightning", "PoisonCloud", "MageArmor"};

void StartBusyFight(FightFixture& client) {
    // The five cards twice over make the hand of ten.
    std::vector<std::string> deck = c_cards;
    deck.insert(deck.end(), c_cards.begin(), c_cards.end());
    client.StartFight({.group = "Jungle_Elite2",
                       .deck = deck,
                       .profession = ProfessionType::Mage,
                       .life = 900,
                       .pet = "Pet_01"});
    client.ChangeFight([](FightData& fight) {
        // Cards drawn already stay in hand and the rest of the deck joins them. The copy has to
        // come before the clear.
        fight.hand.insert(fight.hand.end(), fight.deck.begin(), fight.deck.end());
        fight.deck.clear();
        fight.actionPoints = 30;
        for (const auto& character : fight.characters)
            character->currentHp = character->maxHp = 900;
    });
}

void StartEffects() {
    for (const Ref<CharacterViewBase>& view : ShowManager::fightScene->characterList)
        ShowManager::GetInsatnece().PlayEffect("Fire", "EFX_Hit_Fire", {0, 0, 0}, view);
}

// Each name is played once, since a second copy would find its effects and sounds already used.
// The 120 frames after the drop are measured; the wait that lets the fight settle before the next
// card is not.
double MeasureLongestFrame(FightFixture& client) {
    double longest = 0;
    for (const std::string& card : c_cards) {
        client.DropCard(client.FindInHand(card));
        for (int frame = 0; frame < 120; ++frame)
            longest = std::max(longest, MeasureFrame());
        client.WaitUntilIdle();
    }
    return longest;
}

void ABusyFight(benchmark::State& state) {
    BenchClient<FightFixture> client;
    StartBusyFight(client);
    state.SetLabel("own time 1 ms, at the longest 16 ms; 30 draw calls; whole frame 16 ms");
    for (auto _ : state) {
        // The counter lives in the lambda itself, so effects start at frames 0, 30, 60 and so on.
        ReportFrames(state, [frame = 0](float) mutable {
            if (frame++ % 30 == 0) StartEffects();
        });
        state.counters["playing cards: longest own time, ms"] = MeasureLongestFrame(client);
    }
}
// The fight is set up outside the loop, and the cards can be new only once, so a second iteration
// would measure something else.
BENCHMARK(ABusyFight)->Iterations(1);

}  // namespace
