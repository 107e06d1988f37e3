/*
 * Plays the advert button in the store, in the shop, at the card reward and at a boss's chest
 * through one shared course. It starts with a declined and a failed advert, goes on with
 * successful ones up to the limit, and ends with a tap beyond it. After each success the reward
 * must have changed and the counter must have gone up by one, and the cooldown is sat out before
 * the next advert. Each test supplies a Place, which says how to find the window and how to put
 * its reward into words.
 */
#include "base/GameTime.h"
#include "framework/data/config/IniConfigToolManager.h"
#include "game/flow/services/ADManager.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/rows/FightRows.h"
#include "game/run/reward/RewardItem.h"
#include "game/run/shop/ShopWindow.h"
#include "tests/play/flow/run/WholeRunFixture.h"

// The four places that offer an advert, each up to its limit.
class AdvertButton : public WholeRunFixture {
protected:
    struct Place {
        std::string name;
        // Also the second number of the counter on the button, as in "0/5" for the store.
        int limit;
        // Waits until the button is on the screen; a reward may open its window anew.
        std::function<Ref<UIBase>()> findWindow;
        // Any text that changes when the reward is given. It is compared before and after an
        // advert, so its form doesn't matter.
        std::function<std::string()> describeReward;
    };

    void WatchAll(const Place& place) {
        Ref<UIBase> window = place.findWindow();
        EXPECT_EQ(TextOf(window, "Times"), Concat("0/", place.limit));
        SavePicture("advert_" + place.name + ".png");
        ExpectNoRewardWithoutAdvert(place, window);

        for (int plays = 1; plays <= place.limit; ++plays) {
            SCOPED_TRACE(Concat("advert ", plays));
            const std::string before = place.describeReward();
            // The slow line is tried with the first advert alone, since it adds seconds of
            // waiting.
            plays == 1 ? WatchOnASlowLine(place, window) : WatchAdvert(window);
            // The cooldown begins when the server has confirmed the advert, so it marks the
            // arrival of the reward.
            ASSERT_TRUE(RunUntil(&ADManager::IsCoolingTime));
            Run(1.5f);
            window = place.findWindow();
            EXPECT_NE(place.describeReward(), before);
            EXPECT_EQ(TextOf(window, "Times"), Concat(plays, "/", place.limit));
            if (plays == 1) ExpectCooldown(place, window);
            SitOutCooldown();
            EXPECT_FALSE(Shows(window, "Countdown"));
            // With a limit of 3 the button keeps its colour after plays 1 and 2 and turns grey
            // after play 3.
            EXPECT_EQ(IsGrey(window), plays == place.limit);
        }
        // The cooldown is over by now, so the limit alone must keep the question from opening.
        Tap(window->GetGameObject("Button_AD"));
        EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
        SavePicture("advert_" + place.name + "_limit.png");
        EXPECT_TRUE(IsInSync());
    }

    // The grey look comes from a material on the image; a button in colour has none.
    static bool IsGrey(const Ref<UIBase>& window) {
        return bool(window->GetImage("Button_AD")->GetSharedMaterial());
    }

private:
    // The player declines, and then the advert fails.
    void ExpectNoRewardWithoutAdvert(const Place& place, const Ref<UIBase>& window) {
        const std::string before = place.describeReward();
        Tap(window->GetGameObject("Button_AD"));
        const Ref<NetErrorCodeWindow> question = WaitFor<NetErrorCodeWindow>();
        SavePicture("advert_" + place.name + "_question.png");
        Tap(question->GetGameObject("Button_1"));
        Run(1);

        IniConfigToolManager::SetString("Channel", "DesktopADResult", "Show_Failed");
        WatchAdvert(window);
        EXPECT_TRUE(ShowsHint("UI/Tips/ADNotReady"));
        // Takes the forced failure back, or the adverts that follow would fail too.
        IniConfigToolManager::Clear();
        Run(4);
        EXPECT_EQ(place.describeReward(), before);
        EXPECT_FALSE(Shows(window, "Countdown"));
    }

    // What the reward may replace can't be tapped any more.
    void WatchOnASlowLine(const Place& place, const Ref<UIBase>& window) {
        // Stretches the time between the end of the advert and the reward, in which the button has
        // to stay covered.
        server->Script([](ServerScript& script) { script.delay = 1500; });
        WatchAdvert(window);
        bool wasOpen = false;
        const auto runUntil = [&](const std::function<bool()>& condition) {
            return RunUntil(
                [&] {
                    wasOpen |= CanTap(window->GetGameObject("Button_AD"));
                    return condition();
                },
                10);
        };
        // The condition turns true at the 61st poll, which puts the picture in the middle of the
        // wait.
        int frames = 0;
        ASSERT_TRUE(runUntil([&] { return ++frames > 60; }));
        SavePicture("advert_" + place.name + "_cover.png");
        ASSERT_TRUE(runUntil(&ADManager::IsCoolingTime));
        EXPECT_FALSE(wasOpen);
        server->Script([](ServerScript& script) { script.delay = 0; });
    }

    void ExpectCooldown(const Place& place, const Ref<UIBase>& window) {
        EXPECT_TRUE(Shows(window, "Countdown"));
        // Allows 50 to 59 seconds, as a little time has passed since the cooldown began.
        EXPECT_THAT(TextOf(window, "Countdown"), testing::StartsWith("00:5"));
        // No hint may be left from before, so that the one expected below can come from this tap
        // alone.
        EXPECT_FALSE(ShowsHint("UI/Tips/ADNotReady"));
        Tap(window->GetGameObject("Button_AD"));
        EXPECT_TRUE(ShowsHint("UI/Tips/ADNotReady"));
        EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
        SavePicture("advert_" + place.name + "_cooldown.png");
    }

    static void SitOutCooldown() {
        constexpr float haste = 20;
        GameTime::SetTimeScale(haste);
        // The time scale shortens the wait: a cooling time of 60 takes 60 / 20 + 0.1 = 3.1
        // seconds. The extra 0.1 is worth 2 seconds of game time.
        Run(ADManager::coolingTime / haste + 0.1f);
        GameTime::SetTimeScale(1);
    }
};

TEST_F(AdvertButton, InTheStorePaysCoinsAndAgainTheNextDay) {
    SignIn();
    const Ref<MainMenuWindow> menu = WaitFor<MainMenuWindow>();
    Tap(menu->GetGameObject("Button_Store"));
    WatchAll({"store", 5, &WaitFor<StoreWindow>, [] { return Concat(Player::GetUserData()->coin); }});

    // The store window stays open over the change of day and has to update its counter and colour
    // by itself.
    server->Script([](ServerScript& script) { script.nextDay = true; });
    const Ref<StoreWindow> store = WaitFor<StoreWindow>();
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->storeADPlayData->CanPlayAD(); }));
    EXPECT_FALSE(IsGrey(store));
    EXPECT_EQ(TextOf(store, "Times"), "0/5");
}

TEST_F(AdvertButton, InTheShopPaysGold) {
    StartRun();
    WalkTo(MapItemType::Shop);
    WatchAll(
        {"shop", 3, &WaitFor<ShopWindow>, [] { return TextOf(UIManager::GetUI<ShopWindow>(), "Money"); }});
}

TEST_F(AdvertButton, AfterAFightDealsOtherCards) {
    StartRun(&MakeMighty);
    WalkTo(MapItemType::LittleMonsters);
    WinFight();
    const Ref<RewardItemWindow> reward = ListenUntil<RewardItemWindow>();
    Run(3.5f);
    // The second reward is the one that opens the choice of cards.
    Tap(ItemsOf<RewardItem>(reward).at(1)->GetGameObject("Image_BG"));
    WatchAll({"cards", 3, &WaitFor<SelectCardWindow>, [] {
                  std::string keys;
                  for (const Ref<CardUIItem>& item : UIManager::GetUI<SelectCardWindow>()->GetCardItems())
                      keys += item->gameCardInfo->key + " ";
                  return keys;
              }});
    const Ptr<GameCardInfo> card = PickFirstCard();
    // A new card goes to the end of the hero's cards, so the last one must be the card just
    // picked.
    EXPECT_TRUE(RunUntil([&] { return Hero().cardInfos.back()->key == card->key; }));
}

TEST_F(AdvertButton, AtTheChestOfABossBringsOtherRelics) {
    StartRun(&MakeMighty);
    // A new player's chests hold too few relics for an advert.
    OnServer([](ServerRun& run) {
        run.GetAccount().mysteryGoods = {"TitanBelt", "GiantHeart", "MirrorShard", "AntlerHelm"};
    });
    WalkTo(MapItemType::Boss);
    WinFight();
    SkipReward();
    // Used as findWindow, so it runs again after each advert: the new relics lie in a closed chest
    // that has to be opened before they can be read.
    const auto openChest = [] {
        const Ref<TreasureChestWindow> chest = WaitFor<TreasureChestWindow>();
        Tap(chest->GetGameObject("Close"));
        Run(2.5f);
        return chest;
    };
    WatchAll({"relics", 3, openChest, [] {
                  std::string keys;
                  for (const Ref<ChestItem>& item :
                       ItemsOf<ChestItem>(UIManager::GetUI<TreasureChestWindow>()))
                      keys += item->data->m_key + " ";
                  return keys;
              }});
}
