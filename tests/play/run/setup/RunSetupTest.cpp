/*
 * Goes through the setup of a run: chapter, difficulty, profession, and the endless, weekly and
 * festival modes, up to the presents and the first map. The tests press the window's buttons and
 * then read from the client's run whether the choices arrived. Refused steps are checked by their
 * hints. Unlocks and festivals come from the server, so they are put in place before the setup is
 * opened.
 */
#include <SDL.h>

#include "engine/anim/Animator.h"
#include "engine/render/Screen.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "game/run/map/MapWindow.h"
#include "game/run/setup/WeeklyChallengeWindow.h"
#include "game/run/story/ShowDifficultyEffectWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "tests/play/run/setup/SetupFixture.h"

class RunSetupTest : public SetupFixture {
protected:
    static std::string Words(const std::string& key) { return Localize("UI/SelectDifficultyWindow/" + key); }
    bool IsLocked(const std::string& button) { return !panel->GetButton(button)->IsUsable(); }
    // Names the state of the lock's animation, which tells a lock that is falling from one that is
    // merely there.
    std::string LockState(const std::string& button) {
        return panel->GetGameObject(button)->GetComponentBelow<Animator>(true)->GetStateName();
    }
    // As the window system reports it.
    static void PushMouseButton(uint32_t type, const Vector2& point) {
        // Game points count from the bottom of the game's screen, mouse events from the top of the
        // window, and the two may differ in size. On a screen of 1920 by 1080 in a window of 960
        // by 540, the point (480, 270) becomes 240 across and (1 - 0.25) * 540 = 405 down.
        int width = 0, height = 0;
        SDL_GetWindowSize(Screen::GetWindow(), &width, &height);
        SDL_Event event{.button = {.type = type, .button = SDL_BUTTON_LEFT}};
        event.button.x = int(point.x / Screen::GetWidth() * float(width));
        event.button.y = int((1 - point.y / Screen::GetHeight()) * float(height));
        SDL_PushEvent(&event);
    }
    // As a victory does.
    void UnlockHard() {
        GameUnlockData2Client unlocked;
        for (const GamePlayModeType mode : {GamePlayModeType::Normal, GamePlayModeType::Endless})
            unlocked.unlockDatas.push_back(
                MakePtr<GameUnlockData>(GameUnlockData{0, GameDifficulty::Hard, mode}));
        // The unlock goes into the stored account and is also pushed to the client. The first
        // keeps both sides in agreement, the second is what makes it news. The player has to be
        // signed in for it.
        server->Change([&](World& world) {
            auto& unlocks = GetAccount(world).data->unlockDatas;
            unlocks.insert(unlocks.end(), unlocked.unlockDatas.begin(), unlocked.unlockDatas.end());
        });
        server->Push(unlocked);
        // Waits until the client has noted the unlock, as the setup must find it when it opens.
        ASSERT_TRUE(RunUntil([] { return !PendingUnlocks::Of("0").empty(); }));
    }
};

TEST_F(RunSetupTest, AHunterSetsOutWithAPresent) {
    OpenSetup();
    SavePicture("setup_chapters.png");
    Press("Btn_Start");
    EXPECT_TRUE(IsHinted(Words("NoChepter")));
    OpenChapter(1);
    EXPECT_TRUE(IsHinted(Words("ChepterIsLock")));

    // Another chapter is opened first, so that the panel has to move. It belongs directly behind
    // the item of the chapter it describes.
    OpenChapter(-1);
    OpenChapter(0);
    EXPECT_EQ(panel->GetGameObject()->GetSiblingIndex(),
              setup->GetItemByIndex("ChapterItem", 2)->GetGameObject()->GetSiblingIndex() + 1);
    EXPECT_TRUE(IsLocked("Button2"));
    ChooseDifficulty(GameDifficulty::Normal);
    Run(2);
    SavePicture("setup_difficulty.png");

    Press("Btn_Start");
    SavePicture("setup_professions.png");
    // The same button first leads on to the professions and then sets out. Pressed without a
    // profession it may only give a hint.
    Press("Btn_Start");
    EXPECT_TRUE(IsHinted(Words("NoProfession")));
    ChooseProfession(ProfessionType::Mage);
    Press("Btn_Return");  // keeps the difficulty, forgets the profession
    Press("Btn_Start");
    // The mage was chosen before going back. If that choice survived, the check of the run's
    // profession below would find it.
    ChooseProfession(ProfessionType::Hunter);
    Run(1);
    SavePicture("setup_hunter.png");
    Press("Btn_Start");
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_EQ(ClientRun().roleInfo->professionType, ProfessionType::Hunter);
    EXPECT_EQ(ClientRun().playModeType, GamePlayModeType::Normal);

    const Ref<StartPresentWindow> presents = WaitFor<StartPresentWindow>();
    // The map is loaded already but must stay hidden until a present has been taken.
    EXPECT_FALSE(UIManager::GetUI<MapWindow>()->m_uiRoot->IsActive());
    ASSERT_EQ(presents->GetItems().size(), 4u) << "two that every run offers, two of the random ones";
    SavePicture("presents.png");
    // Kept as a number, since the run's money changes with the tap.
    const int money = ClientRun().roleInfo->money;
    Tap(presents->GetItems()[1]->GetGameObject());
    WaitFor<StoryTalkWindow>();
    EXPECT_EQ(ClientRun().roleInfo->money, money + 100);
    EXPECT_FALSE(UIManager::GetUI<StartPresentWindow>());
    server->Script([](ServerScript& script) { script.nextRoom = MapItemType::Bonfire; });
    WalkTo(MapItemType::LittleMonsters);  // through the talk to a node of the first layer
    EXPECT_TRUE(IsInSync());
}

TEST_F(RunSetupTest, TheMapAndItsTalkWaitForAPresentsChoiceOfCards) {
    StartRun([](ServerRun& run) {
        run.Data().newLevelState = true;
        run.Data().startPresentData = MakePtr<StartPresentRuntimeData>();
        run.Data().startPresentData->startPresentRandomIndex = {3};  // one of three cards
    });
    // The last item is the random present set above, as the fixed ones come before it.
    Tap(WaitFor<StartPresentWindow>()->GetItems().back()->GetGameObject());
    // The choice of cards arrives with the server's answer, so the client's run shows when it is
    // there.
    ASSERT_TRUE(RunUntil([] { return bool(ClientRun().serviceData); }));
    Run(12);
    SavePicture("present_cards.png");
    // Whoever checks for an open choice only now and then must not take one long frame for its end
    // and start the talk over it.
    FrameLoop::Step(0.3f, false);  // a frame longer than the time between two looks at the choice
    ASSERT_FALSE(UIManager::GetUI<StoryTalkWindow>());
    // Closing the choice without a card ends the wait as well.
    Tap(Scene::Find("CardButton_Close"));
    WaitFor<StoryTalkWindow>();
}

TEST_F(RunSetupTest, AMageGoesOnWithoutEndAndCanAskAboutAPresent) {
    SetUpRun("Btn_StartEndless", ProfessionType::Mage);
    EXPECT_TRUE(setup->GetGameObject("EndlessChosen")->IsActive());
    SavePicture("setup_mage.png");
    Press("Btn_Start");
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_EQ(ClientRun().roleInfo->professionType, ProfessionType::Mage);
    EXPECT_EQ(ClientRun().playModeType, GamePlayModeType::Endless);

    // The offer is still there after a relogin; an index that names no present is ignored.
    OnServer([](ServerRun& run) { run.Data().startPresentData->startPresentRandomIndex = {5, 77}; });
    Relogin();
    const Ref<StartPresentWindow> presents = WaitFor<StartPresentWindow>();
    ASSERT_EQ(presents->GetItems().size(), 3u);
    EXPECT_FALSE(presents->GetItems()[0]->GetGameObject("Button_ShowItemExplain")->IsActive());
    // The button lies on the present itself, so its tap must not be taken for a choice as well.
    Tap(presents->GetItems()[2]->GetGameObject("Button_ShowItemExplain"));
    Run(1);
    SavePicture("present_explained.png");
    EXPECT_TRUE(ClientRun().startPresentData) << "asking is not choosing";
}

TEST_F(RunSetupTest, TheWeeklyChallengeShowsItsRulesFirst) {
    SetUpRun("Btn_StartWeekly", ProfessionType::Hunter);
    // An activity in the client's data could take the challenge's place, so the list is emptied
    // after the sign-in has filled it.
    Player::activityDatas.clear();  // whatever the calendar says
    // An effect that can't be found is logged and left out. The three that remain must still be
    // shown.
    Player::weeklyChallengeConfig->curseEffects.push_back("NoSuchRelic");
    errors.Allow("A weekly effect can't be shown");
    Press("Btn_Start");
    Tap(WaitFor<WeeklyChallengeWindow>()->GetGameObject("Button_Close"));
    Run(0.5f);
    // Closing the rules starts nothing and takes back the choice of mode.
    EXPECT_FALSE(Player::GetGameData());
    EXPECT_FALSE(setup->GetGameObject("WeeklyChosen")->IsActive()) << "Set out would start an ordinary run";

    Press("Btn_StartWeekly");
    const Ref<WeeklyChallengeWindow> weekly = WaitFor<WeeklyChallengeWindow>();
    EXPECT_EQ(weekly->GetItems().size(), 3u);
    SavePicture("weekly.png");
    Tap(weekly->GetGameObject("Btn_Start"));
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_EQ(ClientRun().activityModeType, ActivityModeType::WeeklyChallenge);
}

TEST_F(RunSetupTest, AFestivalTakesThePlaceOfTheWeeklyChallenge) {
    // Has to come before the sign-in, which is when the client learns what is on.
    server->Script([](ServerScript& script) { script.festival = "HarvestFestival"; });
    SetUpRun("Btn_StartWeekly", ProfessionType::Mage);
    EXPECT_EQ(setup->GetText("txt_StartWeekly")->GetText(), Localize("Game/ActivityName/HarvestFestival"));
    Press("Btn_StartWeekly");
    const Ref<WeeklyChallengeWindow> weekly = WaitFor<WeeklyChallengeWindow>();
    EXPECT_EQ(weekly->GetText("txt_Time")->GetText(), Words("ActivityTime") + "2026-09-20~2026-10-10");
    SavePicture("festival.png");
    Tap(weekly->GetGameObject("Btn_Start"));
    ASSERT_TRUE(Reaches("GameStatus"));
    // The run has to carry the kind of activity and its key, since the kind alone doesn't say
    // which festival it is.
    EXPECT_EQ(ClientRun().activityModeType, ActivityModeType::Festival);
    EXPECT_EQ(ClientRun().activityKey, "HarvestFestival");
}

TEST_F(RunSetupTest, AMouseClickCountsHoweverSlowTheFramesAre) {
    OpenSetup();
    OpenChapter(0);
    const Vector2 button = ScreenPoint(panel->GetGameObject("Button1"));
    // Six rounds: two frame lengths, each with the button held for 0, 1 and 3 frames. With 0,
    // press and release reach the game within a single frame, where a look at the button's present
    // state alone would miss the click.
    for (const float frame : {0.1f, 0.5f})
        for (const int framesHeld : {0, 1, 3}) {
            // Takes back the last round's selection, or every round after the first would pass
            // without a click.
            panel->Selected(false, 0);
            PushMouseButton(SDL_MOUSEBUTTONDOWN, button);
            for (int i = 0; i < framesHeld; ++i)
                FrameLoop::Step(frame, false);
            PushMouseButton(SDL_MOUSEBUTTONUP, button);
            FrameLoop::Step(frame, false);
            EXPECT_TRUE(panel->GetGameObject("Select")->IsActive()) << frame << " s, held for " << framesHeld;
        }
}

TEST_F(RunSetupTest, AnUnlockPlaysItsAnimationOnce) {
    SignIn();
    // Comes before the setup opens, so that the window finds the unlock waiting and plays it.
    UnlockHard();
    OpenSetup();
    OpenChapter(0);
    EXPECT_EQ(LockState("Button2"), "UnLock");
    // The button opens only when the animation is over, which takes less than the second run
    // below.
    EXPECT_TRUE(IsLocked("Button2"));
    SavePicture("setup_unlock.png");
    ChooseDifficulty(GameDifficulty::Normal);
    EXPECT_TRUE(IsHinted(Words("DiffIsLock")));
    Run(1);
    EXPECT_FALSE(IsLocked("Button2"));

    // The endless mode opens too, but not for whatever is chosen while its lock falls.
    const Ref<Animator> endlessLock = setup->GetPart<Animator>("LockAnimItemEndless");
    ChooseDifficulty(GameDifficulty::Hard);
    EXPECT_EQ(endlessLock->GetStateName(), "UnLock");
    // Leaves for another chapter in the middle of the animation. Its end belongs to the chapter
    // left behind, so the lock has to stay up for the one now chosen.
    OpenChapter(-1);
    Run(1);
    EXPECT_TRUE(endlessLock->GetGameObject()->IsActive());

    Press("Btn_Return");
    // The second opening must show the lock gone at once, without playing the fall again.
    OpenSetup();
    OpenChapter(0);
    EXPECT_FALSE(IsLocked("Button2"));
    ChooseDifficulty(GameDifficulty::Hard);
    EXPECT_FALSE(endlessLock->GetGameObject()->IsActive());

    Press("Btn_Start");
    ChooseProfession(ProfessionType::Hunter);
    Press("Btn_Start");
    const Ref<ShowDifficultyEffectWindow> effects = WaitFor<ShowDifficultyEffectWindow>();
    // The effects window can be there before the fade is over, and its picture and button need a
    // clear screen.
    WaitForFade();
    EXPECT_EQ(ClientRun().levelDifficuly, GameDifficulty::Hard);
    EXPECT_FALSE(effects->GetItems().empty());
    SavePicture("difficulty_effects.png");
    Tap(effects->GetGameObject("Button_Close"));
    Run(0.5f);
    // The presents wait beneath the effects, so they must be within reach once that window has
    // closed.
    EXPECT_TRUE(CanTap(WaitFor<StartPresentWindow>()->GetItems().at(0)->GetGameObject()));
}
