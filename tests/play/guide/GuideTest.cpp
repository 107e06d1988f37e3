/*
 * Plays the tutorial through the real windows and checks that its steps come in order and leave a
 * usable game behind. One fixture starts with a new player and goes from the opening story to the
 * main menu, letting an automatic player act wherever the tutorial is silent. The other signs in
 * with chosen guides still open, walks into a fixed fight and stops at a named step. From there
 * the tests skip, sign in again, end the fight or break the guide data, and then check that
 * nothing of the guide remains.
 */
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/run/setup/StartAnimWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "tests/play/guide/GuideFixture.h"
#include "tests/play/support/TappingPlayer.h"

class NewPlayer : public GuideFixture {
protected:
    // GoogleTest constructs the fixture before SetUp and the test body, so the option is set by
    // the time SignIn is called.
    NewPlayer() { serverOptions.hasTutorial = true; }

    // Follows the tutorial, and plays on where it is silent.
    void PlayUntil(const std::function<bool()>& isThere) {
        // The limit is counted on the player's own clock. When it runs out, the error carries the
        // last moves, which show where the tutorial got stuck.
        const float end = player.GetTime() + 1500;
        while (!isThere()) {
            if (player.GetTime() > end) throw Error("stuck after\n" + player.DescribeLastMoves());
            // The state is read anew each round, because a single move can start or end a guide.
            Guides().IsStart() ? FollowStep() : player.Move();
        }
    }

    TappingPlayer player{1};
};

TEST_F(NewPlayer, IsLedFromTheStoryToTheMainMenu) {
    SignIn();
    const Ref<StartAnimWindow> story = WaitFor<StartAnimWindow>();
    ASSERT_TRUE(RunUntil([&] {
        // The page is tapped only while it can be reached, so the rounds in between just let time
        // pass. The held reference keeps the story usable here until UIManager no longer lists it.
        if (CanTap(story->GetGameObject("PageTexture"))) Tap(story->GetGameObject("PageTexture"));
        return !UIManager::GetUI<StartAnimWindow>();
    }));
    Follow({"StartPresent"});
    Tap(WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject());
    WaitFor<StoryTalkWindow>();
    // Stops with the step on screen but not yet followed, so the hand checked below is still the
    // one that was dealt.
    PlayUntil([] { return Guides().GetShownStep() == "FightGuide_1"; });
    EXPECT_EQ(ClientFight().randomMonsterKey, "Jungle_4");
    EXPECT_EQ(ClientFight().hand.size(), 5u) << "no card is played before the tutorial asks for it";
    EXPECT_EQ(ClientFight().hand.at(2)->key, "HeavyBlow");

    PlayUntil([] { return static_cast<bool>(UIManager::GetUI<ModifyNicknameWindow>()); });
    const Ref<ModifyNicknameWindow> naming = WaitFor<ModifyNicknameWindow>();
    WaitForFade();
    Tap(naming->GetGameObject("Button_Random"));
    Tap(naming->GetGameObject("Button_Ok"));
    const Ref<DailyTaskWindow> tasks = WaitFor<DailyTaskWindow>();
    Run(1);
    if (Guides().IsStart()) Follow({"GetNewTask"});  // the run may have finished one
    Tap(tasks->GetGameObject("Button_Close"));
    Follow({"FirstGuide"});
    EXPECT_FALSE(Player::user->nickName.empty());
    // A superset is enough: guides that depend on how the automatic player happened to play may be
    // there too, and the order isn't compared.
    EXPECT_THAT(startedGuides,
                testing::IsSupersetOf({"StartPresent", "MapIntroduce", "MapItemEnter", "CardsSeeDetails",
                                       "SelectEnemy", "ChangeEnemy", "FightGuide", "FightTurnEnd",
                                       "DiscardPile", "EnemyEntention", "FightReward", "RelicLook"}));
}

class Guide : public GuideFixture {
protected:
    void EnterFight() {
        StartRun();
        WalkTo(MapItemType::LittleMonsters, "Jungle_4");
    }
    // Stops when the step is shown and leaves it undone. Waiting comes before each comparison,
    // since no step may be on screen between two of them.
    void FollowTo(const std::string& step) {
        for (WaitForStep(); Guides().GetShownStep() != step; WaitForStep())
            FollowStep();
    }
    // Shows that no guide still holds the input: a card can be dropped, the turn can be ended, and
    // the screen then agrees with the server. The hand is counted before the drop, as the
    // comparison needs the old size.
    void ExpectPlayableFight() {
        ExpectNothingLeft();
        WaitUntilIdle();
        const std::size_t cards = ClientFight().hand.size();
        DropCard(CardContainer::GetInstance()->GetHandCards().at(0));
        WaitUntilIdle();
        EXPECT_LT(ClientFight().hand.size(), cards);
        EndTurn();
        EXPECT_TRUE(ScreenMatchesServer());
    }
    // Button_0 confirms the skipping and Button_1 returns to the step.
    void AnswerSkip(const char* button) {
        Tap(Overlay()->GetGameObject("Button_Skip"));
        const Ref<NetErrorCodeWindow> dialog = WaitFor<NetErrorCodeWindow>();
        SavePicture("skip.png");
        Tap(dialog->GetGameObject(button));
        Run(1);
    }
};

TEST_F(Guide, ExplainsThePetAndHarmfulEffects) {
    SignInWithout({"PetFight", "BuffGuide"});
    StartFight({.group = "Jungle_1", .deck = {"HeavyBlow"}, .pet = "Pet_01"});
    Follow({"PetFight"});
    PlayCard("HeavyBlow");
    Follow({"BuffGuide"});
    ExpectNothingLeft();
}

TEST_F(Guide, SkippingPassesAllAndLeavesTheFightPlayable) {
    // "BuyPet" is never stepped to here, yet it must count as passed too, so skipping has to reach
    // further than the guide on screen.
    const Keys guides{"CardsSeeDetails", "SelectEnemy", "ChangeEnemy", "FightGuide", "BuyPet"};
    SignInWithout(guides);
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    AnswerSkip("Button_1");  // over lifted cards, and the step goes on afterwards
    FollowTo("ChangeEnemy_1");
    AnswerSkip("Button_0");  // over a lifted monster
    // Each key is waited for, because the server learns of the skipping only after the tap.
    for (const std::string& startKey : guides)
        EXPECT_TRUE(RunUntil([&] { return ServerHasPassed(startKey); })) << startKey;
    ExpectPlayableFight();
}

TEST_F(Guide, StartsOverAfterARelogin) {
    const Keys guides{"CardsSeeDetails", "SelectEnemy", "ChangeEnemy", "FightGuide"};
    SignInWithout(guides);
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    Relogin();
    // The sign-in came during the second step, but the guide resumes at its first:
    // CardsSeeDetails_2 goes back to CardsSeeDetails_1.
    EXPECT_EQ(Player::GetUserData()->guideData->currentRunKey, "CardsSeeDetails_1");
    EXPECT_EQ(Guides().GetShownStep(), "CardsSeeDetails_1");
    FollowTo("ChangeEnemy_1");
    Relogin();
    // Guides finished before the second sign-in aren't repeated; the one that was on screen is.
    EXPECT_EQ(Guides().GetShownStep(), "ChangeEnemy_1");
    Follow(guides);
    ExpectPlayableFight();
}

TEST_F(Guide, TheEndOfTheFightUndoesTheStepAndDropsWhatWaits) {
    SignInWithout({"CardsSeeDetails", "SelectEnemy", "FightGuide"});
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    // Only the event is sent and the fight itself goes on, so the check below can still play a
    // card in it. SelectEnemy and FightGuide are waiting at this moment and must not start
    // afterwards.
    GlobalEvent::DispatchEvent(std::string(GuideEventConst::FightFinish));
    ExpectPlayableFight();
}

TEST_F(Guide, BadDataIsLoggedAndEndsTheGuide) {
    SignInWithout({"FirstGuide", "FightReward"});
    errors.Allow("Nowhere");
    errors.Allow("waited in vain for RewardItemWindow");

    // The first name exists and the second doesn't, so the guide fails after it has found a real
    // button. That button must be enabled again at the end.
    DataGenerateManager<GuideDataGenerate>::GetData("FirstGuide_1")->m_GuideObjectName = {"door_Start",
                                                                                          "Nowhere"};
    Guides().StartGuideByStartKey("FirstGuide");
    ExpectNothingLeft();
    EXPECT_TRUE(UIManager::GetUI<MainMenuWindow>()->GetButton("door_Start")->GetEnabled());

    Guides().StartGuideByStartKey("FightReward");
    EXPECT_TRUE(Guides().IsStart());
    // The guide starts although its window never opens from the menu. The run outlasts its wait,
    // after which it must give up by itself.
    Run(6);
    ExpectNothingLeft();

    // A resume key from older content.
    Guides().Dispose();
    Player::GetUserData()->guideData->currentRunKey = "Nowhere";
    // The key is set between Dispose and Init, so the guides start afresh with a resume key that
    // matches no step.
    Guides().Init();
    EXPECT_NO_THROW(Guides().StartGuideByStartKey("Unknown"));
    ExpectNothingLeft();
}
