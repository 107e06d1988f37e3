/*
 * Plays story events through their dialog and checks the page, the hero and the way back to the
 * map. Tests prepare the server's run where needed, enter an event by its key, choose options by
 * position and finish on a named result page. Two tests leave that path: one pushes malformed
 * pages straight from the server, the other asks a card filter for its cards without opening an
 * event.
 */
#include "game/cards/hand/CardItem.h"
#include "game/meta/collection/CardInfoWindow.h"
#include "game/model/rows/CardRows.h"
#include "game/run/event/Button_ShowDetailItem.h"
#include "game/run/event/ShowMiniRelicInfoWindow.h"
#include "tests/play/run/event/EventFixture.h"

namespace {

using Event = EventFixture;

TEST_F(Event, ExplainsWhatAnOptionNamesAndGivesIt) {
    StartRun();
    Enter("Event_Idol");
    ASSERT_EQ(Options().size(), 3u);
    EXPECT_FALSE(Shows(Options()[1], "Button_ShowItemExplain"));
    const Ref<GameObject> explain = Options()[0]->GetGameObject("Button_ShowItemExplain");
    const Ref<ShowDetailButtonControl> list = dialog->Image_ShowDetailButtons;
    Tap(explain);
    // A tap beside the list closes it, which is why the next step has to open it afresh.
    Tap(list->GetGameObject("Button_Elsewhere"));
    EXPECT_FALSE(list->GetGameObject()->IsActive());

    Tap(explain);
    Run(0.1f);
    SavePicture("event_keywords.png");
    const auto rows = ItemsOf<Button_ShowDetailItem>(list);
    ASSERT_EQ(rows.size(), 2u);
    // The line stands between rows, so of two rows only the second has one.
    EXPECT_FALSE(Shows(rows[0], "Image_Line"));
    EXPECT_TRUE(Shows(rows[1], "Image_Line"));
    Tap(rows[0]->GetGameObject());
    const Ref<ShowMiniRelicInfoWindow> info = WaitFor<ShowMiniRelicInfoWindow>();
    SavePicture("event_relic.png");
    EXPECT_EQ(TextOf(info, "Text_Name"), Localize("Game/RelicName/GoldenIdol"));
    Tap(info->GetGameObject("Image_BG"));
    Run(0.5f);

    Choose(0);
    // The first page has three options and the outcome page one, so the count tells that the page
    // has turned.
    ASSERT_TRUE(RunUntil([&] { return Options().size() == 1; }));
    Run(4);  // the relic and the card have landed
    SavePicture("event_outcome.png");
    FinishAt("Idol_1");
    EXPECT_EQ(Hero().relicInfos.back()->key, "GoldenIdol");
}

TEST_F(Event, ASingleKeywordOpensAtOnce) {
    StartRun();
    Enter("Event_Caravan");
    Tap(Options().at(1)->GetGameObject("Button_ShowItemExplain"));
    // With one keyword there is no list in between: the tap on the explain button leads straight
    // to the card's window.
    WaitFor<CardInfoWindow>()->Close(false);
    Choose(2);
    ExpectBackOnMap();

    // The Caravan option names a card. A text that names a buff is looked up directly to cover the
    // other window.
    const auto keywords = ConditionButtonItem::FindKeyword(Localize("Game/Event/Teacher_0_0"), {});
    ASSERT_EQ(keywords.size(), 1u);
    keywords[0].ShowKeywordInfo();
    EXPECT_EQ(TextOf(WaitFor<ShowMiniRelicInfoWindow>(), "Text_Name"),
              Localize("Game/BuffName/StrengthBuff"));
}

TEST_F(Event, LocksWhatThePlayerCannotPayAndAsksForCards) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 40; });
    Enter("Event_Blacksmith");
    SavePicture("event.png");
    Choose(0);
    // Cancelling must leave the option usable, because the same one is chosen again right after.
    CancelPicker();
    Choose(0);
    const Ptr<GameCardInfo> card = PickFirstCard();
    FinishAt("Blacksmith_1");
    EXPECT_EQ(Hero().GetCard(*card)->level, 1);
    // The 40 coins are gone after the upgrade, and the next event relies on that: its first option
    // is locked for a hero without money.
    EXPECT_EQ(Hero().money, 0);

    Enter("Event_Priest");
    SavePicture("event_locked.png");
    Choose(0);
    // Tapping the locked option opens no picker, and the page stays, so the second option can
    // still be chosen.
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());
    Choose(1);
    FinishAt("Priest_2");
}

TEST_F(Event, TrainsThePet) {
    StartRun([](ServerRun& run) {
        run.Data().roleInfo->pet = MakePtr<GamePetInfo>();
        run.Data().roleInfo->pet->petKey = "Pet_01";
    });
    Enter("Event_Camp");
    SavePicture("event_five.png");
    Choose(4);
    FinishAt("Camp_1");
    EXPECT_EQ(Hero().pet->level, 1);
    EXPECT_EQ(Hero().pet->maxRemainCount, GamePetInfo::defaultMaxRemainCount + 1);
}

TEST_F(Event, OffersAFewCardsOfTheDeckToRemoveOne) {
    StartRun();
    Enter("Event_Library");
    Choose(2);
    const Ref<CardContainer> browser = CardContainer::GetInstance();
    // Only three cards are offered, not the whole deck.
    ASSERT_TRUE(RunUntil([&] { return browser->allCardItems.size() == 3; }));
    Run(1);
    SavePicture("event_service.png");
    // Noted before the card is removed, so that the deck can be searched for it afterwards.
    const Ptr<GameCardInfo> card = browser->allCardItems[1]->chooseCardInfo;
    Tap(browser->allCardItems[1]->GetGameObject());
    Tap(browser->GetGameObject()->FindBelow("CardButton_OK"));
    FinishAt("Library_1");
    EXPECT_FALSE(Hero().GetCard(*card));
}

// A missing picture or text is logged, which fails the test.
TEST_F(Event, TheOtherEventsOpenAndCanBeLeft) {
    for (const std::string name :
         {"Fountain", "Gambler", "CardTrick", "StuckChest", "Caravan", "Idol", "Teacher", "Library"}) {
        StartRun();
        Enter("Event_" + name);
        EXPECT_EQ(TextOf(dialog, "Text_Title"), Localize("Game/Event/" + name));
        EXPECT_GE(Options().size(), 2u) << name;
        SavePicture("event_" + name + ".png");
        // The last option is the one that leads out of these events without a further page.
        Choose(Options().size() - 1);
        ExpectBackOnMap();
    }
}

TEST_F(Event, SkipsBadPagesAndOptions) {
    errors.Allow("has no page 77");
    errors.Allow("has no option or no lock");
    StartRun();
    WalkTo(MapItemType::Event, "Event_Idol");
    dialog = WaitFor<MiniGameDialogWindow>();
    // Sends a page as the server would, but with locks and option indexes that needn't fit the
    // event's data.
    const auto push = [&](int page, const std::vector<bool>& locks, const std::vector<int>& indexes) {
        DialogGameToNextPage2Client next;
        next.nextPageIndex = page;
        next.pageItemState = locks;
        next.randomOptionIndex = indexes;
        server->Push(next);
    };
    push(77, {false}, {0});
    ASSERT_TRUE(RunUntil([&] { return errors.Count("has no page 77") == 1; }));
    // The bad page is refused as a whole: the three options of the page before it remain.
    EXPECT_EQ(Options().size(), 3u);

    push(0, {}, {});
    ASSERT_TRUE(RunUntil([&] { return Options().empty(); }));
    EXPECT_TRUE(Shows(dialog, "Button_Leave"));
    Tap(dialog->GetGameObject("Button_Leave"));
    ASSERT_TRUE(Reaches("MainStatus")) << "where the run can be given up";
    GoToMenuAndContinue();
    dialog = WaitFor<MiniGameDialogWindow>();

    // Five indexes meet four locks. -1 and 9 name no option, and the 2 in fifth place has no lock,
    // which makes three errors. Options 1 and 0 remain, in this order, so position 0 below is
    // option 1 and leads to Idol_2.
    push(0, {false, false, false, false}, {-1, 1, 9, 0, 2});
    ASSERT_TRUE(RunUntil([&] { return Options().size() == 2; }));
    EXPECT_EQ(errors.Count("has no option or no lock"), 3);
    EXPECT_FALSE(Shows(dialog, "Button_Leave"));
    Run(0.1f);
    Choose(0);  // the page's option 1
    FinishAt("Idol_2");
}

TEST_F(Event, ACardFilterLeavesTheCollectionAlone) {
    StartRun();
    const Ptr<GameCardInfo> owned = Player::GetUserData()->GetUnlockedCard(Hero().cardInfos.at(0)->key);
    // The id marks the collection's own object. The filter must return another object with the
    // same key and leave this id as it is.
    owned->id = 7;
    ConditionContentItem option;
    option.dialogChooseCardData.filterCardDatas.resize(2);
    option.dialogChooseCardData.filterCardDatas[0].cardResouceFromType =
        CardResouceFromType::AllCardProfessionData;
    option.dialogChooseCardData.filterCardDatas[1].cardKey = owned->key;
    const auto cards = option.GetFilterChooseCards();
    EXPECT_EQ(cards.back()->key, owned->key);
    EXPECT_THAT(cards, testing::Not(testing::Contains(owned)));
    EXPECT_EQ(owned->id, 7);
}

}  // namespace
