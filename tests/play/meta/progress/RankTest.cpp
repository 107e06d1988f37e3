/*
 * Fills the server's rankings with rivals and turns the pages of the leaderboard, from the main
 * menu and from the weekly challenge. Each tap on a page or ranking button sends a request and
 * shows a waiting sign until the answer, a refusal or the timeout removes it, so the tests await
 * that sign before they read rows. A page holds six places, from which the expected page counts
 * and rows follow.
 */
#include "game/meta/progress/RankItem.h"
#include "game/meta/progress/RankRewardItem.h"
#include "game/meta/progress/RankWindow.h"
#include "game/model/records/ProgressRecords.h"
#include "game/run/setup/WeeklyChallengeWindow.h"
#include "localserver/account/Rankings.h"
#include "tests/play/meta/progress/ProgressFixture.h"
#include "tests/play/run/setup/SetupFixture.h"

namespace {

// The doubled backslash puts a backslash and an n into the name, not a line break. Tag and
// backslash have to appear in the row as typed, without any effect.
constexpr const char* c_oddName = "<color=red>Red</color>\\nFox";

// "Rival 1" has 9500 points, and each further one 500 less. The second has typed an odd name. Sealing their
// passwords takes longer than a connection can wait, so call it before signing in.
void AddRivals(LocalServer& server, int count, ActivityModeType mode) {
    server.Change([&](World& world) {
        for (int i = 1; i <= count; ++i) {
            const Ptr<Account> rival = world.accounts.Create(LoginPlatform::Tourist, Concat("rival", i), "");
            rival->user->nickName = i == 2 ? c_oddName : Concat("Rival ", i);
            GameData run;
            run.activityModeType = mode;
            // The remainders spread the rivals over three difficulties and two play modes, so that
            // the rows differ.
            run.levelDifficuly = static_cast<GameDifficulty>(i % 3);
            run.playModeType = static_cast<GamePlayModeType>(i % 2);
            Rankings::Enter(*rival, run, 10000 - 500 * i);
        }
    });
}

// It stands outside the fixtures because Leaderboard and ChallengeBoard both use it. The sign also
// goes out after a refusal or silence, so its end doesn't mean that a new page has come.
void AwaitPage(const Ref<RankWindow>& window) {
    EXPECT_TRUE(ClientFixture::RunUntil([&] { return !window->GetGameObject("waiting")->IsActiveSelf(); }));
}

}  // namespace

class Leaderboard : public ProgressFixture {
protected:
    void Press(const std::string& button) {
        Tap(window->GetGameObject(button));
        AwaitPage(window);
    }
    // Whether the pages before and after this one can be turned to.
    std::pair<bool, bool> Arrows() const {
        return {window->GetButton("Button_up")->GetInteractable(),
                window->GetButton("Button_down")->GetInteractable()};
    }
    Ref<RankItem> Row(size_t index) const { return ItemsOf<RankItem>(window).at(index); }

    Ref<RankWindow> window;
};

TEST_F(Leaderboard, PagesRankingsAndRefusals) {
    AddRivals(*server, 15, ActivityModeType::None);
    SignIn();
    // 6200 points lie between Rival 7 with 6500 and Rival 8 with 6000, so the player takes place
    // 8. The 16 entries fill three pages of six.
    ChangeAccount([](Account& account) { Rankings::Enter(account, GameData(), 6200); });
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_RankingList"));
    window = WaitFor<RankWindow>();
    AwaitPage(window);
    Run(0.5f);
    EXPECT_EQ(TextOf(window, "PageNum"), "1/3");
    EXPECT_EQ(Arrows(), std::pair(false, true));
    EXPECT_EQ(TextOf(window, "Text_rank"), "8");
    EXPECT_EQ(TextOf(Row(1), "name"), c_oddName);
    EXPECT_THAT(TextOf(ItemsOf<RankRewardItem>(window).at(0), "Num"), testing::StartsWith("150 "));
    SavePicture("rank.png");

    Press("Button_down");
    // Page 2 starts with place 7. The player at place 8 is its second row, the only one of these
    // two with the light.
    EXPECT_EQ(TextOf(Row(0), "name"), "Rival 7");
    EXPECT_FALSE(IsShown(Row(0), "Light"));
    EXPECT_TRUE(IsShown(Row(1), "Light"));
    SavePicture("rank_own.png");

    // A refusal or silence keeps the page, and paging goes on from there.
    server->Script([](ServerScript& script) { script.refuse = "GetRankData2Server"; });
    Press("Button_up");
    AnswerDialog(0);
    // A refusal covers one request, so it is set again for the change of the ranking. The title
    // then has to stay with the ranking whose page is still shown.
    server->Script([](ServerScript& script) { script.refuse = "GetRankData2Server"; });
    Press("Btn_Change");
    AnswerDialog(0);
    EXPECT_EQ(TextOf(window, "Title"), Localize("UI/RankWindow/Weekly"));
    server->Script([](ServerScript& script) { script.ignore = "GetRankData2Server"; });
    Press("Button_up");
    EXPECT_TRUE(ShowsHint("UI/Tips/NoAnswer"));
    EXPECT_EQ(TextOf(window, "PageNum"), "2/3");
    Press("Button_down");
    // The first press leads from page 2 to page 3. The second finds no further page and changes
    // nothing.
    Press("Button_down");
    EXPECT_EQ(TextOf(window, "PageNum"), "3/3");
    EXPECT_EQ(Arrows(), std::pair(true, false));
    // Page 3 starts with place 13, so its fourth row is 16, the last entry, and the fifth stays
    // empty.
    EXPECT_EQ(TextOf(Row(3), "index"), "16");
    EXPECT_FALSE(IsShown(Row(4), "name"));

    Press("Btn_Change");
    EXPECT_EQ(TextOf(window, "Title"), Localize("UI/RankWindow/Total"));
    // Another ranking starts at its first page, although page 3 was open before.
    EXPECT_EQ(TextOf(window, "PageNum"), "1/3");
    EXPECT_FALSE(IsShown(window, "Text_title_Reward"));
    Press("Btn_Change");
    EXPECT_TRUE(IsShown(window, "NoRank"));
    // A ranking without entries still counts as one page, with both arrows off.
    EXPECT_EQ(TextOf(window, "PageNum"), "1/1");
    EXPECT_EQ(Arrows(), std::pair(false, false));
    SavePicture("rank_empty.png");
    Press("Btn_Change");
    EXPECT_EQ(TextOf(window, "Text_clear"), Localize("UI/RankWindow/RankClear"));

    // The late answer for another page is ignored; a very low place is not shown exactly.
    GetRankData2Client pushed;
    pushed.self = MakePtr<RankUserData>();
    // The window shows page 0, so the first message is taken and its place 3001 appears as
    // "3000+". The second is for page 1, and its 77 must not replace that text.
    for (const auto& [page, place] : {std::pair(0, 3001), std::pair(1, 77)}) {
        pushed.page = page;
        pushed.self->rank = place;
        MakePtr<GetRankData2Client>(pushed)->DispatchMessage();
    }
    EXPECT_EQ(TextOf(window, "Text_rank"), "3000+");

    Tap(window->GetGameObject("Btn_Close"));
    Run(1.5f);
    EXPECT_FALSE(RankWindow::isOpen);
    // The bar must be free for taps again once the closed window has faded.
    EXPECT_TRUE(CanTap(UIManager::GetUI<GamePlayerStateWindow>()->GetGameObject("Text_PlayerName")));
}

TEST_F(Leaderboard, AsksAgainForAPageThatALostConnectionHasCost) {
    SignIn();
    // The connection is cut before the silence is noticed, so the page has to come from a repeated
    // request, without the hint about a missing answer.
    server->Script([](ServerScript& script) { script.ignore = "GetRankData2Server"; });
    Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_RankingList"));
    window = WaitFor<RankWindow>();
    AllowReportsOfACut();
    server->DropConnections();
    AwaitPage(window);
    EXPECT_TRUE(window->selfData);
    EXPECT_FALSE(ShowsHint("UI/Tips/NoAnswer"));
}

using ChallengeBoard = SetupFixture;

TEST_F(ChallengeBoard, OpensAboveTheWeeklyChallengeWithItsRanking) {
    // Seven rivals make two pages, with Rival 7 alone on the second.
    AddRivals(*server, 7, ActivityModeType::WeeklyChallenge);
    SetUpRun("Btn_StartWeekly", ProfessionType::Hunter);
    Player::activityDatas.clear();  // whatever the calendar says
    Press("Btn_Start");
    const Ref<WeeklyChallengeWindow> weekly = WaitFor<WeeklyChallengeWindow>();
    Tap(weekly->GetGameObject("Btn_Rank"));
    const Ref<RankWindow> window = WaitFor<RankWindow>();
    // Waiting for the page count makes sure that the ranking has arrived before its title is read
    // and the page is turned.
    ASSERT_TRUE(RunUntil([&] { return window->GetText("PageNum")->GetText() == "1/2"; }));
    EXPECT_EQ(window->GetText("Title")->GetText(), Localize("UI/RankWindow/WeeklyChallenge"));
    Tap(window->GetGameObject("Button_down"));
    AwaitPage(window);
    EXPECT_EQ(window->GetItems().at(0)->GetText("name")->GetText(), "Rival 7");
    Tap(window->GetGameObject("Btn_Close"));
    Run(1.5f);
    // The challenge window below has to take taps again after the ranking above it has closed.
    EXPECT_TRUE(CanTap(weekly->GetGameObject("Btn_Start")));
}
