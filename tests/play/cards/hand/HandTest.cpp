/*
 * Plays the hand of a fight by finger: reading, sliding, dropping and choosing cards, and what
 * happens when the server is slow or refuses. StartWithDeck starts a fight and waits until the
 * cards lie in their slots. Grip, On and Field turn places on a card or the screen into points for
 * PointerInput, and Play drops a card and waits until it has left the hand. Some tests call the
 * shared CardContainer directly to let animations overlap. Many end by comparing the hand's list
 * with the card objects in the scene, so that a forgotten one is noticed.
 */
#include <cmath>

#include "engine/input/PointerInput.h"
#include "engine/render/Camera.h"
#include "engine/render/Screen.h"
#include "engine/render/TextMesh.h"
#include "engine/scene/GameObject.h"
#include "game/cards/hand/CardContainer.h"
#include "game/cards/hand/CardItem.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/model/fight/FightData.h"
#include "game/run/picker/SelectCardWindow.h"
#include "tests/play/fight/stage/StageFixture.h"

namespace {

using CardStatus = CardItem::CardStatus;
using Keys = std::vector<std::string>;

class HandTest : public StageFixture {
protected:
    static Ref<CardContainer> Hand() { return CardContainer::GetInstance(); }
    // This is the hand's own list, not a copy: it changes while a test runs time. Keep a Ref to a
    // card that is needed later, since its place may then belong to another.
    static const std::vector<Ref<CardItem>>& Cards() { return Hand()->GetHandCards(); }
    // Counts card objects in the scene, including those still flying or burning that the hand's
    // list no longer holds. Once all is still, both numbers must agree.
    static size_t CountObjects() { return Hand()->tr_rootFight->GetComponentsBelow<CardItem>().size(); }
    static bool Glows(const Ref<CardItem>& card) { return card->go_root->FindChild("Glow")->IsActive(); }

    void StartWithDeck(const Keys& deck) {
        StartFight({.deck = deck});
        Settle();
    }

    // Until the cards that have left are gone and the others lie in their slots.
    void Settle() {
        WaitUntilIdle();
        Run(1);
    }

    // Where a finger holds the card in the hand: low, on the strip that its neighbour leaves free.
    static Vector2 Grip(const Ref<CardItem>& card) {
        // Only x is taken from the card, 0.7 left of its middle, because the next card covers its
        // right side. The height is fixed, so a raised or tilted card is gripped in the same
        // strip.
        const Vector3 point = card->GetGameObject()->LocalToWorld({-0.7f, 0.5f, 0});
        return {Hand()->cardCamera->WorldToScreenPoint(point).x, 90};
    }
    // The right end of the rule text, counted from the middle of the card.
    static float RuleTextEnd(const Ref<CardItem>& card) {
        const Ref<GameObject> text = card->GetGameObject()->FindBelow("Describe");
        // Half the width to the right of the text's own middle. Going through world space and back
        // into the card's space cancels the card's tilt and scale, so cards of a fan can be
        // compared.
        const Vector3 end{text->GetComponent<TextMesh>()->GetSize().x / 2, 0, 0};
        return card->GetGameObject()->WorldToLocal(text->LocalToWorld(end)).x;
    }
    // A point of the card's face; its middle is the origin.
    static Vector2 On(const Ref<CardItem>& card, float x, float y) {
        return Vector2(
            Hand()->cardCamera->WorldToScreenPoint(card->GetGameObject()->LocalToWorld({x, y, 0})));
    }
    static Vector2 Field() { return {Screen::GetWidth() / 2, 650}; }

    // Throws when the card stays, since a failed assertion in a helper would only leave the helper
    // and the test would go on with a wrong hand.
    static void Play(const std::string& key) {
        // Noted before the drop: the hand may hold several cards with this key, so only the id
        // tells whether this one has left.
        const int id = FindInHand(key)->cardID;
        DropCard(FindInHand(key));
        if (!RunUntil([id] { return !Hand()->HaveTheCardInHand(id); })) throw Error(key + " was not played");
    }
};

TEST_F(HandTest, PlaysCardsWithAndWithoutATarget) {
    StartWithDeck({"HeavyBlow", "Roll", "PoisonArrow", "Elixir", "Doubt"});
    ASSERT_EQ(Cards().size(), 5u);
    SavePicture("hand.png");

    // Held at the bottom of the screen it is only read.
    const Ref<CardItem> blow = FindInHand("HeavyBlow");
    const Vector2 grip = Grip(blow);
    PointerInput::Press(grip);
    Run(0.8f);
    SavePicture("held.png");
    EXPECT_EQ(blow->GetGameObject()->FindChild("Keys")->GetChildCount(), 3) << "Fragile, Sword, Attack";
    PointerInput::Release();
    Run(1);
    EXPECT_EQ(blow->cardStatus, CardStatus::Hand);

    // A flick that leaves the card's strip in a single frame still carries it.
    const Ptr<FightCharacterBase> enemy = ShowManager::GetInsatnece().GetNowEnemy();
    const int life = enemy->currentHp;
    PointerInput::Press(grip);
    Run(0.1f);
    // One jump from the strip at the bottom to the field, with no step in between.
    PointerInput::Move(Field() + Vector2(300, 0));
    Film("play", 4, 0.1f);
    PointerInput::Release();
    ASSERT_TRUE(RunUntil([] { return Cards().size() == 4; }));
    Film("played", 8, 0.08f);
    Settle();
    EXPECT_LT(enemy->currentHp, life);

    Play("Roll");
    Settle();
    EXPECT_GT(ClientFight().GetPlayer()->armor, 0);
    // HeavyBlow and Roll. Elixir, played next, burns and doesn't come here.
    EXPECT_EQ(ClientFight().cemetery.size(), 2u);
    EXPECT_FALSE(Glows(FindInHand("PoisonArrow")));
    EXPECT_TRUE(Glows(FindInHand("Elixir")));
    SavePicture("no_points.png");

    Play("Elixir");  // its only use: it burns
    Film("burn", 8, 0.12f);
    Settle();
    // The glow was out before Elixir and is back after it, without a new turn, so the hand has to
    // judge its cards again after each play.
    EXPECT_TRUE(Glows(FindInHand("PoisonArrow")));
    GetFightWindow()->TurnStart();  // locks the end-turn button for a second, but not the cards
    Run(0.3f);
    EXPECT_TRUE(Glows(FindInHand("PoisonArrow")));
    EXPECT_TRUE(ScreenMatchesServer());

    TapEndTurn();
    Film("discard", 4, 0.12f);
    // The old hand has to be seen empty first. Waiting only for a hand with cards would succeed at
    // once with the cards of the turn that is ending.
    ASSERT_TRUE(RunUntil([] { return Cards().empty(); }));
    ASSERT_TRUE(RunUntil([] { return !Cards().empty(); }));
    Run(0.6f);
    Film("draw", 8, 0.12f);
    Settle();
    EXPECT_TRUE(ScreenMatchesServer());
    EXPECT_EQ(CountObjects(), Cards().size());
}

TEST_F(HandTest, ACardIsReadWhereverItIsTouchedAndPlayedByLiftingIt) {
    StartWithDeck(Keys(5, "Slashing"));
    // Heights from the card's middle, from its lower part to its upper one. Each must work the
    // same as a place to touch.
    for (const float height : {-1.2f, 0.f, 0.9f, 2.2f}) {
        SCOPED_TRACE(Concat("touched at ", height));
        const Ref<CardItem> card = Cards()[1], neighbour = Cards()[3];
        const Vector2 point = On(card, 0, height);
        // Measured before the press, as the cards may move aside while one is held.
        const float slide = On(neighbour, 0, 0).x;
        PointerInput::Press(point);
        // Far shorter than the hold below, so this is a tap.
        Run(0.05f);
        PointerInput::Release();
        Run(1);
        ASSERT_EQ(card->cardStatus, CardStatus::Hand) << "a short tap plays nothing";

        PointerInput::Press(point);
        Run(0.8f);
        EXPECT_GT(card->GetGameObject()->GetLocalScale().x, 1.6f);
        EXPECT_TRUE(card->GetGameObject()->FindChild("Keys")->IsActive());
        if (height > 0) SavePicture("held_at_picture.png");
        // Slides to the neighbour in small steps, 20 above the point of touch. That little height
        // must not count as lifting: the finger picks up the neighbour, and all five cards are
        // still there after the release.
        for (float x = point.x; x < slide; x += 15) {
            PointerInput::Move({x, point.y + 20});
            Run(0.02f);
        }
        EXPECT_EQ(neighbour->cardStatus, CardStatus::Drag);
        PointerInput::Release();
        Run(1);
        ASSERT_EQ(Cards().size(), 5u);
    }
    const Vector2 point = On(Cards()[1], 0, 0.9f);
    PointerInput::Press(point);
    Run(0.2f);
    // The same touch raised by 60 does play the card, and without reaching the middle of the
    // field.
    PointerInput::Move(point + Vector2(0, 60));
    Run(0.3f);
    PointerInput::Release();
    EXPECT_TRUE(RunUntil([] { return Cards().size() == 4; }));
}

TEST_F(HandTest, ADroppedCardLeavesTheHandFreeWhileTheServerThinks) {
    StartWithDeck(Keys(5, "Slashing"));
    // Both are taken now, because the places in the list shift once the dropped card leaves.
    const Ref<CardItem> dropped = Cards()[2], covered = Cards()[4];
    // Holds the answer back long enough for all the touches below to happen while the dropped card
    // is still waiting.
    server->Script([](ServerScript& script) { script.delay = 1000; });
    PointerInput::Press(On(dropped, 0, 0));
    Run(0.2f);
    // Straight above the other card, so the waiting one could get in the way of a finger that
    // reaches for it.
    PointerInput::Move({On(covered, 0, 0).x, 600});
    Run(0.3f);
    PointerInput::Release();
    Run(0.1f);
    ASSERT_EQ(dropped->cardStatus, CardStatus::Used);
    for (const float height : {-1.5f, 0.f, 1.5f}) {
        // The point is worked out anew for each touch, since the card moves while it is held and
        // on its way back.
        PointerInput::Press(On(covered, 0, height));
        Run(0.1f);
        EXPECT_EQ(covered->cardStatus, CardStatus::Drag) << "touched at " << height;
        PointerInput::Release();
        Run(0.5f);
    }
    server->Script([](ServerScript& script) { script.delay = 0; });
}

TEST_F(HandTest, RefusedCardsGoBackToTheirSlots) {
    StartWithDeck({"HeavyBlow", "Execute", "Wound", "Roll", "Whetstone"});
    // Drops the card, waits, and expects as many cards as before and this one within 0.1 of the
    // slot that belongs to its index. A card that merely stayed in the list but hung elsewhere
    // would fail.
    const auto expectRefused = [this](const std::string& key) {
        const Ref<CardItem> card = FindInHand(key);
        const size_t count = Cards().size();
        DropCard(card);
        Settle();
        ASSERT_EQ(Cards().size(), count) << key;
        const Vector3 slot = Hand()->CalculateCardPosInHand(card->index);
        EXPECT_LT(glm::distance(card->GetGameObject()->GetLocalPosition(), slot), 0.1f) << key;
    };

    Hand()->SetCanPutCard(false);  // as the tutorial does
    expectRefused("Roll");
    Hand()->SetCanPutCard(true);
    expectRefused("Wound");
    // Execute is tried only after this card has been played, when it has to be refused.
    Play("HeavyBlow");
    Settle();
    expectRefused("Execute");

    // The client allows it, the server doesn't; this card has stopped all input in the meantime.
    OnServer([](ServerRun& run) {
        for (const Ptr<FightCardInfo>& card : run.Data().fightData->hand)
            if (card->key == "Whetstone") card->cost = 9;
    });
    // Leaves a gap between the drop and the refusal, in which the card's data is changed below.
    server->Script([](ServerScript& script) { script.delay = 200; });
    const Ref<CardItem> whetstone = FindInHand("Whetstone");
    DropCard(whetstone);
    ASSERT_EQ(whetstone->cardStatus, CardStatus::Used);
    // The card is in the Used state here. The new cost must survive its return to the hand, so the
    // 7 is looked for after the refusal.
    whetstone->cardInfo->cost = 7;  // as an event may change it meanwhile
    Hand()->RefreshData(whetstone->cardInfo);
    server->Script([](ServerScript& script) { script.delay = 0; });
    Settle();
    EXPECT_EQ(whetstone->cardStatus, CardStatus::Hand);
    EXPECT_EQ(whetstone->GetGameObject()->FindBelow("Number")->GetComponent<TextMesh>()->GetText(), "7");
    // Roll was refused at the start; that it can be played now shows that neither the lock nor the
    // refusal has left the input blocked.
    Play("Roll");
}

TEST_F(HandTest, AFingerSlidesOverEachOfTenCards) {
    StartWithDeck({"HeavyBlow", "Elixir", "Meteor", "SnareTrap", "Doubt", "Transmute", "PoisonArrow", "Roll",
                   "SmokeBomb", "QuickShot"});
    ChangeFight([](FightData& fight) {
        // Moves the rest of the deck into the hand. Clearing the deck afterwards keeps each card
        // in one pile only.
        fight.hand.insert(fight.hand.end(), fight.deck.begin(), fight.deck.end());
        fight.deck.clear();
    });
    Settle();
    ASSERT_EQ(Cards().size(), 10u);
    SavePicture("ten.png");
    const Ref<GameObject> first = Cards().front()->GetGameObject();
    EXPECT_LT(glm::distance(first->GetLocalPosition(), Vector3(-8.775f, -1.215f, -0.69f)), 0.02f);
    EXPECT_NEAR(first->GetEulerAngles().z, 22.09f, 0.1f);

    // Counted from the card's middle like RuleTextEnd: the strip starts at the left edge, half a
    // card to the left, and is as wide as the distance between two neighbours.
    const float stripEnd = CardContainer::GetNowWidthBase(10) - CardContainer::c_cardWidth / 2;
    for (const Ref<CardItem>& card : Cards())
        EXPECT_EQ(RuleTextEnd(card) < stripEnd, card != Cards().back()) << card->index;

    std::vector<int> held;
    // Moves the finger in steps of a hundredth of the way and notes the index of a card when it
    // becomes the held one. A card that stays held over many steps is noted once.
    const auto slide = [&held](float from, float to) {
        for (float share = 0; share <= 1; share += 0.01f) {
            PointerInput::Move({std::lerp(from, to, share), 90});
            Run(0.02f);
            for (const Ref<CardItem>& card : Cards())
                if (card->cardStatus == CardStatus::Drag && (held.empty() || held.back() != card->index))
                    held.push_back(card->index);
        }
    };
    // Goes 120 past the grip of the last card and later as far past the first, so that both ends
    // are surely reached.
    const float left = Grip(Cards().front()).x, right = Grip(Cards().back()).x + 120;
    PointerInput::Press({left, 90});
    slide(left, right);
    SavePicture("ten_held.png");
    slide(right, left - 120);
    // Indices start at 1. No card may be skipped on the way there or back, and 10 stands once
    // because it is still held when the finger turns.
    EXPECT_EQ(held, (std::vector{1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 9, 8, 7, 6, 5, 4, 3, 2, 1}));

    // The card that the finger has slid to is the one that it plays.
    const Ref<CardItem> shot = FindInHand("QuickShot");
    const int id = shot->cardID;
    // The finger is still down at the left end. It moves right until QuickShot is held; the bound
    // ends the search if that never happens.
    for (float x = left - 120; shot->cardStatus != CardStatus::Drag && x < right; x += 10) {
        PointerInput::Move({x, 90});
        Run(0.02f);
    }
    PointerInput::Move(Field());
    Run(0.2f);
    EXPECT_GT(RuleTextEnd(shot), 1) << "out of the hand its text has the whole width again";
    PointerInput::Release();
    ASSERT_TRUE(RunUntil([] { return Cards().size() == 9; }));
    EXPECT_FALSE(Hand()->HaveTheCardInHand(id));
}

TEST_F(HandTest, EveryCardOfAGrowingHandCanBeReached) {
    StartWithDeck({"Execute", "Elixir", "Meteor", "PinDown", "Fatigue", "Transmute", "HunterInstinct", "Roll",
                   "SmokeBomb", "Slashing"});
    // A copy, taken before the hand is released, so the cards can be drawn again one by one.
    const std::vector<Ptr<FightCardInfo>> cards = ClientFight().allCard;
    Hand()->Relese();
    Hand()->Init();
    for (const Ptr<FightCardInfo>& card : cards) {
        Hand()->DrawCard(card);
        // Each card has to land first, since a new one shifts the slots of the others.
        Run(2);
        Film(Concat("hand_of_", Cards().size()));
        for (const Ref<CardItem>& held : Cards())
            EXPECT_EQ(PointerInput::FindHits(Grip(held)).at(0).object, held->GetGameObject())
                << held->index << " of " << Cards().size();
    }
}

TEST_F(HandTest, ACardIsChosenInTheMiddleOfAFight) {
    StartWithDeck({"Transmute", "Slashing", "Slashing", "Slashing", "Slashing"});
    Play("Transmute");
    const Ref<SelectCardWindow> picker = WaitFor<SelectCardWindow>();
    // While the picker is open no card may be drawn.
    EXPECT_FALSE(Hand()->GetCanDrawCard());
    SavePicture("choice.png");
    Tap(picker->GetGameObject()->FindBelow("Img_Border"));
    Tap(picker->GetGameObject("Btn_close"));
    // The chosen card ends up in the except pile once the server has carried out the choice.
    ASSERT_TRUE(RunUntil([] { return ClientFight().except.size() >= 1; }));
    Settle();
    Play("Slashing");
}

// The local server has no rule for most of these.
TEST_F(HandTest, OverlappingAnimationsLeaveNoCardBehind) {
    StartWithDeck(Keys(5, "Slashing"));
    // Each card gets an id of its own, by which the hand finds it again although all share one
    // key.
    int nextId = 100;
    const auto makeCard = [&nextId] {
        const auto card = MakePtr<FightCardInfo>(MakePtr<GameCardInfo>("Torch", 0, nullptr));
        card->id = nextId++;
        return card;
    };
    const auto arrives = makeCard(), intercepted = makeCard(), triggered = makeCard();
    // Of the calls that follow, only the two cards made for the hand and the triggered one join
    // the five. One of the five is neutralized and the intercepted card is discarded, which leaves
    // 5 + 3 - 2 = 6.
    Hand()->CreatCard(arrives, CreateCardPosition::Hand);
    Hand()->CreatCard(intercepted, CreateCardPosition::Hand);
    Hand()->CreatCard(makeCard(), CreateCardPosition::Deck);
    Hand()->CreatCard(makeCard(), CreateCardPosition::cemetery);
    Hand()->ShowCard(makeCard());
    Hand()->LevelUp(arrives);
    // A draw without a card must add nothing to the hand.
    Hand()->DrawCard(nullptr);
    Hand()->DrawCard(triggered);
    for (int i = 0; i < 3; ++i) {
        const auto burnt = makeCard(), discarded = makeCard();
        // Drawn and burnt, or drawn and discarded, with no time in between: the leaving has to win
        // over the draw that has only begun.
        Hand()->DrawCard(burnt);
        Hand()->ConsumeCard(burnt);
        Hand()->DrawCard(discarded);
        Hand()->DisCard(discarded);
    }
    Hand()->NeutralizeCard(Cards()[0]->cardInfo, "");
    Run(0.5f);
    Hand()->TriggerCard(triggered);  // while it is being drawn
    Film("created", 4, 0.2f);
    Hand()->DisCard(intercepted);  // on its flight to the hand
    Run(4);
    EXPECT_EQ(Cards().size(), 6u);
    EXPECT_EQ(CountObjects(), 6u);
    EXPECT_TRUE(Hand()->HaveTheCardInHand(arrives->id));
    // Triggering must not take the card away or cut its draw short: it has to end as a normal card
    // of the hand.
    EXPECT_EQ(Hand()->FindHandCard(triggered->id)->cardStatus, CardStatus::Hand);

    // The objects of a hand that is released in mid-animation serve the next one undisturbed.
    Hand()->ShowCard(makeCard());
    Hand()->ShowCard(makeCard());
    // Just enough for the shown cards to be on their way when the hand is released.
    Run(0.02f);
    // Relies on ConsumeCard taking the card out of the list at once; no time passes in this loop,
    // so it would not end otherwise.
    while (!Cards().empty())
        Hand()->ConsumeCard(Cards()[0]->cardInfo);
    Hand()->Relese();
    Hand()->Init();
    for (int i = 0; i < 8; ++i)
        Hand()->DrawCard(makeCard());
    Run(1.7f);
    // Eight in the list and eight in the scene: nothing left from the released hand may remove a
    // new card or stay beside it.
    EXPECT_EQ(Cards().size(), 8u);
    EXPECT_EQ(CountObjects(), 8u);
}

}  // namespace
