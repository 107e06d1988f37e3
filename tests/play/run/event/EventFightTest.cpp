/*
 * Plays the fight inside a story event to two different ends, victory and flight, and compares the
 * hero's relic count with the one noted before the event. Both tests enter through
 * DefendTheCaravan, which fixes the deck first, and end on different result pages.
 */
#include "game/run/end/WinWindow.h"
#include "game/run/reward/RewardItemWindow.h"
#include "tests/play/run/event/EventFixture.h"

namespace {

class EventFight : public EventFixture {
protected:
    // With a deck of that one card, and the strength to win with a hit.
    void DefendTheCaravan(const std::string& card) {
        StartRun([&](ServerRun& run) {
            run.Data().roleInfo->strength = 500;
            // The cards are swapped in place and take over the old ids, so the deck keeps its size
            // and its ids.
            for (Ptr<GameCardInfo>& held : run.Data().roleInfo->cardInfos) {
                const int id = held->id;
                held = run.Changes().MakeCard(card, 0);
                held->id = id;
            }
        });
        // Counted once the run has begun, so relics it starts with don't disturb the comparison.
        relics = Hero().relicInfos.size();
        Enter("Event_Caravan");
        Choose(0);
        ASSERT_TRUE(Reaches("FightStatus"));
        WaitUntilIdle();
    }

    size_t relics = 0;
};

TEST_F(EventFight, AVictoryLeadsOverTheRewardToThePresent) {
    DefendTheCaravan("Slashing");
    PlayToEnd();
    const Ref<RewardItemWindow> reward = WaitFor<RewardItemWindow>();
    Run(3.5f);
    Tap(reward->GetGameObject("Button_GiveUpReward"));
    FinishAt("Caravan_1");
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);
}

TEST_F(EventFight, FleeingEarnsNothing) {
    DefendTheCaravan("Retreat");
    DropCard(FindInHand("Retreat"));
    const Ref<WinWindow> escaped = WaitFor<WinWindow>();
    Run(3);
    Tap(escaped->GetGameObject("Btn_OK"));
    FinishAt("Caravan_3");
    EXPECT_EQ(Hero().relicInfos.size(), relics);
}

}  // namespace
