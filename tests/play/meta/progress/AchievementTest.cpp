/*
 * Plays through the achievement window, its ladder of rewards and the notices shown during play.
 * Deeds are counted on the server, the window asks for its data when it opens, and the tests read
 * the resulting texts and parts. Where client and server have to disagree, the server's account is
 * changed without telling the client. The items are collected anew at each opening, since the
 * tests tap them by index.
 */
#include "game/meta/progress/AchievementInfoItem.h"
#include "game/meta/progress/AchievementInformItem.h"
#include "game/meta/progress/AchievementInformWindow.h"
#include "game/meta/progress/AchievementRewardItem.h"
#include "game/meta/progress/AchievementTagItem.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/model/records/ProgressRecords.h"
#include "tests/play/meta/progress/ProgressFixture.h"

class Achievements : public ProgressFixture {
protected:
    // The steps exist only once the server's answer has arrived, and the further wait lets the
    // window settle before anything is tapped or measured. A failed ASSERT leaves only this
    // method, not the test that called it.
    void Open() {
        TapTopBar("Btn_Achievement");
        window = WaitFor<AchievementWindow>();
        ASSERT_TRUE(RunUntil([&] { return !ItemsOf<AchievementRewardItem>(window).empty(); }));
        Run(1.2f);
        steps = ItemsOf<AchievementRewardItem>(window);
    }
    void TapStep(size_t index) { Tap(steps.at(index)->GetGameObject("Btn_Get")); }

    // Null if none is on the screen.
    static Ref<AchievementInformItem> GetNotice() {
        const auto notices = ItemsOf<AchievementInformItem>(UIManager::GetUI<AchievementInformWindow>());
        EXPECT_LE(notices.size(), 1u);
        return notices.empty() ? nullptr : notices.front();
    }

    Ref<AchievementWindow> window;
    std::vector<Ref<AchievementRewardItem>> steps;
};

TEST_F(Achievements, TheListShowsProgressAndTheLadderPaysOnce) {
    SignIn();
    Count(Deed::KillMonster, 1000);  // three stars, 35 points
    Count(Deed::KillBoss, 9);        // one star and the first boss, 15 points
    Run(12);
    Open();
    // Both deeds together give 35 + 15 = 50 points.
    EXPECT_EQ(TextOf(window, "RewardNumAll"), "50");
    EXPECT_EQ(TextOf(ItemsOf<AchievementInfoItem>(window).at(0), "progress"), "0/50");
    Tap(ItemsOf<AchievementTagItem>(window).at(1)->GetGameObject("Btn_Click"));
    const auto rows = ItemsOf<AchievementInfoItem>(window);
    ASSERT_EQ(rows.size(), 3u);
    EXPECT_EQ(TextOf(rows[0], "progress"), "1000/1000");
    EXPECT_TRUE(IsShown(rows[0], "NoReward"));
    // Nine bosses have passed the first goal, so the row shows the next one, 15, and its reward of
    // 10.
    EXPECT_EQ(TextOf(rows[1], "progress"), "9/15");
    EXPECT_EQ(TextOf(rows[1], "RewardNum"), "10");
    EXPECT_FALSE(IsShown(rows[2], "Stars"));
    EXPECT_TRUE(IsShown(rows[2], "NoReward"));

    // Two steps are reached. The server refuses the first claim.
    ASSERT_EQ(steps.size(), 2u + AchievementWindow::c_OutRewardNum);
    // The step before this one lies at 30 points. With 50 points the player is 20 into the 30 that
    // lead to the next, so the slider stands at two thirds.
    EXPECT_FLOAT_EQ(steps[2]->GetSlider("Slider")->GetValue(), 20 / 30.f);
    const int coins = Player::GetUserData()->coin;
    // The client isn't told and still believes in 50 points, so it sends the claim and the server
    // is the one to refuse it.
    ChangeAccount([](Account& account) { account.data->achievementPoint = 0; });
    TapStep(1);
    AnswerDialog(0);
    EXPECT_FALSE(IsShown(steps[1], "Img_Geted"));
    ChangeAccount([](Account& account) { account.data->achievementPoint = 50; });
    TapStep(1);
    ASSERT_TRUE(RunUntil([&] { return IsShown(steps[1], "Img_Geted"); }));
    EXPECT_EQ(Player::GetUserData()->coin, coins + 100);
    EXPECT_TRUE(ShowsHint("UI/AchievementWindow/GetSuccess"));
    // The mark leaves the claimed step but stays on step 2, which isn't reached yet.
    EXPECT_FALSE(IsShown(steps[1], "RawImage"));
    EXPECT_TRUE(IsShown(steps[2], "RawImage"));
    EXPECT_FALSE(IsShown(window, "RewardInfo"));
    Run(4);

    // Claimed and locked steps only tell what they hold.
    TapStep(1);
    EXPECT_EQ(TextOf(window, "RewardInfoTxt"),
              Localize("UI/AchievementWindow/Amount", {100, Localize("UI/Public/Coin")}));
    SavePicture("achievements.png");
    TapStep(3);
    EXPECT_TRUE(IsShown(window, "RewardInfoCardRoot"));
    // The box with the details has to stand in line with the tapped step, give or take 1.
    EXPECT_NEAR(ScreenPoint(window->GetGameObject("RewardInfo")).x,
                ScreenPoint(steps[3]->GetGameObject("rewardBg")).x, 1);
    SavePicture("achievements_card.png");
    // A second tap on the same step closes its details again.
    TapStep(3);
    EXPECT_FALSE(IsShown(window, "RewardInfo"));

    // With all points the ladder rests at its end, where a placeholder waits.
    Tap(window->GetGameObject("Btn_Close"));
    Run(1);
    // The change isn't sent to the client; the reopened window gets the new points with the data
    // it asks for.
    ChangeAccount([](Account& account) { account.data->achievementPoint = 470; });
    Open();
    EXPECT_TRUE(IsShown(steps[1], "Img_Geted"));
    SavePicture("achievements_end.png");
    TapStep(steps.size() - 1);
    EXPECT_TRUE(ShowsHint("UI/AchievementWindow/ComingSoon"));
}

TEST_F(Achievements, ALostAnswerIsAskedForAgainAfterAReconnection) {
    SignIn();
    // Only the first request is ignored, so the one repeated after the reconnection is answered.
    server->Script([](ServerScript& script) { script.ignore = "AskAchivemenDatas2Server"; });
    TapTopBar("Btn_Achievement");
    window = WaitFor<AchievementWindow>();
    EXPECT_TRUE(RunUntil([] { return ShowsHint("UI/Tips/NoAnswer"); }));
    EXPECT_TRUE(ItemsOf<AchievementInfoItem>(window).empty());
    AllowReportsOfACut();
    server->DropConnections();
    EXPECT_TRUE(RunUntil([&] { return !ItemsOf<AchievementInfoItem>(window).empty(); }));
}

TEST_F(Achievements, NoticesTakeTurnsAndABrokenOneIsSkipped) {
    SignIn();
    errors.Allow("NoSuchAchievement");
    errors.Allow("An achievement can't be announced");
    // All three are pushed at once but shown one by one. The middle one has an unknown key and
    // must not hold up the one behind it.
    for (const auto& [key, stars] :
         {std::pair<std::string, std::vector<bool>>{"KillBoss", {true, true, false}},
          {"NoSuchAchievement", {true}},
          {"BuyPet", {true}}}) {
        AchievementAction2Client event;
        event.data = MakePtr<PlayerAchievementData>(key);
        event.data->completeStateArray = stars;
        server->Push(event);
    }
    ASSERT_TRUE(RunUntil([] { return bool(GetNotice()); }));
    Run(1);
    EXPECT_EQ(GetNotice()->playerAchievementData->key, "KillBoss");
    EXPECT_TRUE(IsShown(GetNotice(), "star_1"));
    // The stars count from 0: the states true, true, false light star_0 and star_1 but not star_2.
    EXPECT_FALSE(IsShown(GetNotice(), "star_2"));
    // A notice lies above the game and must let taps through.
    EXPECT_FALSE(CanTap(GetNotice()->GetGameObject()));
    SavePicture("notice.png");
    // Between two notices there may be none, so null is checked before the key is read.
    ASSERT_TRUE(RunUntil([] { return GetNotice() && GetNotice()->playerAchievementData->key == "BuyPet"; }));
    EXPECT_FALSE(IsShown(GetNotice(), "Stars"));
    Run(2.6f);
    // The last notice has gone and no other follows, so the broken one wasn't merely put off.
    EXPECT_FALSE(GetNotice());
}
