/*
 * Visits bonfires in a running game and checks what the options promise, what they do and when the
 * player may leave. A visit starts with SitDown, which stores the window that the other helpers
 * work on; Choose taps an option, WaitForTip waits for the outcome and MoveOn returns to the map.
 * A second visit in the same run shows what the first one left behind.
 */
#include "base/PlainText.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"
#include "game/run/bonfire/BonfireItem.h"
#include "game/run/bonfire/BonfireWindow.h"
#include "tests/play/support/RoomFixture.h"

namespace {

class Bonfire : public RoomFixture {
protected:
    void SitDown() {
        EnterRoom(MapItemType::Bonfire);
        window = WaitFor<BonfireWindow>();
    }
    // Searches the window's current items afresh, so SitDown has to come first. A missing option
    // throws, which ends the test instead of handing an empty reference to Tap.
    Ref<BonfireItem> Option(BonfireEventType type) {
        for (const Ref<BonfireItem>& item : ItemsOf<BonfireItem>(window))
            if (item->bonfireEventData->bonfireEventType == type) return item;
        throw Error("the bonfire has no such option");
    }
    void Choose(BonfireEventType type) { Tap(Option(type)->GetGameObject("Button")); }
    // The exit stays hidden until a choice has been carried out, so its appearance marks the
    // moment when the tip can be read. The wait uses EXPECT because ASSERT can't be used in a
    // function that returns a value.
    std::string WaitForTip() {
        EXPECT_TRUE(RunUntil([&] { return Shows(window, "Button_Exit"); }));
        return TextOf(window, "Text_tip");
    }
    void MoveOn() {
        Tap(window->GetGameObject("Button_Exit"));
        ExpectBackOnMap();
    }

    // Replaced on each visit, as the next bonfire is waited for anew.
    Ref<BonfireWindow> window;
};

TEST_F(Bonfire, ARestRestoresWhatItPromises) {
    StartRun([](ServerRun& run) {
        run.Data().roleInfo->maxHp = 80;
        run.Data().roleInfo->currentHp = 46;
    });
    SitDown();
    SavePicture("bonfire.png");
    EXPECT_FALSE(Shows(window, "Button_Exit"));
    EXPECT_FALSE(Shows(window, "RightLeft_Tip_Obj"));
    // 30 percent of 80 are 24, which fits into the 34 points missing from 46. The localized text
    // holds a backslash and an n where the window breaks the line.
    EXPECT_EQ(TextOf(Option(BonfireEventType::Rest), "Text_Description"),
              PlainText::Replace(Localize("Game/BonfireDescribe/Rest", {30, 24}), "\\n", "\n"));
    Choose(BonfireEventType::Rest);
    EXPECT_EQ(WaitForTip(), Localize("Game/BonfireHint/Rest", {24}));
    Run(1);
    SavePicture("bonfire_done.png");
    MoveOn();

    SitDown();
    // After the first rest 46 + 24 = 70 points are there, so the promise shrinks from 24 to the 10
    // that are missing.
    EXPECT_EQ(TextOf(Option(BonfireEventType::Rest), "Text_Description"),
              PlainText::Replace(Localize("Game/BonfireDescribe/Rest", {30, 10}), "\\n", "\n"));
    Choose(BonfireEventType::Rest);
    EXPECT_EQ(WaitForTip(), Localize("Game/Data/BonfireHint/FullHP"));
    MoveOn();
    EXPECT_EQ(Hero().currentHp, 80);
}

TEST_F(Bonfire, AsksForTheCardToUpgradeOrBurn) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->pet = nullptr; });
    SitDown();
    Choose(BonfireEventType::PetRemain);
    // A refused option leaves a hint and the window stays usable, so several refusals can be tried
    // in one visit.
    EXPECT_TRUE(ShowsHint("Game/Data/BonfireHint/NotPet"));
    Choose(BonfireEventType::RecoverPotionCard);
    EXPECT_TRUE(ShowsHint("Game/Data/BonfireHint/NoPotion"));
    // The pet is put straight into Hero(), not through OnServer, and is taken out again below.
    Hero().pet = MakePtr<GamePetInfo>();
    Hero().pet->remainCount = Hero().pet->maxRemainCount;
    Choose(BonfireEventType::PetRemain);
    EXPECT_TRUE(ShowsHint("Game/Data/BonfireHint/PetFullRemain"));
    Hero().pet = nullptr;
    Choose(BonfireEventType::RemoveCard);
    // A cancelled picker doesn't use up the visit: the upgrade can still be chosen.
    CancelPicker();
    Choose(BonfireEventType::UpgradeCard);
    const Ptr<GameCardInfo> upgraded = PickFirstCard();
    EXPECT_EQ(WaitForTip(),
              Localize("Game/BonfireHint/UpgradeCard", {Localize(upgraded->GetData()->m_Name)}));
    EXPECT_EQ(Hero().GetCard(*upgraded)->level, 1);
    MoveOn();

    SitDown();
    Choose(BonfireEventType::RemoveCard);
    const Ptr<GameCardInfo> burnt = PickFirstCard();
    WaitForTip();
    // A burnt card is no longer found in the deck.
    EXPECT_FALSE(Hero().GetCard(*burnt));
    MoveOn();
}

TEST_F(Bonfire, DiggingWorksOnceInARun) {
    StartRun();
    SitDown();
    EXPECT_EQ(TextOf(Option(BonfireEventType::Relic_Get), "Text_UserTimes"), "(0/1)");
    Choose(BonfireEventType::Relic_Get);
    const std::string tip = WaitForTip();
    EXPECT_EQ(
        tip, Localize("Game/BonfireHint/Relic_Get", {Localize(Hero().relicInfos.back()->GetData()->m_name)}));
    // Some relics make the hero healthier as well.
    OnServer([](ServerRun& run) { run.Changes().ChangeMaxHP(8, GameCauseChangeType::Bonfire); });
    // The old maximum is captured when the wait starts, while Hero() is read again on each check.
    ASSERT_TRUE(RunUntil([old = Hero().maxHp] { return Hero().maxHp == old + 8; }));
    EXPECT_EQ(TextOf(window, "Text_tip"), tip);
    MoveOn();

    SitDown();
    EXPECT_EQ(TextOf(Option(BonfireEventType::Relic_Get), "Text_UserTimes"), "(1/1)");
    // Tapping the used-up option settles nothing, so the rest after it still counts and supplies
    // the tip.
    Choose(BonfireEventType::Relic_Get);
    Choose(BonfireEventType::Rest);
    EXPECT_EQ(WaitForTip(), Localize("Game/Data/BonfireHint/FullHP"));
    MoveOn();
}

TEST_F(Bonfire, OffersTheExitWhenNothingCanBeChosen) {
    StartRun();
    WalkTo(MapItemType::Bonfire);
    OnServer([](ServerRun& run) {
        auto& options = run.Data().bonfireData->bonfireEventDatas;
        // The nine entries share one object, a rest with both numbers at 2. Nine options also
        // bring up RightLeft_Tip_Obj, which stays hidden in the first test.
        options.assign(9, MakePtr<BonfireEventData>(BonfireEventData{BonfireEventType::Rest, 2, 2}));
    });
    Relogin();
    window = WaitFor<BonfireWindow>();
    EXPECT_TRUE(Shows(window, "Button_Exit"));
    EXPECT_TRUE(Shows(window, "RightLeft_Tip_Obj"));
    SavePicture("bonfire_used.png");
    Tap(window->GetGameObject("Button_Exit"));
    ASSERT_TRUE(Reaches("MainStatus")) << "where the run can be given up";
    GoToMenuAndContinue();
    window = WaitFor<BonfireWindow>();

    // An outcome and a completion, although nothing was chosen in this window.
    OnServer([](ServerRun& run) {
        run.Changes().ChangeMaxHP(1, GameCauseChangeType::Bonfire);
        run.PassNode();
        run.Out().Send(Bonfire_Complete2Client());
    });
    // The completion hides the list of options without a tap.
    ASSERT_TRUE(RunUntil([&] { return !Shows(window, "Scroll View"); }));
    MoveOn();
}

}  // namespace
