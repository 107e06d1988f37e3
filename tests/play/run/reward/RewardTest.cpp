/*
 * Wins a fight and then works through the list of rewards: taking rows, choosing or redrawing
 * cards, skipping the rest. The rows on screen, the offer in the client's run and the hero's
 * belongings are compared after each step. Rows disappear as they are taken, so they are collected
 * afresh for every look, and an index counts only among those still there.
 */
#include "game/run/reward/RewardItem.h"
#include "game/run/reward/RewardItemWindow.h"
#include "tests/play/support/RoomFixture.h"

namespace {

class Reward : public RoomFixture {
protected:
    void WinAFight(const std::string& group = "Jungle_2") {
        // So much strength ends the fight quickly with the three attack cards. The pet's count is
        // set to 0 so that a reward restoring it shows up later.
        StartFight({.group = group,
                    .deck = {"Slashing", "Slashing", "Slashing"},
                    .pet = "Pet_01",
                    .prepare = [](ServerRun& run) {
                        run.Data().roleInfo->strength = 500;
                        run.Data().roleInfo->pet->remainCount = 0;
                    }});
        PlayToEnd();
        WaitForList();
    }
    void WaitForList() {
        window = WaitFor<RewardItemWindow>();
        // Gives the rows time to come in before they are counted or tapped.
        Run(3.5f);
    }
    std::vector<Ref<RewardItem>> Rows() const { return ItemsOf<RewardItem>(window); }
    void TapRow(size_t index) { Tap(Rows().at(index)->GetGameObject("Image_BG")); }
    static RewardItemsData& Offer() { return *ClientRun().rewardData->rewardItemsData; }

    Ref<RewardItemWindow> window;
};

TEST_F(Reward, TakingEveryRowLeadsBackToTheMap) {
    WinAFight();
    ASSERT_EQ(Rows().size(), 2u);
    // Changes the server's offer only. The client goes on showing two rows, even after a trip to
    // the menu, and gets the third with the login.
    OnServer([](ServerRun& run) { run.Data().rewardData->rewardItemsData->petRemainRecover = 1; });
    SavePicture("reward.png");
    OptionWindow::OpenWindow();  // as the list of the deck does
    Tap(WaitFor<OptionWindow>()->GetGameObject("Btn_save"));
    ASSERT_TRUE(Reaches("MainStatus"));
    GoToMenuAndContinue();
    WaitForList();
    ASSERT_EQ(Rows().size(), 2u);
    Relogin();
    WaitForList();
    SavePicture("reward_three.png");
    ASSERT_EQ(Rows().size(), 3u);

    // Worked out before the tap, because taking the row changes both the hero's money and the
    // offer.
    const int money = Hero().money + Offer().money;
    TapRow(0);
    ASSERT_TRUE(RunUntil([&] { return Rows().size() == 2; }));
    EXPECT_EQ(Hero().money, money);
    Run(0.1f);
    // Index 0 again: the money row is gone and the cards have moved up. The third tap finds the
    // pet's row in the same way.
    TapRow(0);
    WaitFor<SelectCardWindow>();
    SavePicture("picker_reward.png");
    const Ptr<GameCardInfo> card = PickFirstCard();
    ASSERT_TRUE(RunUntil([&] { return Rows().size() == 1; }));
    EXPECT_EQ(Hero().cardInfos.back()->key, card->key);
    Run(0.1f);
    TapRow(0);
    ExpectBackOnMap();
    EXPECT_EQ(Hero().pet->remainCount, 1);
}

TEST_F(Reward, AnAdvertDealsOtherCardsAndTheRestCanBeSkipped) {
    WinAFight();
    const size_t deck = Hero().cardInfos.size();
    const int money = Hero().money + Offer().money;  // it is taken along
    // Kept to recognise the new offer: the advert brings other card objects, so the first one
    // differs as soon as the answer has arrived.
    const Ptr<GameCardInfo> before = Offer().cardIDs.at(0);
    TapRow(1);
    WatchAdvert(WaitFor<SelectCardWindow>());
    ASSERT_TRUE(RunUntil([&] { return Offer().cardIDs.at(0) != before; }));
    Run(1);
    EXPECT_EQ(WaitFor<SelectCardWindow>()->GetCardItems().at(0)->gameCardInfo, Offer().cardIDs.at(0));
    RewardItemData2Client late;
    // Copied while the cards are still on offer. Sent after the row has been given up, it plays an
    // answer that arrives too late.
    late.rewardItemsData = MakePtr<RewardItemsData>(Offer());
    CancelPicker();
    ASSERT_TRUE(RunUntil([&] { return Rows().size() == 1; }));
    EXPECT_TRUE(Offer().cardIDs.empty());

    // New data doesn't repeat a row that is gone.
    server->Push(late);
    // Waits until the late data has reached the client's run. Without that, the row count would be
    // checked before there was anything to go wrong.
    ASSERT_TRUE(RunUntil([&] { return !Offer().cardIDs.empty(); }));
    EXPECT_EQ(Rows().size(), 1u);
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());

    Tap(window->GetGameObject("Button_GiveUpReward"));
    ExpectBackOnMap();
    EXPECT_EQ(Hero().cardInfos.size(), deck);
    // Giving up skips the cards but not the money, so the sum includes the offer's share.
    EXPECT_EQ(Hero().money, money);
}

TEST_F(Reward, TheRowStaysWhenThePickedCardIsNoLongerOffered) {
    WinAFight();
    const size_t deck = Hero().cardInfos.size();
    TapRow(1);
    WaitFor<SelectCardWindow>();
    server->Script([](ServerScript& script) { script.delay = 500; });
    // The slow answer leaves the old cards on screen while the server already offers others. The
    // pick therefore names a card that the server no longer knows, and is refused.
    OnServer([](ServerRun& run) { run.fight.RefreshReward(); });
    PickFirstCard();
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    SavePicture("picker_refused.png");
    server->Script([](ServerScript& script) { script.delay = 0; });
    EXPECT_EQ(Rows().size(), 2u);
    const Ptr<GameCardInfo> card = PickFirstCard();  // the new cards are there
    ASSERT_TRUE(RunUntil([&] { return Rows().size() == 1; }));
    // Exactly one more: the refused pick must not have left a card in the deck.
    EXPECT_EQ(Hero().cardInfos.size(), deck + 1);
    EXPECT_EQ(Hero().cardInfos.back()->key, card->key);
}

TEST_F(Reward, ARelicOfAnEliteArrivesOnTheMap) {
    WinAFight("Jungle_Elite");
    // Counted after the victory and before the list is left, so the relic must come with leaving
    // it, even though the rows were given up.
    const size_t relics = Hero().relicInfos.size();
    Tap(window->GetGameObject("Button_GiveUpReward"));
    ASSERT_TRUE(RunUntil([&] { return Hero().relicInfos.size() == relics + 1; }));
    Run(0.8f);
    SavePicture("elite_relic.png");
    ExpectBackOnMap();
    SavePicture("elite_relic_map.png");
}

}  // namespace
