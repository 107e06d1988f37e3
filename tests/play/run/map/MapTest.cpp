/*
 * Checks the map of a run: the rooms it marks, the walk to the next one, and the boss, banner and
 * talks that come with it. A test shapes the run on the server before it starts, or changes it
 * there and logs in again, then compares the client's copy of the run with what the map shows. The
 * helpers look up the run and the window on each call, so they follow one that has been replaced.
 * The last two tests cover the talk window and the placing of the nodes by themselves.
 */
#include "engine/input/PointerInput.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/map/MapRandomCreator.h"
#include "game/model/run/GameTempData.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/bar/PlayerStateItem.h"
#include "game/run/map/MapNode_UI_Item.h"
#include "game/run/map/MapShowCutlineDescription.h"
#include "game/run/map/MapWindow.h"
#include "game/run/story/StoryTalkWindow.h"
#include "tests/play/support/RunFixture.h"

using testing::UnorderedElementsAreArray;

class MapTest : public RunFixture {
protected:
    static const MapLayers& Layers() { return ClientRun().mapRuntimeData->mapNodes; }
    static Ref<MapWindow> Map() { return UIManager::GetUI<MapWindow>(); }
    static Ref<GameObject> Part(int nodeID, const std::string& name) {
        return Map()->GetMapNode_UI_Item(nodeID)->GetGameObject(name);
    }
    // Goes through every node of every layer and keeps the ids of those whose part of that name is
    // active. The ids come in layer order, which need not be the order of toIDs or passNodeIDs, so
    // longer lists are compared without regard to order. The map has to be open, since Part goes
    // through the window.
    static std::vector<int> Showing(const std::string& part) {
        std::vector<int> ids;
        for (const auto& layer : Layers())
            for (const Ptr<MapNode>& node : layer)
                if (Part(node->id, part)->IsActive()) ids.push_back(node->id);
        return ids;
    }
    static std::vector<int> IdsOf(const std::vector<Ptr<MapNode>>& layer) {
        std::vector<int> ids;
        for (const Ptr<MapNode>& node : layer)
            ids.push_back(node->id);
        return ids;
    }
    // Without the model that is parked out of view.
    static ptrdiff_t CountMarks(const std::string& name) {
        // The marks are direct children of the background and share one name with their model,
        // which counts as active too. With 12 dashes drawn, 13 are found and 12 returned; with
        // none drawn the result is 0.
        return std::ranges::count_if(
                   Map()->GetGameObject("Image_BG_End")->GetChildren(),
                   [&](GameObject* mark) { return mark->IsActive() && mark->GetName() == name; }) -
               1;
    }
    // Starts with the first rooms of a way already passed, and returns the last of them.
    Ptr<MapNode> StartAfter(int rooms, const ServerChange& prepare = {},
                            const NewGameStart2Server& request = {}) {
        // The way is laid in the server's run before the game starts, so the client receives it
        // like a run that was played up to there.
        StartRun(
            [&](ServerRun& run) {
                MapRuntimeData& map = *run.Data().mapRuntimeData;
                // With two rooms, the first node of layer 0 is passed, id moves to the first
                // target of that node, and this one is passed in layer 1. passNodeIDs then holds
                // both and topPassNode the second. The search compares with topPassNode because id
                // changes inside the loop. Each passed node needs a way onward, as at(0) throws on
                // an empty list, so the count must stop short of the last layer.
                for (int id = map.mapNodes.at(0).at(0)->id, layer = 0; layer < rooms; ++layer) {
                    map.passNodeIDs.push_back(map.topPassNode = id);
                    for (const Ptr<MapNode>& node : map.mapNodes.at(size_t(layer)))
                        if (node->id == map.topPassNode) id = node->toIDs.at(0);
                }
                // Runs after the way is laid, so a test can still override any of it. An empty
                // change is skipped.
                if (prepare) prepare(run);
            },
            request);
        return MapDataUtils::GetMapNode(ClientRun().mapRuntimeData->topPassNode);
    }
    // Waits on the client's record of the current room, so it spans the walk as well as the
    // server's answer. False means the room was not entered in time.
    static bool IsEntered(int nodeID) {
        return RunUntil([&] { return ClientRun().mapRuntimeData->currentPlayNode == nodeID; });
    }
};

TEST_F(MapTest, StartsAtTheFirstLayerAndExplainsItsRooms) {
    StartRun();
    // Nothing has been passed yet, so the whole first layer is open and not just one node's
    // targets.
    EXPECT_THAT(Showing("Image_CanClick"), UnorderedElementsAreArray(IdsOf(Layers()[0])));
    // The strip grows by 300 for each layer: 10 layers would make it 3490 wide.
    EXPECT_EQ(Map()->GetRectTransform("Content")->GetWidth(), 300.f * float(Layers().size()) + 490);
    EXPECT_THAT(Showing("Blaze"), testing::IsEmpty());
    EXPECT_EQ(CountMarks("Image_MapFootPrint"), 0);
    SavePicture("map_start.png");

    Tap(Map()->GetGameObject("Button_Cutline_LittleBoss"));
    Run(0.5f);
    const auto legend = Map()->GetPart<MapShowCutlineDescription>("ShowDescription");
    EXPECT_EQ(legend->GetText("Text_ShowDescription")->GetText(),
              Localize("UI/MapWindow/Description_LittleBoss"));
    SavePicture("map_legend.png");
    Tap(legend->GetGameObject("Button_ShowDescriptionClose"));
    Run(0.5f);
    EXPECT_FALSE(legend->GetGameObject()->IsActive());

    // A room of the second layer can't be reached from the start. The second that follows gives a
    // wrongly started walk the time to show itself in currentPlayNode.
    Tap(Part(Layers()[1][0]->id, "Button_Click"));  // too far
    Run(1);
    EXPECT_EQ(ClientRun().mapRuntimeData->currentPlayNode, -1);

    Drag({1500, 500}, {700, 500});
    // Dragging the content to the left moves the view towards later layers, so the position rises
    // from the start of the strip.
    EXPECT_GT(Map()->GetScrollRect("Scroll View")->GetHorizontalNormalizedPosition(), 0.3f);
    Tap(Map()->GetGameObject("Button_Return"));
    EXPECT_TRUE(Reaches("MainStatus"));
}

TEST_F(MapTest, WalksToTheNextRoomOnceAndIsOnlyLookedAtFromThere) {
    const Ptr<MapNode> here = StartAfter(4, [](ServerRun& run) { run.Data().level = 1; });
    EXPECT_THAT(Showing("Image_CanClick"), UnorderedElementsAreArray(here->toIDs));
    EXPECT_THAT(Showing("Image_Pass"), UnorderedElementsAreArray(ClientRun().mapRuntimeData->passNodeIDs));
    EXPECT_EQ(Showing("Image_Here"), std::vector{here->id});
    // Both counts are taken before the walk, because the walk turns dashes into footprints: one
    // number has to rise and the other to fall.
    const auto footprints = CountMarks("Image_MapFootPrint"), dashes = CountMarks("Image_MapLine");
    EXPECT_GT(footprints, 0);

    // The script fixes what the next room turns out to be, so the status to wait for is known
    // whatever the map had drawn there.
    server->Script([](ServerScript& script) { script.nextRoom = MapItemType::Bonfire; });
    const int next = here->toIDs.front();
    Tap(Part(next, "Button_Click"));
    // The second tap must not redirect the walk. Where the node has only one way on, front and
    // back are the same room and the tap is a mere repeat.
    Tap(Part(here->toIDs.back(), "Button_Click"));  // during the walk
    Run(0.3f);
    EXPECT_GT(CountMarks("Image_MapFootPrint"), footprints);
    EXPECT_LT(CountMarks("Image_MapLine"), dashes);
    SavePicture("map_walk.png");
    ASSERT_TRUE(IsEntered(next));
    ASSERT_TRUE(Reaches("BonfireStatus"));

    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Map"));
    WaitFor<MapWindow>();
    EXPECT_EQ(Showing("Image_Here"), std::vector{next});
    const auto shown = CountMarks("Image_MapFootPrint");  // each opening has a jitter of its own
    // Jitter makes the count vary from one opening to the next, so it can't be compared exactly.
    // Marks left over from the first opening would come on top of the new ones: with 30 footprints
    // before, anything from 60 up would give them away.
    EXPECT_LT(shown, 2 * footprints) << "nothing is left of the last opening";
    // Opened from inside a room, the map is only for looking. A tap that started a walk would add
    // footprints within the half second.
    Tap(Part(next, "Button_Click"));
    Run(0.5f);
    EXPECT_EQ(CountMarks("Image_MapFootPrint"), shown);
    Tap(Map()->GetGameObject("Button_Return"));
    EXPECT_FALSE(Map());
    EXPECT_TRUE(IsInSync());
}

TEST_F(MapTest, CoversTheCardsOfAFight) {
    StartRun();
    WalkTo(MapItemType::LittleMonsters);
    Run(4);  // the hand is dealt
    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Map"));
    WaitFor<MapWindow>();
    SavePicture("map_in_fight.png");
    // A picture alone would not show whether the dealt cards still catch the pointer above the
    // map, so a button of the map has to be within reach.
    EXPECT_TRUE(CanTap(Map()->GetGameObject("Button_Cutline_Event")));
    Tap(Map()->GetGameObject("Button_Return"));
    EXPECT_FALSE(Map());
}

TEST_F(MapTest, TheWeeklyChallengeOpensTheWholeNextLayer) {
    NewGameStart2Server challenge;
    challenge.activityModeType = ActivityModeType::WeeklyChallenge;
    const Ptr<MapNode> passed = StartAfter(2, {}, challenge);
    EXPECT_THAT(Showing("Image_CanClick"), UnorderedElementsAreArray(IdsOf(Layers()[2])));

    // Looks for a room that no way from the passed node leads to. The ordinary rule would refuse
    // it, so entering it proves the rule of the challenge. Without such a room the test would
    // prove nothing, and the iterator must not be followed, hence the ASSERT.
    const auto offPath = std::ranges::find_if(
        Layers()[2], [&](const auto& node) { return std::ranges::count(passed->toIDs, node->id) == 0; });
    ASSERT_NE(offPath, Layers()[2].end());
    // The id is copied because the iterator points into the client's run, which changes once the
    // room is entered.
    const int wanted = (*offPath)->id;
    TapNode(**offPath);
    EXPECT_TRUE(IsEntered(wanted));
    EXPECT_TRUE(IsInSync());
}

TEST_F(MapTest, ShowsTheBossAtTheEnd) {
    StartAfter(10, [](ServerRun& run) {
        run.Data().level = 2;
        run.Data().mapRuntimeData->levelBossKey = "Snow_Boss";
    });
    const int boss = Layers().back().at(0)->id;
    // The boss is the only room left to enter and is marked by its blaze instead of the usual
    // sign, so the list of clickable rooms stays empty.
    EXPECT_THAT(Showing("Image_CanClick"), testing::IsEmpty());
    EXPECT_EQ(Showing("Blaze"), std::vector{boss});
    EXPECT_NEAR(Map()->GetScrollRect("Scroll View")->GetHorizontalNormalizedPosition(), 1, 1e-3f);
    SavePicture("map_boss.png");
    // As on the next level, whose boss takes his place.
    int passed = -1;
    // Exchanges the server's topPassNode with the local value. The first call puts -1 there and
    // keeps the real id, the second puts the id back. The login is needed each time because the
    // change is made on the server only.
    const auto swapPassed = [&] {
        OnServer([&](ServerRun& run) { std::swap(run.Data().mapRuntimeData->topPassNode, passed); });
        Relogin();
        WaitFor<MapWindow>();
    };
    swapPassed();
    EXPECT_THAT(Showing("Blaze"), testing::IsEmpty());
    swapPassed();
    // The id was read before both logins and still fits, as only topPassNode was touched in
    // between.
    Tap(Part(boss, "Button_Click"));
    EXPECT_TRUE(IsEntered(boss));
}

// A missing picture or boss is logged, which fails the test.
TEST_F(MapTest, EveryLevelOfEveryChapterHasItsLandscapeAndBoss) {
    StartAfter(8);
    const char* const bosses[] = {"Jungle_Boss", "Lair_Boss", "Snow_Boss"};
    for (int chapter = 0; chapter < 3; ++chapter)
        for (int level = 0; level < 3; ++level) {
            // The client doesn't see a change made on the server until it logs in again, so each
            // of the nine rounds needs its own login. The boss depends on the level alone, the
            // landscape on chapter and level.
            OnServer([&](ServerRun& run) {
                run.Data().chapter = chapter;
                run.Data().level = level;
                run.Data().mapRuntimeData->levelBossKey = bosses[level];
            });
            Relogin();
            EXPECT_EQ(WaitFor<MapWindow>()->GetText("Text_Title")->GetText(),
                      Localize(Concat("UI/MapWindow/Level_Name_", level)));
            SavePicture(Concat("map_", chapter, "_", level, ".png"));
        }
}

TEST_F(MapTest, TheHealthPlateListsTheAttributesThatTheHeroHas) {
    StartRun([](ServerRun& run) {
        run.Data().roleInfo->strength = 2;
        run.Data().roleInfo->wisdom = 1;
        run.Data().roleInfo->pet = MakePtr<GamePetInfo>();
        run.Data().roleInfo->pet->petKey = "Pet_01";
    });
    const Ref<GamePlayerStateWindow> bar = GamePlayerStateWindow::Instance;
    Tap(bar->GetGameObject("Image_HP_BG"));
    // Strength and wisdom make two entries. The pet is there as well but must not add a third, and
    // neither may attributes that are zero.
    EXPECT_EQ(bar->GetGameObject("PlayerStates")->GetComponentsBelow<PlayerStateItem>().size(), 2u);
    SavePicture("bar_attributes.png");
    Tap(bar->GetGameObject("Image_HP_BG"));
    EXPECT_FALSE(bar->GetGameObject("PlayerStates")->IsActive());
}

TEST_F(MapTest, ANewLevelShowsItsBannerAndThenItsTalkOnce) {
    NewGameStart2Server mage;
    mage.professionType = ProfessionType::Mage;
    SignIn();
    // One flag lives in the client and the other in the server's run. Both have to be set before
    // the map opens, and the client's is set after signing in.
    GameTempData::GetInstance().isNewNextLevel = true;
    StartRun([](ServerRun& run) { run.Data().newLevelState = true; }, mage);
    ASSERT_TRUE(RunUntil([] { return Map()->GetGameObject("Level_Hit_ObJ")->IsActive(); }));
    Run(4.5f);
    SavePicture("map_banner.png");
    Tap(Map()->GetGameObject("Button_Level_HintClose"));
    const Ref<StoryTalkWindow> talk = WaitFor<StoryTalkWindow>();
    // The banner was closed by hand, but its own time would have run out in this stretch. That
    // second ending must not open another talk, which would raise the number of windows above two.
    Run(1.5f);  // past the banner's own end
    SavePicture("talk_sage.png");
    EXPECT_EQ(ApplicationStatusManager::GetCurrentAppStatus()->GetUIListCount(), 2);

    Tap(talk->GetGameObject("BG"));
    // The first tap goes on to the next line. If the second one counted as well, it would close
    // the talk before the mage's line could be read.
    Tap(talk->GetGameObject("BG"));  // too soon
    Run(1.5f);
    ASSERT_TRUE(UIManager::GetUI<StoryTalkWindow>());
    EXPECT_EQ(talk->GetImage("Head_left_hand")->GetSprite()->GetName(), "FatherMage");
    EXPECT_FALSE(talk->GetGameObject("Head_right")->IsActive());
    SavePicture("talk_mage.png");
    Tap(talk->GetGameObject("BG"));
    EXPECT_FALSE(UIManager::GetUI<StoryTalkWindow>());

    TapNode(*Layers()[0][0]);
    EXPECT_TRUE(IsEntered(Layers()[0][0]->id));
}

TEST_F(MapTest, ATalkCallsBackOnceWhateverHappensToIt) {
    // Talk 99 has no lines, which is logged and would fail the test if it were not allowed.
    errors.Allow("99号剧情对话为空");
    StartRun();
    std::vector<int> ended;
    const CallBack<int> note = [&](int id) { ended.push_back(id); };
    StoryTalkWindow::OpenThisWindow(99, note);
    StoryTalkWindow::OpenThisWindow(1, note);
    // Talk 1 is taken away without having ended, and its id must not turn up in the list below.
    UIManager::GetUI<StoryTalkWindow>()->Close(false);  // as a change of status does

    // The boss speaks, and its callback opens the next talk.
    StoryTalkWindow::OpenThisWindow(
        4, [&] { StoryTalkWindow::OpenThisWindow(2, note); }, "Jungle_Boss");
    const Ref<StoryTalkWindow> talk = WaitFor<StoryTalkWindow>();
    EXPECT_TRUE(talk->GetGameObject("Head_right")->FindChild("PFB_Treant")->IsActive());
    SavePicture("talk_boss.png");
    // The tap goes to the point where the boss's effect is drawn, not to the background, to show
    // that the figure doesn't swallow it.
    PointerInput::Tap(ScreenPoint(talk->GetGameObject("Head_right")->FindBelow("effect")));
    Run(0.1f);
    EXPECT_FALSE(talk->GetGameObject("Head_right")->FindChild("PFB_Treant")) << "a tap on it goes on, too";
    Tap(WaitFor<StoryTalkWindow>()->GetGameObject("BG"));
    // 99 reports at once although it has nothing to say, 1 never reports, and 2 reports after its
    // tap. A callback that ran twice would add a further entry.
    EXPECT_EQ(ended, (std::vector{99, 2}));
}

TEST_F(MapTest, PlacesRoomsOnAGridWithSeededJitter) {
    const auto layerOf = [](size_t count, MapItemType type) {
        // All rooms of a layer are one and the same node here, which is enough because only their
        // number and type matter for the places.
        return std::vector(count, MakePtr<MapNode>(MapNode{0, type, {}, {}}));
    };
    // Seeded with the same 7 that PlaceNodes gets, so it repeats the same sequence. The draws
    // below have to be made in the order in which the placing makes them, or every later number is
    // off.
    RandomService::FixRandom draws(7);
    const std::vector<Vector2> places = MapStrip::PlaceNodes(
        {layerOf(1, MapItemType::Shop), layerOf(7, MapItemType::Shop), layerOf(1, MapItemType::Boss)}, 620,
        7);

    // The vertical draw comes before the horizontal one. Swapping the two would hand each the
    // other's number from the sequence.
    const int up = draws.Range(-50, 50), along = draws.Range(-80, 80);
    // 310 is half the height of 620: a single room sits in the middle before its jitter is added.
    EXPECT_EQ(places.front(), Vector2(100 + along, 310 + up));
    // The third draw of the sequence goes straight to the horizontal place of the first of seven
    // rooms. Its height is fixed at 90.
    EXPECT_EQ(places[1], Vector2(400 + draws.Range(-80, 80), 10 + 70 + 10))
        << "a crowded layer has no vertical draw";
    // The boss gets no jitter at all and sits exactly at half height.
    EXPECT_EQ(places.back(), Vector2(950, 310));
}
