/*
 * Plays the tutorial in two settings. NewPlayer signs in to a server that has the tutorial and
 * goes from the story through the first run to naming the player, also with slow or lost answers
 * and a changed account. Guide opens single guides for an account that has passed the others, and
 * checks how they queue, resume, are skipped, are cut short by the fight's end and cope with bad
 * data. Many of the latter tests end in ExpectNothingLeft, since a guide that stops must give the
 * screen back.
 */
#include "engine/ui/graphics/Mask.h"
#include "game/flow/LoginGameController.h"
#include "game/meta/account/ModifyNicknameWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/meta/progress/DailyTaskWindow.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapWindow.h"
#include "game/run/setup/StartAnimWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "network/NetworkManager.h"
#include "tests/play/run/guide/GuideFixture.h"
#include "tests/play/support/TappingPlayer.h"

class NewPlayer : public GuideFixture {
protected:
    // Set in the constructor, which runs before SetUp and the test body.
    NewPlayer() { serverOptions.hasTutorial = true; }

    void SetDelay(int milliseconds) {
        server->Script([=](ServerScript& script) { script.delay = milliseconds; });
    }
    // The order matters. The delay is lifted after the cut, because an answer still held back
    // might otherwise get through; after it, the new connection is answered at once. The final
    // wait makes sure that the client has noticed the cut.
    void BreakConnection() {
        AllowReportsOfACut();
        server->DropConnections();
        SetDelay(0);
        ASSERT_TRUE(RunUntil([] { return !NetworkManager::IsConnect(); }));
    }
    static void SkipStory() { Tap(WaitFor<StartAnimWindow>()->GetGameObject("Skip")); }

    // Follows the tutorial, and plays on where it is silent.
    void PlayUntil(const std::function<bool()>& isThere) {
        // A limit in the player's own time. Without it, a run that never reaches the goal would
        // loop forever; the error lists the last moves instead.
        const float end = player.GetTime() + 1500;
        while (!isThere()) {
            if (player.GetTime() > end) throw Error("stuck after\n" + player.DescribeLastMoves());
            Guides().IsStart() ? FollowStep() : player.Move();
        }
    }

    TappingPlayer player{1};
};

TEST_F(NewPlayer, IsLedFromTheStoryToTheMainMenu) {
    SignIn();
    const Ref<StartAnimWindow> story = WaitFor<StartAnimWindow>();
    // The condition does the work: whenever it is polled it taps the page if that can be tapped,
    // until the window has gone.
    ASSERT_TRUE(RunUntil([&] {
        if (CanTap(story->GetGameObject("PageTexture"))) Tap(story->GetGameObject("PageTexture"));
        return !UIManager::GetUI<StartAnimWindow>();
    }));
    FollowTo("StartPresent_2");
    SavePicture("StartPresent_2.png");
    Tap(WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject());  // through the hole in the mask
    // FollowStep was never called for this last step: taking the present has passed the guide.
    EXPECT_TRUE(IsPassedHere("StartPresent"));

    // A room that is tapped while the map scrolls in isn't entered: the talk and the map's guides come first.
    const Ref<MapWindow> map = UIManager::GetUI<MapWindow>();
    ASSERT_TRUE(RunUntil([&] { return !map->GetCanEnterItem().empty(); }));
    Run(1);
    TapAt(ScreenPoint(map->GetCanEnterItem().at(0)->GetGameObject()));
    ASSERT_TRUE(UIManager::GetUI<StoryTalkWindow>());
    PlayUntil([] { return Guides().GetShownStep() == "FightGuide_1"; });
    // The first fight isn't left to chance: the monsters and the third card in hand are given.
    EXPECT_EQ(ClientFight().randomMonsterKey, "Jungle_4");
    EXPECT_EQ(ClientFight().hand.size(), 5u) << "no card is played before the tutorial asks for it";
    EXPECT_EQ(ClientFight().hand.at(2)->key, "HeavyBlow");

    PlayUntil([] { return bool(UIManager::GetUI<ModifyNicknameWindow>()); });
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
    // A superset, because further guides may start depending on how the run went.
    EXPECT_THAT(startedGuides,
                testing::IsSupersetOf({"StartPresent", "MapIntroduce", "MapItemEnter", "CardsSeeDetails",
                                       "SelectEnemy", "ChangeEnemy", "FightGuide", "FightTurnEnd",
                                       "DiscardPile", "EnemyEntention", "FightReward", "RelicLook"}));
}

TEST_F(NewPlayer, CanTryAnotherNameAndHearsTheStoryOnce) {
    SignIn();
    // Another account takes the name first, so that the first attempt below is refused.
    server->With([](World& world) {
        world.accounts.Create(LoginPlatform::AccountLogin, "other", "x")->user->nickName = "Gerda";
    });
    SkipStory();
    ASSERT_TRUE(Reaches("GameStatus"));
    // Giving up straight away is the short way to the naming window, which follows the end of the
    // first run.
    Guides().SkipAllGuide();
    SendRecord(PlayerGiveUpGame2Server());
    const Ref<LoseWindow> end = WaitFor<LoseWindow>();
    Run(5);
    Tap(end->GetGameObject("Btn_OK"));

    const Ref<ModifyNicknameWindow> naming = WaitFor<ModifyNicknameWindow>();
    WaitForFade();
    naming->GetInputField("InputField")->SetText("Gerda");
    Tap(naming->GetGameObject("Button_Ok"));
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    Run(1);

    // The answer to the next name is lost.
    naming->GetInputField("InputField")->SetText("Greta");
    // An hour in milliseconds, so the answer can't arrive during the test. The cut comes only once
    // the server has stored the name; the client must then learn it through the new connection and
    // close the window by itself.
    SetDelay(3'600'000);
    Tap(naming->GetGameObject("Button_Ok"));
    ASSERT_TRUE(RunUntil(
        [&] { return server->With([](World& world) { return !!world.accounts.FindByNickName("Greta"); }); }));
    BreakConnection();
    EXPECT_TRUE(RunUntil([] { return !UIManager::GetUI<ModifyNicknameWindow>(); }));
    EXPECT_EQ(Player::user->nickName, "Greta");
    CloseDailyTasks();
    Run(2);
    // Back in the menu, the story must not start a second time.
    EXPECT_FALSE(UIManager::GetUI<StartAnimWindow>());
}

TEST_F(NewPlayer, WaitsForARunThatIsSlowerThanTheStory) {
    // The answers take longer than the skipped story, so for a moment there is neither a story nor
    // a run. The naming window must not fill that gap.
    SetDelay(1500);
    SignIn();
    SkipStory();
    Run(1.5f);
    SavePicture("early_skip.png");
    EXPECT_FALSE(UIManager::GetUI<ModifyNicknameWindow>());
    SetDelay(0);
    EXPECT_TRUE(Reaches("GameStatus"));
}

TEST_F(NewPlayer, EntersTheRunWhoseAnswerWasLost) {
    SetDelay(1500);
    SignIn();
    WaitFor<StartAnimWindow>();
    BreakConnection();
    // The delayed answer went down with the old connection, so the run has to come with the new
    // one before the story is skipped.
    ASSERT_TRUE(RunUntil([] { return bool(Player::GetGameData()); }));
    SkipStory();
    EXPECT_TRUE(Reaches("GameStatus"));
}

TEST_F(NewPlayer, AsksAgainForARunWhoseRequestWasLost) {
    // Here the request itself gets lost, not its answer, so the server has no run to hand over
    // after the cut.
    server->Script([](ServerScript& script) { script.ignore = "NewGameStart2Server"; });
    SignIn();
    SkipStory();
    Run(1);
    BreakConnection();
    EXPECT_TRUE(Reaches("GameStatus"));
}

TEST_F(NewPlayer, GoesOnWithTheFirstRunAfterLeavingIt) {
    SignIn();
    SkipStory();
    FollowTo("StartPresent_2");
    Guides().SkipAllGuide();
    Tap(WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject());
    WalkTo(MapItemType::LittleMonsters);
    // Serves as the mark of this run: a fresh one wouldn't have the gift's bonus.
    const int maxHp = ClientRun().roleInfo->maxHp;  // raised by the gift

    LoginGameController::Logout();
    SignIn();
    SkipStory();
    Run(3);
    // A new run would offer the present again, while this one has already given it.
    ASSERT_FALSE(ClientRun().startPresentData) << "a new run has replaced it";
    ASSERT_TRUE(Reaches("FightStatus"));
    EXPECT_EQ(ClientRun().roleInfo->maxHp, maxHp);
    EXPECT_TRUE(IsInSync());
}

TEST_F(NewPlayer, IsToldTheStoryEvenAfterAnotherNewPlayer) {
    SignIn();
    SkipStory();
    ASSERT_TRUE(Reaches("GameStatus"));
    LoginGameController::Logout();
    ASSERT_TRUE(Reaches("LoginStatus"));
    LoginGameController::Login(LoginPlatform::AccountLogin, "bob", "secret", "");
    SkipStory();
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_EQ(ClientRun().chapter, -1);
    // The guide system is one shared instance, so what the first player left in it must not keep
    // the second from starting at the first step.
    WaitForStep();
    EXPECT_EQ(Guides().GetShownStep(), "StartPresent_1");
}

// For accounts that have passed the guides, except those a test opens again with SignInWithout.
class Guide : public GuideFixture {
protected:
    void EnterFight() {
        StartRun();
        WalkTo(MapItemType::LittleMonsters, "Jungle_4");
    }
    // Nothing of a guide may remain, and the fight must still obey: a dropped card leaves the
    // hand, the turn ends, and client and server agree.
    void ExpectPlayableFight() {
        ExpectNothingLeft();
        WaitUntilIdle();
        const size_t cards = ClientFight().hand.size();
        DropCard(CardContainer::GetInstance()->GetHandCards().at(0));
        WaitUntilIdle();
        EXPECT_LT(ClientFight().hand.size(), cards);
        EndTurn();
        EXPECT_TRUE(ScreenMatchesServer());
    }
    // In the question that follows, Button_0 confirms the skip and Button_1 returns to the guide.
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
    // The deck holds only HeavyBlow because playing it sets off the guide about harmful effects,
    // after the pet's guide is done.
    StartFight({.group = "Jungle_1", .deck = {"HeavyBlow"}, .pet = "Pet_01"});
    Follow({"PetFight"});
    PlayCard("HeavyBlow");
    Follow({"BuffGuide"});
    ExpectNothingLeft();
}

TEST_F(Guide, SkippingPassesAllAndLeavesTheFightPlayable) {
    const Keys guides{"CardsSeeDetails", "SelectEnemy", "ChangeEnemy", "FightGuide", "BuyPet"};
    SignInWithout(guides);
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    // Over lifted cards, and the step goes on afterwards.
    ErrorMessage refusal;
    refusal.code = 3;
    // An error nobody asked for, to show that its window can be used while the guide has cards
    // lifted above the rest.
    server->Push(refusal);
    const Ref<NetErrorCodeWindow> dialog = WaitFor<NetErrorCodeWindow>();
    SavePicture("refusal.png");
    Tap(dialog->GetGameObject("Button_0"));
    Run(1);
    EXPECT_EQ(Guides().GetShownStep(), "CardsSeeDetails_2");
    AnswerSkip("Button_1");
    FollowTo("ChangeEnemy_1");
    AnswerSkip("Button_0");  // over a lifted monster
    // The skip must reach the server for the whole list, not just for the guide that was on
    // screen.
    for (const std::string& startKey : guides)
        EXPECT_TRUE(RunUntil([&] { return ServerHasPassed(startKey); })) << startKey;
    ExpectPlayableFight();
}

TEST_F(Guide, IsCoveredWhileTheConnectionIsDown) {
    SignInWithout({"CardsSeeDetails"});
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    AllowReportsOfACut();
    // Set before the drop, so that the client gets no answer when it reconnects and the cover
    // stays while the test looks.
    server->Script([](ServerScript& script) { script.delay = 3'600'000; });
    server->DropConnections();
    EXPECT_TRUE(RunUntil([&] { return !CanTap(Overlay()->GetGameObject("Button_Skip")); }));
    SavePicture("covered.png");
    EXPECT_FALSE(CanTap(CardContainer::GetInstance()->GetHandCards().at(0)->GetGameObject()));
    server->Script([](ServerScript& script) { script.delay = 0; });
}

TEST_F(Guide, StartsOverAfterARelogin) {
    const Keys guides{"CardsSeeDetails", "SelectEnemy", "ChangeEnemy", "FightGuide"};
    SignInWithout(guides);
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    Relogin();
    // The second step was on screen, but the guide resumes from its first.
    EXPECT_EQ(Player::GetUserData()->guideData->currentRunKey, "CardsSeeDetails_1");
    EXPECT_EQ(Guides().GetShownStep(), "CardsSeeDetails_1");
    FollowTo("ChangeEnemy_1");
    Relogin();
    WaitForStep();  // the hand is dealt first
    // Guides completed before the second login aren't repeated; only the interrupted one starts
    // over.
    EXPECT_EQ(Guides().GetShownStep(), "ChangeEnemy_1");
    Follow(guides);
    ExpectPlayableFight();
}

TEST_F(Guide, AsksForACardOnlyWhenOneCanBePlayedAndNoneIsHeld) {
    SignInWithout({"CardsSeeDetails", "FightGuide"});
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    // Changed on the client alone. With -1 points even a card that costs 0 can't be played, so
    // FightGuide has to wait.
    const int actionPoints = std::exchange(ClientFight().actionPoints, -1);  // some cards cost 0
    FollowStep();
    Run(3);
    EXPECT_FALSE(Guides().IsStart());

    // The card is held before the points return. Now a card could be played, but the guide must
    // still wait until the pointer lets go.
    PointerInput::Press(ScreenPoint(CardContainer::GetInstance()->GetHandCards().at(0)->GetGameObject()));
    ClientFight().actionPoints = actionPoints;
    Run(3);
    EXPECT_FALSE(Guides().IsStart());
    PointerInput::Release();
    WaitForStep();
    EXPECT_EQ(Guides().GetShownStep(), "FightGuide_1");
}

TEST_F(Guide, TheEndOfTheFightUndoesTheStepAndDropsWhatWaits) {
    SignInWithout({"CardsSeeDetails", "SelectEnemy", "FightGuide"});
    EnterFight();
    FollowTo("CardsSeeDetails_2");
    // Only the event is sent and the fight itself goes on, so the clean-up can be checked by
    // playing a card.
    GlobalEvent::DispatchEvent(std::string(GuideEventConst::FightFinish));
    ExpectPlayableFight();
}

TEST_F(Guide, AQueuedGuideIsDroppedWhenItIsPassedOrItsObjectIsGone) {
    SignInWithout({"CardsSeeDetails", "SelectEnemy", "BuffGuide", "PetFight"});
    EnterFight();
    FollowTo("CardsSeeDetails_1");  // SelectEnemy waits behind it
    const Ref<GameObject> icon = GameObject::Create("Icon");
    // Two more guides join the queue behind SelectEnemy. Then the icon of the first is destroyed
    // and SelectEnemy is marked as passed, so of the three only PetFight may still start.
    EventGuideData::Raise(GuideEventConst::EnemyAddBuff, nullptr, {}, {icon});
    EventGuideData::Raise(GuideEventConst::HavePet);
    icon->Destroy();
    Player::GetUserData()->guideData->guidePassData.push_back("SelectEnemy_1");

    Follow({"CardsSeeDetails"});
    EXPECT_EQ(Guides().GetShownStep(), "PetFight_1");
    Guides().Next();
    ExpectNothingLeft();
    // Dropped isn't passed: the guide stays open for a later occasion.
    EXPECT_FALSE(IsPassedHere("BuffGuide"));
}

TEST_F(Guide, AnAbandonedGuideDoesNotHoldUpTheOthers) {
    SignInWithout({"BuffGuide", "PetFight"});
    errors.Allow("Nowhere");
    DataGenerateManager<GuideDataGenerate>::GetData("BuffGuide_1")->m_GuideObjectName = {"Nowhere"};
    EnterFight();
    WaitUntilIdle();
    // Raised twice, because the second attempt meets whatever the failed first one left behind.
    for (int time = 0; time < 2; ++time) {
        EventGuideData::Raise(GuideEventConst::EnemyAddBuff);
        Run(1);
    }
    EXPECT_FALSE(Guides().IsStart());
    EventGuideData::Raise(GuideEventConst::HavePet);
    WaitForStep();
    EXPECT_EQ(Guides().GetShownStep(), "PetFight_1");
}

TEST_F(Guide, ADelayedHoleEndsWithItsStep) {
    SignInWithout({"FirstGuide"});
    DataGenerateManager<GuideDataGenerate>::GetData("FirstGuide_1")->m_ShowHoloTrans =
        "1@door_Start#0,0&0,0&0,0,0";
    Guides().StartGuideByStartKey("FirstGuide");
    // Leaves the step before its delayed hole is due. When that time comes the next step is shown,
    // and the hole must not open over it.
    Guides().Next();
    Run(2);
    EXPECT_EQ(Guides().GetShownStep(), "FirstGuide_2");
    EXPECT_FALSE(Overlay()->GetPart<Mask>("HoleMask")->GetEnabled());
}

TEST_F(Guide, TheMaskAndTheStageFollowAResizedWindow) {
    SignInWithout({"FirstGuide"});
    Guides().StartGuideByStartKey("FirstGuide");
    Screen::Resize(900, 900);
    Run(0.5f);
    // The width stays at 1920 units and the height follows the window's shape: a square of 900 by
    // 900 gives 1920 by 1920.
    EXPECT_EQ(Overlay()->GetRectTransform("mask")->GetSize(), Vector2(1920, 1920));
    // A larger orthographic size shows more height, which a narrower window needs to keep the
    // stage's width in view.
    EXPECT_GT(Camera::GetMain()->GetOrthographicSize(), 5.5f);
}

TEST_F(Guide, BadDataIsLoggedAndEndsTheGuide) {
    SignInWithout({"FirstGuide", "FightReward"});
    errors.Allow("Nowhere");
    errors.Allow("waited in vain for RewardItemWindow");

    // The first name exists and the second doesn't, so the guide fails halfway. The door that was
    // already found must remain usable.
    DataGenerateManager<GuideDataGenerate>::GetData("FirstGuide_1")->m_GuideObjectName = {"door_Start",
                                                                                          "Nowhere"};
    Guides().StartGuideByStartKey("FirstGuide");
    ExpectNothingLeft();
    EXPECT_TRUE(UIManager::GetUI<MainMenuWindow>()->GetButton("door_Start")->GetEnabled());

    Guides().StartGuideByStartKey("FightReward");
    // No reward window ever opens in the main menu. The guide counts as started while it waits for
    // one, and gives up within the six seconds below.
    EXPECT_TRUE(Guides().IsStart());
    Run(6);
    ExpectNothingLeft();

    // A resume key from older content.
    Guides().Dispose();
    Player::GetUserData()->guideData->currentRunKey = "Nowhere";
    Guides().Init();
    EXPECT_NO_THROW(Guides().StartGuideByStartKey("Unknown"));
    ExpectNothingLeft();
}
