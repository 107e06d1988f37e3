#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/RunRequests.h"
#include "game/model/map/MapDataUtils.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/support/RoomFixture.h"

class Reconnection : public RoomFixture {
protected:
    void TearDown() override {
        RunRequests::SetPatience(std::chrono::seconds(8));
        RoomFixture::TearDown();
    }
    // Cuts the line and waits for a new one, on which the server takes its time.
    void BreakTheLine() {
        AllowReportsOfACut();
        server->Script([](ServerScript& script) { script.delay = 1500; });
        server->DropConnections();
        ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
        ASSERT_TRUE(RunUntil([] { return NetworkManager::IsConnect(); }));
    }
    static Ref<GameObject> FirstOffer() {
        return ItemsOf<BonfireItem>(WaitFor<BonfireWindow>()).at(0)->GetGameObject();
    }
    static const MapNode& FirstNode() { return *ClientRun().mapRuntimeData->mapNodes.front().front(); }
    void TapNodeInVain() {
        server->Script([](ServerScript& script) { script.ignore = "GameEnterMapNode2Server"; });
        TapNode(FirstNode());
    }
};

TEST_F(Reconnection, CoversTheRoomUntilItStandsAgain) {
    StartRun();
    WalkTo(MapItemType::Bonfire);
    const Ref<GameObject> offer = FirstOffer();
    ASSERT_TRUE(CanTap(offer));
    const Ptr<GameData> before = Player::GetGameData();
    BreakTheLine();
    bool wasOpen = false;
    ASSERT_TRUE(RunUntil(
        [&] {
            wasOpen |= CanTap(offer);
            return Player::GetGameData() != before;
        },
        10));
    EXPECT_FALSE(wasOpen) << "the tap would go to a room of the past";
    server->Script([](ServerScript& script) { script.delay = 0; });
    WaitForFade();
    ASSERT_TRUE(CanTap(FirstOffer()));
    Tap(FirstOffer());
    const Ref<BonfireWindow> window = WaitFor<BonfireWindow>();
    ASSERT_TRUE(RunUntil([&] { return Shows(window, "Button_Exit"); }));
    Tap(window->GetGameObject("Button_Exit"));
    ExpectBackOnMap();
}

TEST_F(Reconnection, IsShownAboveTheHand) {
    StartFight({});
    BreakTheLine();
    Run(2);
    SavePicture("cover.png");
    EXPECT_FALSE(CanTap(CardContainer::GetInstance()->GetHandCards().at(0)->GetGameObject()));
    server->Script([](ServerScript& script) { script.delay = 0; });
}

TEST_F(Reconnection, HealsARequestWithoutAnAnswerOnce) {
    StartRun();
    RunRequests::SetPatience(std::chrono::seconds(1));
    AllowReportsOfACut();
    const Ptr<GameData> before = Player::GetGameData();
    TapNodeInVain();
    ASSERT_TRUE(RunUntil([&] { return Player::GetGameData() != before; })) << "the client doesn't reconnect";
    WaitForFade();

    TapNodeInVain();
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    ASSERT_TRUE(Reaches("MainStatus"));
    GoToMenuAndContinue();
    TapNode(FirstNode());
    ASSERT_TRUE(RunUntil([] { return !ApplicationStatusManager::IsCurrent<GameStatus>(); }));
}
