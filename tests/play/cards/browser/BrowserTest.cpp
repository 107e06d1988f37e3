/*
 * Plays the card browser the way a player would, by taps and drags on its scene objects, and
 * checks what it hands back. Most tests sign in and fill the shared CardContainer directly. The
 * offer, the removal service and the shop start a run instead, so the choice goes to the local
 * server and its effect is read from the client's deck. Where NoteAnswer is the callback, each
 * call becomes one list of keys in answers, and a test compares those lists at its end.
 */
#include "engine/input/PointerInput.h"
#include "engine/scene/GameObject.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/model/fight/FightCardInfo.h"
#include "game/model/rows/CardRows.h"
#include "game/run/shop/ShopWindow.h"
#include "tests/play/support/RunFixture.h"

namespace {

using Keys = std::vector<std::string>;
using Mode = CardContainer::ManyCardType;

class BrowserTest : public RunFixture {
protected:
    static Ref<CardContainer> Browser() { return CardContainer::GetInstance(); }
    static Ref<GameObject> Part(const std::string& name) {
        return Browser()->GetGameObject()->FindBelow(name);
    }
    // The place counts the items listed at this moment, so a filter changes which card it means:
    // in the fight-card test Roll is at 2 before filtering and at 1 after. An unknown place throws
    // instead of reading past the end.
    static Ref<GameObject> Card(size_t place) { return Browser()->allCardItems.at(place)->GetGameObject(); }

    // All with the id 0, as in a pack.
    static CardContainer::Cards MakeCards(const Keys& keys) {
        CardContainer::Cards cards;
        for (const std::string& key : keys)
            cards.push_back(MakePtr<GameCardInfo>(key, 0, nullptr));
        return cards;
    }

    void Open(const CardContainer::Cards& cards, int most, bool isFaceUp, Mode mode) {
        Browser()->InitManyCard(cards, NoteAnswer(), most, isFaceUp, PriceType::None, mode);
        Run(0.2f);
    }

    // Adds an entry before it looks at the cards, so an answer without any cards still leaves an
    // empty list behind, which is how a cancel is seen. The flag is ignored. The callback holds a
    // pointer to the fixture and may be called only while the test is alive.
    CardContainer::ChooseCallBack NoteAnswer() {
        return [this](bool, const CardContainer::Cards& chosen) {
            answers.emplace_back();
            for (const Ptr<GameCardInfo>& card : chosen)
                answers.back().push_back(card->key);
        };
    }

    // With the hidden ones.
    static std::vector<Ref<CardItem>> Row(const std::string& root) {
        return Part(root)->GetComponentsBelow<CardItem>(true);
    }

    std::vector<Keys> answers;
};

TEST_F(BrowserTest, TakesOneOfTheCardsThatTheServerOffers) {
    StartRun();
    const size_t deckSize = ClientRun().roleInfo->cardInfos.size();
    OnServer([](ServerRun& run) { run.Changes().OfferCards("Blue", 3); });
    ASSERT_TRUE(RunUntil([] { return Browser()->GetManyCardCount() == 3; }));
    EXPECT_FALSE(Part("Filter_Blue")->IsActive()) << "all are blue";

    Tap(Part("CardButton_OK"));
    ASSERT_EQ(Browser()->GetManyCardCount(), 3) << "nothing is chosen yet";
    // Read before the choice is confirmed, while the item is certain to be in the list.
    const std::string wanted = Browser()->allCardItems[2]->cardInfo->key;
    Tap(Card(0));
    // Only one card may be taken, so this tap replaces the choice of card 0 and the deck must end
    // with the key of card 2.
    Tap(Card(2));
    SavePicture("offer.png");
    Tap(Part("CardButton_OK"));

    ASSERT_TRUE(RunUntil([&] { return ClientRun().roleInfo->cardInfos.size() == deckSize + 1; }));
    EXPECT_EQ(ClientRun().roleInfo->cardInfos.back()->key, wanted);
    EXPECT_FALSE(Part("root_all")->IsActive());
}

TEST_F(BrowserTest, CancelLeavesTheDeckAsItIs) {
    StartRun();
    const size_t deckSize = ClientRun().roleInfo->cardInfos.size();
    // Cancels first and confirms second. The order matters: the cancelled round leaves deckSize
    // valid for the round that takes one card away.
    for (const bool isCancelled : {true, false}) {
        OnServer([](ServerRun& run) { run.Changes().OfferService(GameServiceType::RemoveCard, 1); });
        ASSERT_TRUE(RunUntil([] { return Browser()->GetManyCardCount() > 0; }));
        Tap(Card(0));
        SavePicture("removal.png");
        // Who slides off the button has thought better of it.
        PointerInput::Press(ScreenPoint(Part("CardButton_Close")));
        Run(0.1f);
        PointerInput::Move({100, 100});
        PointerInput::Release();
        Run(0.5f);
        // The service is still open, so neither the press on the button nor the release elsewhere
        // has counted as a cancel.
        ASSERT_TRUE(ClientRun().serviceData);
        Tap(Part(isCancelled ? "CardButton_Close" : "CardButton_OK"));
        ASSERT_TRUE(RunUntil([] { return !ClientRun().serviceData; }));
        // A further second, so that a card wrongly removed after a cancel has time to show in the
        // count.
        Run(1);
        EXPECT_EQ(ClientRun().roleInfo->cardInfos.size(), isCancelled ? deckSize : deckSize - 1);
    }
}

TEST_F(BrowserTest, KeepsTheChoiceWhileScrollingAndFiltering) {
    SignIn();
    // Opened and replaced at once by the next call. Its callback fails the test if it is ever run,
    // even with an empty answer.
    Browser()->InitManyCard(
        MakeCards({"Roll"}), [] { ADD_FAILURE() << "this choice was replaced"; }, 1, true, PriceType::None,
        Mode::Normal);
    Open(MakeCards(
             {"Wound", "Elixir", "Slashing", "Slashing", "Meteor", "SnareTrap", "Roll", "Volley", "Doubt"}),
         2, true, Mode::Normal);
    ASSERT_EQ(Browser()->GetManyCardCount(), 9);

    Tap(Card(2));
    EXPECT_EQ(Browser()->GetChooseCards().size(), 1u) << "its twin has the same id and key";
    // Two may be chosen. With 2 and 4 taken, the tap on 5 drops 2, the oldest, and leaves Meteor
    // and SnareTrap.
    Tap(Card(4));
    Tap(Card(5));  // pushes the first one out
    SavePicture("browser.png");

    const Vector2 from = ScreenPoint(Card(6));
    // Far more than the row can scroll, so the content has to stop at its end, at -8.
    Drag(from, from - Vector2(1200, 0));
    EXPECT_FLOAT_EQ(Part("content")->GetLocalPosition().x, -8);

    // The button's name is built from Meteor's own quality, so the test still presses a fitting
    // filter if the card data moves Meteor to another tier.
    const std::string filter = "Filter_" + EnumName(MakeCards({"Meteor"})[0]->GetData()->m_qualityType);
    Tap(Part(filter));
    EXPECT_LT(Browser()->GetManyCardCount(), 9);
    // Confirms while the filter is on: the answer has to hold both cards, whatever the filter
    // lists. The browser stays open and the same choice goes on.
    Tap(Part("CardButton_OK"));
    Tap(Part(filter));
    ASSERT_EQ(Browser()->GetManyCardCount(), 9);
    EXPECT_TRUE(Card(4)->FindBelow("Chosen")->IsActive());
    // Takes Meteor back, which leaves one of two, and the button's text has to say so. Confirming
    // a part of the allowed number is accepted.
    Tap(Card(4));
    EXPECT_EQ(Part("TMP_OK")->GetComponent<TextMesh>()->GetText(),
              Localize("UI/CardBrowser/Partial", {1, 2}));
    SavePicture("partial.png");
    Tap(Part("CardButton_OK"));
    Tap(Part("CardButton_Close"));
    // One list for each tap that answers: the full choice, the partial one, then the empty one
    // from the close button.
    EXPECT_EQ(answers, (std::vector<Keys>{{"Meteor", "SnareTrap"}, {"SnareTrap"}, {}}));
}

TEST_F(BrowserTest, ShowsFightCardsAsTheyAreAndReturnsTheirIds) {
    SignIn();
    std::vector<Ptr<FightCardInfo>> cards;
    for (const Ptr<GameCardInfo>& card : MakeCards({"Slashing", "Meteor", "Roll"})) {
        cards.push_back(MakePtr<FightCardInfo>(card));
        // The size is read after the push, so the ids are 11, 12 and 13, and Roll has 13.
        cards.back()->id = 10 + int(cards.size());
    }
    // Set on the fight card alone, so a browser that showed the cost from the card data would not
    // print 7.
    cards[2]->cost = 7;
    Browser()->InitManyCard(cards, NoteAnswer(), 1);
    Run(0.2f);
    EXPECT_EQ(Card(2)->FindBelow("Number")->GetComponent<TextMesh>()->GetText(), "7");

    Tap(Card(2));
    Tap(Part("Filter_Golden"));
    // One of three cards is gone and Roll has moved from place 2 to 1. The mark has to move with
    // the card and not stay with the place.
    ASSERT_EQ(Browser()->GetManyCardCount(), 2);
    EXPECT_TRUE(Card(1)->FindBelow("Chosen")->IsActive());
    EXPECT_EQ(Browser()->GetChooseCards().at(0)->id, 13);
    Tap(Part("CardButton_OK"));
    EXPECT_EQ(answers, std::vector<Keys>{{"Roll"}});
}

TEST_F(BrowserTest, TheRowToChooseFromIsCentredAndSurvivesATap) {
    SignIn();
    Browser()->InitSelectCard(nullptr);
    for (const Ptr<GameCardInfo>& card : MakeCards({"Slashing", "Meteor", "Roll"}))
        Browser()->CreatSelectCard(card);
    Tap(Row("root_select").at(0)->GetGameObject());
    // Three cards, 5 apart and centred on 0, lie at -5, 0 and 5. The tapped one must be back at
    // its place and at scale 1 like the others.
    float x = -5;
    for (const Ref<CardItem>& card : Row("root_select")) {
        EXPECT_EQ(card->GetGameObject()->GetLocalPosition(), Vector3(x, 0, 0));
        EXPECT_EQ(card->GetGameObject()->GetLocalScale(), Vector3(1));
        x += 5;
    }
    Browser()->ReleaseSelectCard();
    EXPECT_THAT(Row("root_select"), testing::IsEmpty());
    EXPECT_FALSE(Browser()->GetCanDrawCard());
}

TEST_F(BrowserTest, TheShopRowSellsWhatThePlayerCanPayAndLeavesAGap) {
    StartRun([](ServerRun& run) { run.Data().roleInfo->money = 900; });
    EnterRoom(MapItemType::Shop);
    Browser()->InitShopCard(WaitFor<ShopWindow>());
    Browser()->UpdateShopCards();
    GameRoleInfo& hero = *ClientRun().roleInfo;
    const size_t deckSize = hero.cardInfos.size(), offers = Row("root_shop").size();
    const std::string wanted = Row("root_shop").at(1)->cardInfo->key;

    // Empties only the client's purse. The server was given 900, so it is the client that has to
    // hold back the first tap.
    hero.money = 0;
    Tap(Row("root_shop").at(0)->GetGameObject());
    hero.money = 900;
    Tap(Row("root_shop").at(1)->GetGameObject());
    ASSERT_TRUE(RunUntil([&] { return hero.cardInfos.size() > deckSize; }));
    // Leaves time for a second purchase to arrive, so the exact count below also proves that the
    // first tap bought nothing.
    Run(4);
    EXPECT_EQ(hero.cardInfos.size(), deckSize + 1);
    EXPECT_EQ(hero.cardInfos.back()->key, wanted);

    Browser()->UpdateShopCards();
    // The sold card is hidden but keeps its place, so the number of items stays the same and the
    // others don't move up.
    ASSERT_EQ(Row("root_shop").size(), offers);
    EXPECT_TRUE(Row("root_shop")[0]->GetGameObject()->IsActive());
    EXPECT_FALSE(Row("root_shop")[1]->GetGameObject()->IsActive());
    Browser()->ReleaseShopCard();
    EXPECT_THAT(Row("root_shop"), testing::IsEmpty());
}

TEST_F(BrowserTest, RevealsAPackByTapAndSwipe) {
    SignIn();
    int reports = 0;
    Browser()->OnPackRevealed = [&reports] { ++reports; };
    const CardContainer::Cards cards = MakeCards({"Slashing", "Slashing", "Volley", "Execute", "Meteor"});
    // Only this card carries openInfo, so only its price may show once the pack is open.
    cards[1]->openInfo = 20;
    Open(cards, 0, false, Mode::OpenPackage);

    Tap(Card(0));
    EXPECT_FALSE(Browser()->allCardItems[1]->isShow);
    Run(1.5f);
    EXPECT_EQ(Browser()->GetIsBackCardNum(), 4);
    EXPECT_FALSE(Part("Btns")->IsActive());

    // One swipe from card 1 to card 4 turns the four that are left. The report must come once for
    // the whole pack, not once for each card, and the buttons appear only then.
    Drag(ScreenPoint(Card(1)), ScreenPoint(Card(4)), 0.6f);
    SavePicture("pack_turning.png");
    Run(2);
    SavePicture("pack.png");
    EXPECT_EQ(reports, 1);
    EXPECT_TRUE(Part("Btns")->IsActive());
    EXPECT_FALSE(Card(0)->FindBelow("Price")->IsActive());
    EXPECT_TRUE(Card(1)->FindBelow("Price")->IsActive());
}

TEST_F(BrowserTest, InTheMiniGameATapOnAHiddenCardIsTheChoice) {
    SignIn();
    Open(MakeCards({"Slashing", "Volley", "Meteor"}), 1, true, Mode::MiniGame);
    EXPECT_FALSE(CanTap(Card(1))) << "not before the shuffle has ended";
    // Stands in for the shuffle: turns each card face down and makes it touchable.
    for (const Ref<CardItem>& card : Browser()->allCardItems) {
        card->CardHideAnim();
        card->ChangeCollider(true);
    }
    Run(1.2f);
    // The tap alone answers; no OK button is pressed in this mode.
    Tap(Card(1));
    EXPECT_EQ(answers, std::vector<Keys>{{"Volley"}});
}

}  // namespace
