/*
 * Opens treasure chests, picks relics and checks what the hero owns afterwards. A chest starts
 * with its lid shut; Open lifts it and returns the relics once they can be taken, and the last
 * pick leads back to the map by itself. New contents from the server close the window and open
 * another, so references to the old window and its items must be fetched again after
 * WaitForRefill. Server delays and ignored records create the moments in which client and server
 * disagree.
 */
#include "game/fight/stage/GameSceneManager.h"
#include "game/flow/services/ADManager.h"
#include "game/model/rows/FightRows.h"
#include "game/run/chest/ChestItem.h"
#include "game/run/chest/TreasureChestWindow.h"
#include "tests/play/support/RoomFixture.h"

namespace {

class Chest : public RoomFixture {
protected:
    // The object named Close is the lid, and tapping it opens the chest. The relics need the 2.5
    // seconds to come out before they take a tap.
    static std::vector<Ref<ChestItem>> Open(const Ref<TreasureChestWindow>& chest) {
        Tap(chest->GetGameObject("Close"));
        Run(2.5f);
        return ItemsOf<ChestItem>(chest);
    }

    // A second chest arrives, for which the window opens again.
    Ref<TreasureChestWindow> WaitForRefill() {
        // The old window has to be gone first, otherwise WaitFor would find it and return the
        // chest that is being replaced.
        if (!RunUntil([] { return !UIManager::GetUI<TreasureChestWindow>(); }))
            throw Error("the chest stays");
        return WaitFor<TreasureChestWindow>();
    }
};

TEST_F(Chest, OpensAndGivesTheTappedRelic) {
    StartRun();
    EnterRoom(MapItemType::TreasureChest);
    const Ref<TreasureChestWindow> chest = WaitFor<TreasureChestWindow>();
    SavePicture("chest.png");
    EXPECT_FALSE(CanTap(ItemsOf<ChestItem>(chest).at(0)->GetGameObject("btn_Select")));
    Tap(chest->GetGameObject("Close"));
    // Leaving is ignored at this point, as the chest still opens and offers its relics below.
    Tap(chest->GetGameObject("Button_close"));  // nobody has seen the relics yet
    SavePicture("chest_opens.png");
    Run(2.5f);
    const auto relics = ItemsOf<ChestItem>(chest);
    SavePicture("chest_open.png");
    ASSERT_EQ(relics.size(), 3u);
    EXPECT_FALSE(Shows(chest, "Button_AD"));
    // The position is looked up by the relic's icon; the third relic lies to the right.
    EXPECT_NEAR(chest->GetRelicPos(relics[2]->data->m_Icon).x, 408, 1);

    const std::string key = relics[2]->data->m_key;
    Tap(relics[2]->GetGameObject("btn_Select"));
    ExpectBackOnMap();
    EXPECT_EQ(Hero().relicInfos.back()->key, key);
    // The chest's scene is gone together with the window.
    EXPECT_FALSE(GameSceneManager::GetScence());
}

TEST_F(Chest, OnTheLastLevelTakesTwoPicksThatCanBeUndone) {
    StartRun([](ServerRun& run) { run.Data().level = 2; });
    EnterRoom(MapItemType::TreasureChest);
    const auto relics = Open(WaitFor<TreasureChestWindow>());
    const std::vector<std::string> wanted{relics.at(1)->data->m_key, relics.at(2)->data->m_key};
    const size_t before = Hero().relicInfos.size();
    // The second tap on relic 0 takes the first one back, which leaves relic 1 as the single pick.
    // Relic 2 below is then the second pick and completes the choice.
    for (const size_t index : {0u, 0u, 1u})
        Tap(relics[index]->GetGameObject("btn_Select"));
    EXPECT_FALSE(Shows(relics[0], "Picked"));
    EXPECT_TRUE(Shows(relics[1], "Picked"));
    SavePicture("chest_two.png");
    Tap(relics[2]->GetGameObject("btn_Select"));
    ExpectBackOnMap();
    ASSERT_EQ(Hero().relicInfos.size(), before + 2);
    // The relics arrive in the order in which they were picked.
    EXPECT_EQ(Hero().relicInfos[before]->key, wanted[0]);
    EXPECT_EQ(Hero().relicInfos[before + 1]->key, wanted[1]);
}

TEST_F(Chest, OfABossIsRefilledByAnAdvert) {
    StartRun();
    EnterRoom(MapItemType::TreasureChest);
    OnServer([](ServerRun& run) {
        run.GetAccount().mysteryGoods = {"TitanBelt", "GiantHeart", "MirrorShard"};  // enough for two chests
        // Replaces the ordinary chest that is on screen, hence the wait for a refill.
        run.chest.Open(true);
    });
    Ref<TreasureChestWindow> chest = WaitForRefill();
    Open(chest);
    SavePicture("chest_boss.png");
    const Ptr<TreasureChestStart2Client> before = ClientRun().treasureChestData;
    WatchAdvert(chest);
    chest = WaitForRefill();
    // A new data object shows that the advert brought another chest and didn't just reopen the old
    // one.
    ASSERT_NE(ClientRun().treasureChestData, before);
    // Unlike after a pick, the scene stays for the next chest.
    EXPECT_TRUE(GameSceneManager::GetScence());
    const auto relics = Open(chest);
    // The items lie in the order of the keys sent by the server.
    EXPECT_EQ(relics.at(0)->data->m_key, ClientRun().treasureChestData->goodsKeys.at(0));
    Tap(relics[0]->GetGameObject("btn_Select"));
    ExpectBackOnMap();
    // Leaving the boss's chest takes the run to the next level.
    EXPECT_EQ(ClientRun().level, 1);
}

// The line breaks before the server hears of the advert, so it is told after the relogin.
TEST_F(Chest, IsCoveredUntilAnAdvertHasCounted) {
    StartRun();
    WalkTo(MapItemType::TreasureChest);
    OnServer([](ServerRun& run) {
        run.GetAccount().mysteryGoods = {"TitanBelt", "GiantHeart", "MirrorShard"};
        run.chest.Open(true);
    });
    const Ref<TreasureChestWindow> chest = WaitForRefill();
    Open(chest);
    // The advert is watched, but the server doesn't react to the report.
    server->Script([](ServerScript& script) { script.ignore = "ADPlayData2Server"; });
    WatchAdvert(chest);
    // The delay stretches the time between the relogin and the answer about the advert, so that
    // the lid can be watched in between.
    server->Script([](ServerScript& script) { script.delay = 2000; });
    AllowReportsOfACut();
    server->DropConnections();
    const Ptr<GameData> before = Player::GetGameData();
    // The relogin has replaced the run's data once the pointer differs.
    ASSERT_TRUE(RunUntil([&] { return Player::GetGameData() != before; }, 10));
    WaitForFade();
    EXPECT_FALSE(ADManager::IsCoolingTime()) << "the answer came too soon to tell";
    const Ref<GameObject> lid = UIManager::GetUI<TreasureChestWindow>()->GetGameObject("Close");
    bool wasOpen = false;
    ASSERT_TRUE(RunUntil(
        [&] {
            // Looked at before the cooling time in the same check, so a lid that was free for a
            // single check is remembered.
            wasOpen |= CanTap(lid);
            return ADManager::IsCoolingTime();
        },
        10));
    EXPECT_FALSE(wasOpen);
}

TEST_F(Chest, StaysWhenItNoLongerHoldsWhatThePlayerTaps) {
    StartRun();
    EnterRoom(MapItemType::TreasureChest);
    const auto gone = Open(WaitFor<TreasureChestWindow>());
    const size_t before = Hero().relicInfos.size();
    // Holds back the news of the refill, so that the tap still goes to a relic of the old chest.
    server->Script([](ServerScript& script) { script.delay = 500; });
    OnServer([](ServerRun& run) { run.chest.Refill(); });
    Tap(gone.at(0)->GetGameObject("btn_Select"));
    const Ref<TreasureChestWindow> chest = WaitForRefill();
    server->Script([](ServerScript& script) { script.delay = 0; });
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    Run(1);

    // The chest that is still there can refuse a relic, too.
    const auto relics = Open(chest);
    const std::string key = relics.at(0)->data->m_key;
    // Called directly, because a relic that isn't in the chest has no item to tap.
    chest->ChoiceRelic("NoSuchRelic");
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    Run(1);
    Tap(relics[0]->GetGameObject("btn_Select"));
    ExpectBackOnMap();
    // One relic more, so neither of the two refused requests gave anything.
    ASSERT_EQ(Hero().relicInfos.size(), before + 1);
    EXPECT_EQ(Hero().relicInfos.back()->key, key);
}

TEST_F(Chest, SkipsUnknownAndRepeatedRelicsAndCanBeLeftWithNothing) {
    errors.Allow("unknown or repeated relic");
    StartRun();
    EnterRoom(MapItemType::TreasureChest);
    TreasureChestStart2Client broken;
    // One relic remains of the three keys: the second is unknown and the third repeats the first,
    // which makes the two reported errors.
    broken.goodsKeys = {"GoldenIdol", "NoSuchRelic", "GoldenIdol"};
    broken.selectTimes = 0;
    server->Push(broken);
    const Ref<TreasureChestWindow> chest = WaitForRefill();
    EXPECT_EQ(Open(chest).size(), 1u);
    EXPECT_EQ(errors.Count("unknown or repeated relic"), 2);
    const size_t before = Hero().relicInfos.size();
    // With the relics on show the same button does leave the chest, and no relic is handed out.
    Tap(chest->GetGameObject("Button_close"));
    ExpectBackOnMap();
    EXPECT_EQ(Hero().relicInfos.size(), before);
}

}  // namespace
