/*
 * Plays against a scripted server that drops the line, answers slowly, passes over a request or
 * refuses one, and checks that the client leads the player back to a screen that works. The
 * fixture's helpers arm the script first and act afterwards, because a request sent before the
 * arming would be answered as usual. Several tests take the login as complete when Player returns
 * another data object than the one they kept before the cut. Rooms may be built anew by then, so
 * windows and buttons are often looked up again.
 */
#include "framework/util/input/InputManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/RunRequests.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/event/ConditionButtonItem.h"
#include "game/run/event/MiniGameDialogWindow.h"
#include "game/run/minigames/ClickGameWindow.h"
#include "game/run/minigames/TheLuckyRollerWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "network/InputNetworkEvents.h"
#include "network/NetworkManager.h"
#include "tests/play/flow/run/WholeRunFixture.h"

class Reconnection : public WholeRunFixture {
protected:
    // The normal patience. Some tests shorten it to 1 or 3 seconds, so that a missing answer is
    // noticed soon.
    static constexpr std::chrono::seconds c_patience{8};

    // The patience is set through a static function and outlives the fixture object, so a
    // shortened one would pass on to the next test.
    void TearDown() override {
        RunRequests::SetPatience(c_patience);
        WholeRunFixture::TearDown();
    }
    // Cuts the line and waits for a new one, on which the server takes so many milliseconds for an answer.
    void BreakTheLine(int delay) {
        AllowReportsOfACut();
        // Must come before the drop, so that the answer to the login on the new line is already
        // slow.
        SetDelay(delay);
        server->DropConnections();
        // The loss has to be seen first. Without this wait the next one could be met at once by
        // the old connection, which the client still takes for alive.
        ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
        ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    }
    // Looks up the window on each call, so a test can use it both before and after a reconnection
    // that replaces the room.
    static Ref<GameObject> FirstOffer() {
        return ItemsOf<BonfireItem>(WaitFor<BonfireWindow>()).at(0)->GetGameObject();
    }
    // Cuts the line, and expects that the button can't be tapped before the run has come again.
    void ExpectCover(const Ref<GameObject>& button) {
        ASSERT_TRUE(CanTap(button));
        // Kept as a mark: the run has come again once Player returns another object.
        const Ptr<GameData> before = Player::GetGameData();
        BreakTheLine(1500);
        bool wasOpen = false;
        ASSERT_TRUE(RunUntil(
            [&] {
                // Sampled before the condition is judged, so the poll in which the new data
                // arrives counts too. A single moment in which the button is open is enough to
                // fail.
                wasOpen |= CanTap(button);
                return Player::GetGameData() != before;
            },
            10));
        EXPECT_FALSE(wasOpen) << "the tap would go to a room of the past";
        SetDelay(0);
        WaitForFade();
    }
    void SetDelay(int milliseconds) {
        server->Script([=](ServerScript& script) { script.delay = milliseconds; });
    }
    // Each call is good for one request, since the server empties the field when it has passed one
    // over. A test that wants two lost requests has to call it twice.
    void Ignore(const char* request) {
        server->Script([=](ServerScript& script) { script.ignore = request; });
    }
    // Waits until the server has refused it, and closes the message that says so.
    void ExpectRefusalOf(const char* request, const std::function<void()>& act) {
        server->Script([=](ServerScript& script) { script.refuse = request; });
        act();
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
        Run(1);
    }
    // An empty field means that the request did arrive and was dropped on purpose. Gives false if
    // that doesn't happen in time.
    bool HasIgnored() {
        return RunUntil(
            [&] { return server->With([](World& world) { return world.script.ignore.empty(); }); });
    }
    // Without patience, the client would reconnect at once.
    static void ExpectNothingAwaited() {
        // With a patience of zero, a request that still waits is overdue at once and breaks the
        // connection, so one break within the next second gives it away.
        int breaks = 0;
        const InputEventHandle<InputNetworkConnectStatusEvent> count =
            [&](const Ptr<InputNetworkConnectStatusEvent>& e) {
                breaks += e->m_status == NetworkState::ConnectBreak;
            };
        InputManager::AddListener<InputNetworkConnectStatusEvent>(count);
        RunRequests::SetPatience(std::chrono::seconds(0));
        Run(1);
        RunRequests::SetPatience(c_patience);
        // Has to happen before the function returns, because the listener refers to the local
        // counter.
        InputManager::RemoveListener<InputNetworkConnectStatusEvent>(count);
        EXPECT_EQ(breaks, 0);
    }
    static const MapNode& FirstNode() { return *ClientRun().mapRuntimeData->mapNodes.front().front(); }
    void TapNodeInVain() {
        Ignore("GameEnterMapNode2Server");
        TapNode(FirstNode());
    }
};

TEST_F(Reconnection, CoversTheRoomUntilItStandsAgain) {
    StartRun();
    WalkTo(MapItemType::Bonfire);
    ExpectCover(FirstOffer());
    Tap(FirstOffer());
    const Ref<BonfireWindow> window = WaitFor<BonfireWindow>();
    ASSERT_TRUE(RunUntil([&] { return Shows(window, "Button_Exit"); }));
    Tap(window->GetGameObject("Button_Exit"));
    ExpectBackOnMap();

    WalkTo(MapItemType::Event, "Event_Gambler");
    Tap(ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>()).at(0)->GetGameObject());
    ExpectCover(WaitFor<TheLuckyRollerWindow>()->GetGameObject("Button_Start"));
    // The window from before the cut may belong to the room that was replaced, so the wheel is
    // fetched again.
    const Ref<TheLuckyRollerWindow> wheel = WaitFor<TheLuckyRollerWindow>();
    Tap(wheel->GetGameObject("Button_Start"));
    EXPECT_TRUE(RunUntil([&] { return Shows(wheel, "Button_Leave"); }));
}

TEST_F(Reconnection, IsShownAboveTheHand) {
    StartFight({});
    // A minute of delay is far longer than the two seconds played below, so the login stays
    // unanswered and the cover is still up for the picture and the check.
    BreakTheLine(60'000);
    Run(2);
    SavePicture("cover.png");
    EXPECT_FALSE(CanTap(CardContainer::GetInstance()->GetHandCards().at(0)->GetGameObject()));
    SetDelay(0);
}

TEST_F(Reconnection, IsShownAboveTheNameWindow) {
    SignIn();
    ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<ModifyNicknameWindow>();
    const Ref<GameObject> ok = WaitFor<ModifyNicknameWindow>()->GetGameObject("Button_Ok");
    // Shows that the button was open before the cut. Otherwise a button that is closed for another
    // reason would pass the last check.
    ASSERT_TRUE(CanTap(ok));
    BreakTheLine(60'000);
    Run(2);
    SavePicture("cover_naming.png");
    EXPECT_FALSE(CanTap(ok));
    SetDelay(0);
}

TEST_F(Reconnection, LeavesTheSettlementOpen) {
    StartRun();
    // The run ends on the server, without a tap in the client.
    OnServer([](ServerRun& run) { run.GiveUp(); });
    const Ref<LoseWindow> settlement = WaitFor<LoseWindow>();
    Run(4);
    Relogin();
    SavePicture("settlement.png");
    ASSERT_TRUE(UIManager::GetUI<LoseWindow>());
    // Taps the window found before the new login, so that very window must have survived it.
    Tap(settlement->GetGameObject("Btn_OK"));
    EXPECT_TRUE(Reaches("MainStatus"));
}

TEST_F(Reconnection, InTheTalkAfterABossLeadsToWhatHeLeft) {
    StartRun(MakeMighty);
    WalkTo(MapItemType::Boss);
    WinFight();
    WaitFor<StoryTalkWindow>();
    Relogin();
    SavePicture("boss_reward.png");
    SkipReward();
    TakeFirstRelic();
    ExpectBackOnMap();

    StartRun([](ServerRun& run) {
        MakeMighty(run);
        // Puts the second run on the last level, where the talk is followed by the settlement of a
        // won run instead of a reward.
        run.Data().level = 2;
    });
    WalkTo(MapItemType::Boss);
    WinFight();
    WaitFor<StoryTalkWindow>();
    const Ptr<UserData> account = Player::GetUserData();
    BreakTheLine(0);
    // The talk may still be open after the login. It is enough here that the account data is new;
    // ListenUntil then taps through whatever talk is left.
    ASSERT_TRUE(RunUntil([&] { return Player::GetUserData() != account; }));
    Run(1);
    SavePicture("last_boss_talk.png");
    const Ref<LoseWindow> settlement = ListenUntil<LoseWindow>();
    EXPECT_TRUE(Shows(settlement, "Title_Win"));
    Run(4);
    Tap(settlement->GetGameObject("Btn_OK"));
    EXPECT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(IsInSync());
}

// The server gets one more chance on a new connection.
TEST_F(Reconnection, WithoutAnAnswerToTheLoginLeadsToTheLoginScreen) {
    StartRun();
    const Ptr<GameData> before = Player::GetGameData();
    AllowReportsOfACut();
    // Cuts the line and lets the first login on the new one go unanswered.
    const auto breakInVain = [&] {
        Ignore("UserLogin2Server");
        server->DropConnections();
        ASSERT_TRUE(HasIgnored());
    };
    breakInVain();
    // One login was lost, and the next one is answered, so the run comes back without a message.
    ASSERT_TRUE(RunUntil([&] { return Player::GetGameData() != before; }, 5));
    WaitForFade();
    EXPECT_TRUE(CanTap(GamePlayerStateWindow::Instance->GetGameObject("Button_Option")));

    breakInVain();
    // The field is empty again after breakInVain, so this loses the second login as well. Two in a
    // row use up the client's attempts.
    Ignore("UserLogin2Server");
    ASSERT_TRUE(HasIgnored());
    ASSERT_TRUE(Reaches("LoginStatus"));
    SavePicture("login_unanswered.png");
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    SignIn();
    EXPECT_TRUE(Player::GetGameData());
}

TEST_F(Reconnection, HealsARequestWithoutAnAnswerOnce) {
    StartRun();
    // No connection is dropped in this test. The client itself has to give up waiting after a
    // second and reconnect.
    RunRequests::SetPatience(std::chrono::seconds(1));
    AllowReportsOfACut();
    const Ptr<GameData> before = Player::GetGameData();
    TapNodeInVain();
    ASSERT_TRUE(RunUntil([&] { return Player::GetGameData() != before; })) << "the client doesn't reconnect";
    WaitForFade();

    // The same loss a second time is not healed again: a message appears, and the client goes to
    // the menu.
    TapNodeInVain();
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    ASSERT_TRUE(Reaches("MainStatus"));
    RunRequests::SetPatience(c_patience);
    GoToMenuAndContinue();
    TapNode(FirstNode());
    // Leaving GameStatus shows that the node was entered, so this time the request was answered.
    ASSERT_TRUE(RunUntil([] { return !ApplicationStatusManager::IsCurrent<GameStatus>(); }));
}

TEST_F(Reconnection, IsNotCausedByATapThatComesAfterTheAnswer) {
    SignIn();
    SendRecord(NewGameStart2Server());
    const Ref<GameObject> present = WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject();
    Tap(present);
    // The answer has arrived when the present data is gone. The second tap then has nothing left
    // to choose and must not leave a request waiting.
    ASSERT_TRUE(RunUntil([] { return !ClientRun().startPresentData; }));
    Tap(present);
    ExpectNothingAwaited();
}

// The answer to a later request tells that there will be none.
TEST_F(Reconnection, IsNotCausedByARequestThatTheServerPassedOver) {
    StartRun();
    TapNodeInVain();
    // The next request may go out only when this one has been dropped, or the order that the test
    // is about would not be certain.
    ASSERT_TRUE(HasIgnored());
    SendRecord(PlayerGiveUpGame2Server());
    WaitFor<LoseWindow>();
    ExpectNothingAwaited();
}

TEST_F(Reconnection, BringsTheHandWhenTheStartOfAFightIsNotAnswered) {
    StartRun(MakeMighty);
    RunRequests::SetPatience(std::chrono::seconds(3));
    AllowReportsOfACut();
    Ignore("ClientFightStart2Server");
    WalkTo(MapItemType::LittleMonsters);
    // The cards can't come from the lost answer. They appear once the client has run out of
    // patience and fetched the run again.
    ASSERT_TRUE(RunUntil([] { return !CardContainer::GetInstance()->GetHandCards().empty(); }));
    WinFight();

    // A fight that is over gives no answer.
    ListenUntil<RewardItemWindow>();
    GoToMenuAndContinue();
    ExpectNothingAwaited();
    SkipReward();
    ExpectBackOnMap();
}

// The player has no second try at these.
TEST_F(Reconnection, LeadsOnAfterARefusal) {
    StartRun(MakeMighty);
    RunRequests::SetPatience(std::chrono::seconds(3));
    AllowReportsOfACut();
    // Leaving the mini game through Btn_return sends both requests, so each round refuses a
    // different one. Either way the player has to get back to the event.
    for (const char* request : {"MiniGamePlayerOperate2Server", "MiniGameLeave2Server"}) {
        WalkTo(MapItemType::Event, "Event_StuckChest");
        Tap(ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>()).at(0)->GetGameObject());
        const Ref<ClickGameWindow> race = WaitFor<ClickGameWindow>();
        ExpectRefusalOf(request, [&] { Tap(race->GetGameObject("Btn_return")); });
        ASSERT_TRUE(Reaches("EventStatus")) << request;
        Tap(ItemsOf<ConditionButtonItem>(WaitFor<MiniGameDialogWindow>()).back()->GetGameObject());
        ExpectBackOnMap();
    }

    CardContainer& browser = *CardContainer::GetInstance();
    const auto isOffered = [&] { return !browser.allCardItems.empty(); };
    OnServer([](ServerRun& run) { run.Changes().OfferService(GameServiceType::RemoveCard, 3); });
    ASSERT_TRUE(RunUntil(isOffered));
    // Sends a selection without any cards and then clears the browser, so that isOffered turns
    // true again only if the offer is shown anew.
    const auto refuseOffer = [&] {
        SendRecord(GameServiceSelectCards2Server());
        browser.ReceiveManyItems();
    };
    ExpectRefusalOf("GameServiceSelectCards2Server", refuseOffer);
    ASSERT_TRUE(RunUntil(isOffered));
    // The refusal held for one request, so the same selection is accepted now and the offer
    // disappears from the run.
    refuseOffer();
    ASSERT_TRUE(RunUntil([] { return !ClientRun().serviceData; }));

    const auto enterFight = [&] { WalkTo(MapItemType::LittleMonsters); };
    ExpectRefusalOf("ClientFightStart2Server", enterFight);
    ASSERT_TRUE(RunUntil([&] { return !browser.GetHandCards().empty(); }));
}

TEST_F(Reconnection, EndsInTheMenuWhenTheServerRefusesAgain) {
    StartRun();
    RunRequests::SetPatience(std::chrono::seconds(3));
    AllowReportsOfACut();
    const Ptr<GameData> before = Player::GetGameData();
    const auto refuse = [&](const std::function<void()>& act) {
        ExpectRefusalOf("ClientFightStart2Server", act);
    };
    refuse([&] { WalkTo(MapItemType::LittleMonsters); });
    // Nothing is tapped here. The client repeats the start of the fight by itself after the new
    // login, and that request is the one refused.
    refuse([&] { ASSERT_TRUE(RunUntil([&] { return Player::GetGameData() != before; })); });
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    EXPECT_TRUE(Reaches("MainStatus"));
}
