/*
 * Plays the small games that an event can lead to: a tapping race, a wheel and a card trick. Each
 * is entered through an option of its event and ends at a named page of that event, and the hero's
 * relics or cards then show whether the result was really granted. Some tests put a game's saved
 * state on the server and log in again, to see how the game takes up from there.
 */
#include <cmath>

#include "game/cards/hand/CardItem.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/map/MapWindow.h"
#include "game/run/minigames/ClickGameWindow.h"
#include "game/run/minigames/LuckyChooseCardWindow.h"
#include "game/run/minigames/TheLuckyRollerWindow.h"
#include "tests/play/run/event/EventFixture.h"

namespace {

class MiniGame : public EventFixture {
protected:
    // Takes the event's first option and returns the window it opens. Window has to be named by
    // the caller, since it can't be deduced from the event's name.
    template <class Window>
    Ref<Window> Start(const std::string& event) {
        Enter(event);
        Choose(0);
        return WaitFor<Window>();
    }

    // From a real event node, so that a relogin returns to the game, with this as its state.
    void ReloginInto(const std::string& event, const std::string& state) {
        WalkTo(MapItemType::Event, event);
        dialog = WaitFor<MiniGameDialogWindow>();
        Choose(0);
        ASSERT_TRUE(Reaches("MiniGameStatus"));
        // The state is written only once the game is running, so that it replaces the state the
        // game began with. The login then makes the client build the game from these bytes.
        OnServer([&](ServerRun& run) {
            run.Data().eventData->eventRuntimeData->miniGameDataBytes.assign(state.begin(), state.end());
        });
        Relogin();
    }
};

TEST_F(MiniGame, FastTapsWinTheRaceAndIdlenessLosesIt) {
    StartRun();
    const size_t relics = Hero().relicInfos.size();
    Ref<ClickGameWindow> race = Start<ClickGameWindow>("Event_StuckChest");
    Run(0.5f);
    // The title is read before every tap, so the loop stops with the one that wins. The limit of
    // 60 ends the test if taps don't move the race.
    for (int taps = 0; TextOf(race, "Title") != Localize("UI/MiniGameWindow/Succeed"); ++taps) {
        ASSERT_LT(taps, 60);
        if (taps == 8) SavePicture("click.png");
        Tap(race->GetGameObject("Btn_Click"));
    }
    FinishAt("StuckChest_1");
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);

    race = Start<ClickGameWindow>("Event_StuckChest");
    // Nobody taps this time, so the race has to run out by itself. The relic count below stays at
    // one more than at the start, which shows that losing grants nothing.
    ASSERT_TRUE(RunUntil([&] { return TextOf(race, "Title") == Localize("UI/MiniGameWindow/Faild"); }));
    EXPECT_EQ(race->GetValue(), 0);
    FinishAt("StuckChest_2");
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);
    // 75.9 seconds are one minute and 15 whole seconds. The fraction is cut off; rounding would
    // give 01:16.
    EXPECT_EQ(ClickGameWindow::GetTime(75.9f), "01:15");
}

TEST_F(MiniGame, GivingUpTheRaceReportsOnceAndWaitsForASlowServer) {
    StartRun();
    const Ref<ClickGameWindow> race = Start<ClickGameWindow>("Event_StuckChest");
    int answers = 0;
    // Counts the server's answers and so the reports that were sent. It has to listen before the
    // first tap.
    race->AddEventListener<MiniGamePlayerOperate2Client>([&] { ++answers; });
    server->Script([](ServerScript& script) { script.delay = 1000; });
    // With the answer held back, the window is still open for the second tap, which must not send
    // another report.
    Tap(race->GetGameObject("Btn_return"));
    Tap(race->GetGameObject("Btn_return"));
    Run(2);
    EXPECT_EQ(TextOf(race, "Title"), Localize("UI/MiniGameWindow/Faild"));
    server->Script([](ServerScript& script) { script.delay = 0; });
    FinishAt("StuckChest_2");
    EXPECT_EQ(answers, 1);
}

TEST_F(MiniGame, ARaceThatWasWonBeforeARelogInEndsByItself) {
    StartRun();
    const size_t relics = Hero().relicInfos.size();
    // The saved state already carries its end, so no tap is made. The race still has to lead to
    // the page of a win and hand out its relic once.
    ReloginInto("Event_StuckChest", R"({"difficultyLevel":55,"endState":1})");
    FinishAt("StuckChest_1");
    EXPECT_EQ(Hero().relicInfos.size(), relics + 1);
}

TEST_F(MiniGame, TheWheelCanBeSpunInEveryEvent) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 100; });
    // The second visit shows that nothing is left of the first: the wheel must again offer its
    // start and hide the way out until it has stopped.
    for (int visit = 0; visit < 2; ++visit) {
        const Ref<TheLuckyRollerWindow> wheel = Start<TheLuckyRollerWindow>("Event_Gambler");
        if (visit == 0) SavePicture("roller.png");
        EXPECT_FALSE(Shows(wheel, "Button_Leave"));
        Tap(wheel->GetGameObject("Button_Start"));
        ASSERT_TRUE(RunUntil([&] { return Shows(wheel, "Button_Leave"); }));
        EXPECT_FALSE(Shows(wheel, "Button_Start"));
        Run(2);
        SavePicture(Concat("roller_stopped_", visit, ".png"));
        Tap(wheel->GetGameObject("Button_Leave"));
        FinishAt("Gambler_1");
    }
}

TEST_F(MiniGame, TheCardPickedAfterTheShuffleJoinsTheDeck) {
    StartRun();
    const Ref<LuckyChooseCardWindow> game = Start<LuckyChooseCardWindow>("Event_CardTrick");
    SavePicture("cards.png");
    // A copy of the list, so that each index keeps naming the same card while the places change
    // and after the container has been emptied.
    const std::vector<Ref<CardItem>> cards = CardContainer::GetInstance()->allCardItems;
    ASSERT_EQ(cards.size(), 5u);
    const auto places = [&] {
        std::vector<long> xs;
        // Rounded to whole pixels, so that a card back on a place compares equal in spite of small
        // float errors.
        for (const Ref<CardItem>& card : cards)
            xs.push_back(std::lround(ScreenPoint(card->GetGameObject()).x));
        return xs;
    };
    const std::vector<long> dealt = places();
    EXPECT_FALSE(CanTap(cards[1]->GetGameObject()));
    Run(5);
    SavePicture("cards_shuffled.png");
    // Each swap turns an even arrangement into an odd one or the reverse. After five the
    // arrangement is odd, and the original order is even.
    EXPECT_NE(places(), dealt);  // five swaps can't cancel out
    EXPECT_THAT(places(), testing::UnorderedElementsAreArray(dealt));

    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Map"));
    const Ref<MapWindow> map = WaitFor<MapWindow>();
    Run(1);
    SavePicture("cards_under_map.png");
    // The shuffle is over and the cards could be picked, so only the map above them may keep the
    // tap away.
    EXPECT_FALSE(CanTap(cards[1]->GetGameObject()));
    Tap(map->GetGameObject("Button_Return"));
    Run(1);

    // Read before the tap, as the pick ends the game and clears its cards.
    const std::string key = cards[1]->chooseCardInfo->key;
    Tap(cards[1]->GetGameObject());
    // The window gives the place relative to its root, so the root's own place is taken off the
    // card's. Two pixels of difference are allowed.
    EXPECT_NEAR(game->GetCardPackagePos(key).x,
                ScreenPoint(cards[1]->GetGameObject()).x - ScreenPoint(game->m_uiRoot).x, 2);
    Run(2);
    SavePicture("cards_picked.png");
    FinishAt("CardTrick_1");
    EXPECT_EQ(Hero().cardInfos.back()->key, key);
    EXPECT_TRUE(CardContainer::GetInstance()->allCardItems.empty());
}

TEST_F(MiniGame, ADealWithoutUsableCardsCanBeLeft) {
    errors.Allow("NoSuchCard");
    StartRun();
    // The only card dealt has a key that names no card. With nothing to pick, the game must still
    // offer its way out and finish the event.
    ReloginInto("Event_CardTrick", R"({"allCards":[{"key":"NoSuchCard"}],"maxSelectNum":1})");
    const Ref<LuckyChooseCardWindow> game = WaitFor<LuckyChooseCardWindow>();
    Run(6);
    Tap(game->GetGameObject("Button_Leave"));
    FinishAt("CardTrick_1");
}

}  // namespace
