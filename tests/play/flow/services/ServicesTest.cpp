/*
 * Checks the services around the game: login reports, text messages, announcements, the rating
 * prompt, purchases, adverts and the limits on play time. Most tests sign in to a scripted server
 * and then judge by the dialogs, the log lines, the stored preferences or the results that a
 * callback has collected. Adverts drives a button built by hand, without the windows around it.
 * PlayTime sets its properties before the game starts, as they describe the player who signs in.
 */
#include "base/GameTime.h"
#include "framework/util/files/Preferences.h"
#include "framework/util/time/DateTime.h"
#include "game/dialogs/GeneralDialogWindow.h"
#include "game/flow/services/ADButtonController.h"
#include "game/flow/services/ADManager.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/flow/services/EvaluationController.h"
#include "game/flow/services/RealNameManager.h"
#include "game/flow/services/SMSController.h"
#include "game/meta/start/HealthyWindow.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/model/records/SendRecord.h"
#include "game/model/records/ShopRecords.h"
#include "network/NetworkManager.h"
#include "platform/sdk/ClipboardManager.h"
#include "platform/sdk/CrashReportManager.h"
#include "platform/sdk/SDKManager.h"
#include "tests/play/meta/account/AccountFixture.h"

class Services : public AccountFixture {};

TEST_F(Services, TheHealthNoticeComesFirstAndALoginIsReported) {
    WaitFor<HealthyWindow>();
    SavePicture("health.png");
    // The notice closes by itself after about two seconds, without a tap.
    Run(2.1f);
    EXPECT_FALSE(UIManager::GetUI<HealthyWindow>());

    // The message sent before the login is refused with this error and must not reach the
    // callback.
    errors.Allow("请先登录");
    std::vector<int> codes;
    SMSController::SendResult = [&](const Ptr<ReplySendSMS2Client>& e) { codes.push_back(e->code); };
    SMSController::SendByTemplate("13800001111", "Code", {"4711"});
    SignIn();
    EXPECT_TRUE(ServerGetsReport("ReportUserData uuid=" + Player::user->userID + " channel=GameCenter"));
    EXPECT_EQ(CrashReportManager::GetInstance().GetSettings().userID, Player::user->userID);

    SMSController::SendByTemplate("13800001111", "Code", {"4711"});
    SMSController::SendByTemplate("44", "", "Code", {});
    ASSERT_TRUE(RunUntil([&] { return codes.size() >= 2; }));
    // Exactly two codes: success for the first message after the login and an error for the
    // malformed number. A third would mean that the call before the login had reported a result
    // too.
    EXPECT_THAT(codes, testing::ElementsAre(0, testing::Ne(0)));
    SDKManager::ToClipboard("13800001111");
    EXPECT_EQ(ClipboardManager::GetClipboard(), "13800001111");
    // The number was sent and copied, but it may not appear in the log.
    EXPECT_EQ(CountLines("13800001111"), 0);
}

TEST_F(Services, TheHostFailsALoginThatNamesNoPlatform) {
    ASSERT_TRUE(Reaches("LoginStatus"));
    std::vector<bool> results;
    SDKManager::LoginCallBack = [&](const OnLoginInfo& info) { results.push_back(info.isSuccess); };
    SDKManager::Login("");
    SDKManager::LoginBySDKName("Nobody", "");
    Run(0.2f);
    // Both an empty and an unknown platform name must end in a failed result. Without one, the
    // caller would wait for its login in vain.
    EXPECT_THAT(results, testing::ElementsAre(false, false));
}

TEST_F(Services, AnAnnouncementGivesItsRewardOnce) {
    server->Script([](ServerScript& script) { script.announce = true; });
    SignIn();
    const int coins = Player::GetUserData()->coin;
    const Ref<GeneralDialogWindow> dialog = WaitFor<GeneralDialogWindow>();
    SavePicture("announcement.png");
    EXPECT_EQ(dialog->GetItems().size(), 1u);
    Tap(dialog->GetGameObject("Button_0"));
    EXPECT_TRUE(RunUntil([&] { return Player::GetUserData()->coin == coins + 100; }));

    Run(1);
    CloseDailyTasks();
    // The second login shows whether the reward is remembered: the announcement must not open
    // again.
    SignOut();
    SignIn();
    EXPECT_FALSE(UIManager::GetUI<GeneralDialogWindow>());
}

TEST_F(Services, ARewardThatThisBuildLacksCostsOnlyItsOwnPlace) {
    errors.Allow("CardOfTomorrow");
    errors.Allow("no such kind of reward: Emote");
    AnnouncementContent2Client news;
    // One card that doesn't exist, one kind of reward that doesn't exist, and coins. The first two
    // are reported and left out, so the dialog shows a single item.
    news.id = "news";
    for (const auto& [type, key] :
         {std::pair("Card", "CardOfTomorrow"), std::pair("Emote", "Smile"), std::pair("Coin", "")})
        news.rewardDatas.push_back(MakePtr<GameRewardData>(GameRewardData{type, key, 5, ""}));
    ASSERT_TRUE(Reaches("LoginStatus"));
    // Cached before the login, so the dialog has to wait for the player to be signed in. Further
    // down, the same content arrives as a push during play.
    AnnouncementController::AddCache(MakePtr<AnnouncementContent2Client>(news));
    SignIn();
    const Ref<GeneralDialogWindow> dialog = WaitFor<GeneralDialogWindow>();
    EXPECT_EQ(dialog->GetItems().size(), 1u);
    Tap(dialog->GetGameObject("Button_0"));
    Run(1);
    CloseDailyTasks();
    server->Push(news);
    WaitFor<GeneralDialogWindow>();
}

TEST_F(Services, TheWeeklyRatingPromptIsNotRepeatedByReconnections) {
    SignIn();
    // Stores an old answer, given at time 0, so that the weekly prompt is due again.
    Preferences::SetString(
        "lastEvaluationData_" + Player::user->userID + "_" + Platform::GetApplicationVersion(),
        R"({"selectIndex":2,"selectTime":0})");
    AllowReportsOfACut();
    for (int i = 0; i < 2; ++i) {
        // Counted anew in each round, so that the wait ends with the check made after this very
        // reconnection.
        const int logins = CountLines("评价检测");
        server->DropConnections();
        ASSERT_TRUE(RunUntil([&] { return CountLines("评价检测") > logins; }));
        Run(1);
    }
    AnswerDialog(1);
    // One answer has closed the prompt. If each reconnection had opened its own, another would
    // show now.
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
}

TEST_F(Services, TheRatingPromptComesOnceAndAgainInANewVersion) {
    SignIn();
    EvaluationController::FirstShowUI();
    WaitFor<NetErrorCodeWindow>();
    SavePicture("rating.png");
    AnswerDialog(1);
    EXPECT_TRUE(ServerGetsReport("act_evaluation_notbad"));
    // The answer just given is stored, so the same call opens nothing this time.
    EvaluationController::FirstShowUI();
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());

    // The version is part of the key, so an answer counts for one version of the game. Emptying
    // the value has the same effect as an update.
    const std::string key =
        "lastEvaluationData_" + Player::user->userID + "_" + Platform::GetApplicationVersion();
    EXPECT_THAT(Preferences::GetString(key), testing::HasSubstr("\"selectIndex\":2"));
    Preferences::SetString(key, "");  // a new version has no answer
    Keyboard::Press(Key::E);
    SignIn();
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
    // At this scale 1.3 seconds of play are worth about 1300 seconds of game time, which brings
    // the prompt that did not show right after the login.
    GameTime::SetTimeScale(1000);
    Run(1.3f);
    GameTime::SetTimeScale(1);
    EXPECT_TRUE(UIManager::GetUI<NetErrorCodeWindow>());
}

TEST(Rating, WeeksStartOnMondayAndAnewWithTheYear) {
    constexpr int64_t newYear2023 = 738520;  // a Sunday, in days since the first of year 1
    // Day 0 is a Sunday and makes up week 1 alone. Monday, day 1, opens week 2, which lasts until
    // day 7, and day 8 opens week 3. Day 364, the last Sunday, falls in week (364 - 1) / 7 + 2 =
    // 53, and day 365 starts again at 1.
    for (const auto& [day, week] : {std::pair(0, 1), {1, 2}, {7, 2}, {8, 3}, {364, 53}, {365, 1}})
        EXPECT_EQ(EvaluationController::WeekOfYear((newYear2023 + day) * DateTime::TicksPerDay), week) << day;
}

TEST_F(Services, APurchaseWaitsForItsResultButNotForEver) {
    SignIn();
    std::vector<int> results;
    const auto open = [&] {
        return PayWaitingWindow::OpenWindow([&](int code) { results.push_back(code); });
    };
    Ref<PayWaitingWindow> window = open();
    // The result is known at once, but the window keeps the player waiting: the button is still
    // closed after 2 seconds and open after 2.7.
    window->SetResult(0, "Pet");
    Run(2);
    SavePicture("paying.png");
    EXPECT_FALSE(CanTap(window->GetGameObject("Btn_succeed")));
    Run(0.7f);
    SavePicture("paid.png");
    // Success is passed on with the tap, not when the result arrives.
    EXPECT_TRUE(results.empty());
    Tap(window->GetGameObject("Btn_succeed"));
    Run(1);

    errors.Allow("购买失败：code7");
    open()->SetResult(7, "Pet");
    AnswerDialog(0);

    // This one gets no result at all. The window must give up within 32 seconds and report
    // c_unknownResult, so that the caller hears of each purchase exactly once.
    open();
    Run(32);
    EXPECT_FALSE(UIManager::GetUI<PayWaitingWindow>());
    EXPECT_THAT(results, testing::ElementsAre(0, 7, PayWaitingWindow::c_unknownResult));
}

// --- The advert service; AdvertTest.cpp plays its buttons

class Adverts : public AccountFixture {
protected:
    void SetUp() override {
        AccountFixture::SetUp();
        SignIn();
        const Ref<GameObject> object = GameObject::Create("AdvertButton");
        // Kept inactive until adType and the three texts are set, because the controller needs
        // them as soon as it is active.
        object->SetActive(false);
        button = object->AddComponent<ADButtonController>();
        button->adType = AdTypeDefine::AdType_Store;
        for (Ref<Text>* text : {&button->Text_Content, &button->Text_CoolingTimer, &button->Text_Times})
            *text = GameObject::Create("Text")->AddComponent<Text>();
        object->SetActive(true);
    }
    void Play() {
        ADManager::PlayAD(AdTypeDefine::AdType_Store, "AD_DiamondStore",
                          [this](bool success, const Ptr<ADPlayData>&) { results.push_back(success); });
    }
    bool PlayToTheEnd() {
        // Read before Play, so that a result which arrives during the call is counted as well.
        const size_t before = results.size();
        Play();
        return RunUntil([&] { return results.size() > before; }) && results.back();
    }

    Ref<ADButtonController> button;
    std::vector<bool> results;
};

TEST_F(Adverts, FailOrRewardAndThenCoolDown) {
    const int coins = Player::GetUserData()->coin;
    SetProperties({{"DesktopADResult", "Show_Failed"}});
    EXPECT_FALSE(PlayToTheEnd());
    EXPECT_TRUE(ShowsHint("UI/Tips/ADNotReady"));
    EXPECT_TRUE(
        ServerGetsReport("AD_DiamondStore ad_id=DiamondStore name=Play cause=DiamondStore result=False"));

    // A counter that the server sends by itself confirms nothing.
    ADPlayData2Client counter;
    // Differs from the usual limit of 5, so that its arrival can be seen. It must not start a
    // cooldown, as no advert was played for it.
    counter.data = MakePtr<ADPlayData>(ADPlayData{"Store", 0, 4});
    server->Push(counter);
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->storeADPlayData->maxPlayTimes == 4; }));
    EXPECT_FALSE(ADManager::IsCoolingTime());

    SetProperties({});
    EXPECT_TRUE(PlayToTheEnd());
    EXPECT_EQ(Player::GetUserData()->coin, coins + 20);
    EXPECT_EQ(button->Text_Times->GetText(), "1/5");
    Run(10.5f);
    // 60 - 10.5 leaves 49.5 seconds, shown without the fraction.
    EXPECT_EQ(button->Text_CoolingTimer->GetText(), "00:49");
    EXPECT_FALSE(button->Text_Content->GetGameObject()->IsActiveSelf());
    Play();
    EXPECT_TRUE(ShowsHint("UI/Tips/ADNotReady"));
    Run(50);
    // The attempt during the cooldown gave a hint but no result, so there are still the failed
    // advert and the successful one.
    EXPECT_EQ(results.size(), 2u);
    EXPECT_TRUE(button->Text_Content->GetGameObject()->IsActiveSelf());
    EXPECT_TRUE(PlayToTheEnd());
}

TEST_F(Adverts, OneThatEndsWhileTheConnectionIsDownIsRewardedAfterwards) {
    const int coins = Player::GetUserData()->coin;
    AllowReportsOfACut();
    server->DropConnections();
    ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
    // The advert itself needs no connection. Its result is held back until the client is connected
    // again and the reward has arrived.
    EXPECT_TRUE(PlayToTheEnd());
    EXPECT_EQ(Player::GetUserData()->coin, coins + 20);
}

// The line may die during the advert without the client noticing. Then the request is lost with it, or only the
// answer is.
TEST_F(Adverts, OneWhoseRequestOrAnswerIsLostIsRewardedOnce) {
    const int coins = Player::GetUserData()->coin;
    // Cuts the line and expects the pending advert to be settled after the reconnection. Comparing
    // the exact number of coins and plays shows that a repeated request is not paid twice: 20
    // coins after the first, 40 after the second.
    const auto expectReward = [&](size_t plays) {
        AllowReportsOfACut();
        server->DropConnections();
        EXPECT_TRUE(RunUntil([&] { return results.size() == plays; }));
        EXPECT_EQ(Player::GetUserData()->coin, coins + 20 * int(plays));
        EXPECT_EQ(Player::GetUserData()->storeADPlayData->playTimes, int(plays));
    };
    server->Script([](ServerScript& script) { script.ignore = "ADPlayData2Server"; });
    Play();
    ASSERT_TRUE(
        RunUntil([&] { return server->With([](World& world) { return world.script.ignore.empty(); }); }));
    expectReward(1);

    // Sits out the cooldown of the first advert, which would otherwise turn the second away.
    Run(61);
    server->Script([](ServerScript& script) { script.delay = 60'000; });
    Play();
    // Looks at the server's own account. It has already counted the second play, while the answer
    // is still held back, so the cut loses the answer and not the request.
    ASSERT_TRUE(RunUntil([&] {
        return server->With(
            [](World& world) { return GetAccount(world).data->storeADPlayData->playTimes == 2; });
    }));
    // Lifted before the cut, or the login on the new line would be held up for a minute as well.
    server->Script([](ServerScript& script) { script.delay = 0; });
    expectReward(2);
}

TEST_F(Adverts, AnAdFreeAccountSkipsThemUpToTheLimit) {
    // Gives the account enough coins for the purchase below.
    server->With([](World& world) { GetAccount(world).data->coin = 5000; });
    GeneralShopBuyGoods2Server purchase;
    purchase.shopType = "Gift";
    purchase.goodsID = "Gift_AdFree";
    purchase.buyNum = 1;
    SendRecord(purchase);
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->AdsRemove; }));
    // An advert that was really played would fail now, so five successes show that none was. They
    // also follow each other directly, which a cooldown would prevent.
    SetProperties({{"DesktopADResult", "Show_Failed"}});
    for (int i = 0; i < 5; ++i)
        ASSERT_TRUE(PlayToTheEnd());
    EXPECT_FALSE(ADManager::IsCoolingTime());
    EXPECT_FALSE(Player::GetUserData()->storeADPlayData->CanPlayAD());
    EXPECT_EQ(button->Text_Times->GetText(), "5/5");
}

// --- Play time

class PlayTime : public AccountFixture {
protected:
    // Runs before SetUp, so the settings are in place before the fixture prepares the game. They
    // describe a player who is not verified yet and will turn out to be a minor.
    PlayTime() {
        SetProperties({{"OpenRealName", "true"},
                       {"DesktopRealNameStatus", "NotRealName"},
                       {"DesktopIsAdult", "false"}});
    }
};

TEST_F(PlayTime, AnUnverifiedPlayerIsStoppedAndAsAMinorMayNotPlayAtNight) {
    SignIn();
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
    server->Script([](ServerScript& script) { script.playLimit = true; });
    // The client asks about the play time at this interval, so the limit shows after one full
    // round.
    Run(RealNameManager::c_onlineTimer);
    EXPECT_TRUE(
        Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("UI/Tips/NoRealNameMaxTimeLimit")));
    SavePicture("play_limit.png");

    // Set before the tap, because the tap verifies the player as a minor and the night limit has
    // to apply right then.
    server->Script([](ServerScript& script) { script.night = true; });
    Tap(UIManager::GetUI<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    EXPECT_EQ(RealNameManager::GetInstance().GetRealNameStatus(), RealNameStatus::IsRealName);
    ASSERT_TRUE(RunUntil([&] { return CountLines("OnRealNameLimit ChildNightLimit") > 0; }));
    EXPECT_TRUE(Shows(WaitFor<NetErrorCodeWindow>()->GetGameObject(), Localize("UI/Tips/ChildNightLimit")));
    SavePicture("night_limit.png");
    // The game may not close while the message is still open. It quits once, after the player has
    // answered.
    EXPECT_EQ(CountLines("QuitApplication"), 0);
    AnswerDialog(0);
    EXPECT_EQ(CountLines("QuitApplication"), 1);
}
