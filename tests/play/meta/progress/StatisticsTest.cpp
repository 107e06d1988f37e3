/*
 * Plays the statistics window from opening to renaming in one go. The figures are pushed by the
 * server and have to reach the user data before a tap on the player's name opens the window. Later
 * steps start from the page or window that the ones before left open, so they can't be reordered.
 */
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/progress/StatisticsWindow.h"
#include "game/model/records/ProgressRecords.h"
#include "tests/play/meta/progress/ProgressFixture.h"

using Statistics = ProgressFixture;

TEST_F(Statistics, ThreePagesAndTheWayToANewName) {
    SignIn();
    UpdateStatistics2Client update;
    update.statisticsData = MakePtr<StatisticsData>(StatisticsData{
        .averageLevel = 17.5f, .totalGameNumber = 42, .highestScore = 6200, .heroTopLayer = 9});
    server->Push(update);
    ASSERT_TRUE(RunUntil([] { return Player::GetUserData()->statisticsData->highestScore > 0; }));
    TapTopBar("Text_PlayerName");
    const Ref<StatisticsWindow> window = WaitFor<StatisticsWindow>();
    const int windows = ApplicationStatusManager::GetCurrentAppStatus()->GetUIListCount();
    TapTopBar("Text_PlayerName");
    // The window is open by now, so another tap on the name must not add one.
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatus()->GetUIListCount(), windows);

    const auto rows = ItemsOf<StatisticsItem>(window);
    Tap(window->GetGameObject("Btn_Left"));
    EXPECT_EQ(TextOf(window, "txt_Page"), "1/3");
    EXPECT_EQ(TextOf(rows.at(0), "Num"), "17.5");
    SavePicture("statistics.png");
    Tap(window->GetGameObject("Btn_Right"));
    EXPECT_EQ(TextOf(rows.at(2), "Num"), "6200");
    // From 2/3 the first tap leads to 3/3, and the second stays there because no page follows.
    Tap(window->GetGameObject("Btn_Right"));
    Tap(window->GetGameObject("Btn_Right"));
    EXPECT_EQ(TextOf(window, "txt_Page"), "3/3");
    EXPECT_EQ(TextOf(rows.at(0), "Num"), "9");
    // The same rows serve all pages, so one without an entry must lose its old text.
    EXPECT_EQ(TextOf(rows.at(1), "Text"), "");

    Tap(window->GetGameObject("Btn_ReName"));
    const Ref<ModifyNicknameWindow> naming = WaitFor<ModifyNicknameWindow>();
    TypeInto(naming->GetInputField("InputField"), "Aldric");
    Tap(naming->GetGameObject("Button_Ok"));
    ASSERT_TRUE(RunUntil([] { return Player::user->nickName == "Aldric"; }));
    Run(1);
    Tap(window->GetGameObject("Btn_Return"));
    Run(1.5f);
    TapTopBar("Text_PlayerName");
    // It was closed on 3/3 and has to open on the first page again.
    EXPECT_EQ(TextOf(WaitFor<StatisticsWindow>(), "txt_Page"), "1/3");
}
