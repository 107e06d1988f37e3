/*
 * Checks how events from the server change a fight: cards move between piles, wear out or are
 * created, relics count, and buffs and traps come and go. A fight is put together by hand, bound
 * to the tables by Init and then given events through ChangeCard or FightMirror. Some changes must
 * also reach the run held by Player, so those tests set up a run with matching cards or relics
 * first. The piles are compared as strings of card ids, which makes order part of the check.
 */
#include "game/model/fight/FightData.h"
#include "game/model/fight/FightEvents.h"
#include "game/model/fight/FightMirror.h"
#include "tests/game/model/ModelTest.h"

namespace {

class FightTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // The Slashing row has to exist, as a created card with an unknown key ends up with that
        // key.
        AddCards({{"Slashing", {}}, {"Strike", {{"Damage", "6"}, {"Loss", "9"}}}}, "|Damage||LossCount|");
        AddTable<BuffDataGenerate>("BuffData", {{"Poison", {}}});
        AddTable<TrapDataGenerate>("TrapData", {{"Snare", {}}});
        AddTable<MonsterDataGenerate>("MonsterData", {{"Wolf", {{"LifeLength", "120"}}}});
    }
    // Sets only the id and the key. The card is bound to its table row later, by the Init of the
    // fight that holds it.
    static Ptr<FightCardInfo> Card(int id) {
        auto card = MakePtr<FightCardInfo>();
        card->id = id;
        card->key = "Strike";
        return card;
    }
    // Cards 1 and 2 in the deck, 3 discarded, 4 in the hand, 5 consumed
    static FightData Fight() {
        FightData fight;
        fight.deck = {Card(1), Card(2)};
        fight.cemetery = {Card(3)};
        fight.hand = {Card(4)};
        fight.except = {Card(5)};
        fight.Init();
        return fight;
    }
    static std::string Ids(const std::vector<Ptr<FightCardInfo>>& pile) {
        std::string ids;
        for (const auto& card : pile)
            ids += std::to_string(card->id);
        return ids;
    }
    // Writes deck, cemetery, hand and consumed cards in this order. An empty pile leaves nothing
    // between its slashes: "12/34//5" has an empty hand.
    static std::string Piles(const FightData& fight) {
        return Ids(fight.deck) + "/" + Ids(fight.cemetery) + "/" + Ids(fight.hand) + "/" + Ids(fight.except);
    }
    // The card is looked up in the given fight, so the event belongs to that fight and can't be
    // reused for another.
    static CardAnimEvent Event(const FightData& fight, CardEventType type, int id) {
        CardAnimEvent e;
        e.cardEventType = type;
        e.cardID = id;
        e.card = fight.GetCard(id);
        return e;
    }
};

}  // namespace

TEST_F(FightTest, CardEventsMoveCardsBetweenThePiles) {
    struct Case {
        CardEventType type;
        int id;
        std::string piles;
    };
    // Every case starts from "12/3/4/5". Putting 4 moves it from the hand to the end of the
    // cemetery, giving "12/34//5", while putting 1 changes nothing because it isn't in the hand.
    // Drawing 1 appends it to the hand: "2/3/41/5".
    for (const Case& wanted : {
             Case{CardEventType::Put, 4, "12/34//5"},
             Case{CardEventType::Discard, 4, "12/34//5"},
             Case{CardEventType::Put, 1, "12/3/4/5"},
             Case{CardEventType::Draw, 1, "2/3/41/5"},
             Case{CardEventType::Draw, 3, "12/3/43/5"},
             Case{CardEventType::CemeteryToDeck, 3, "123//4/5"},
             Case{CardEventType::Consume, 2, "1/3/4/52"},
             Case{CardEventType::PutFail, 4, "12/3/4/5"},
             Case{CardEventType::Show, 4, "12/3/4/5"},
         }) {
        SCOPED_TRACE(EnumName(wanted.type));
        FightData fight = Fight();
        fight.ChangeCard(Event(fight, wanted.type, wanted.id));
        EXPECT_EQ(Piles(fight), wanted.piles);
        // The consumed card 5 isn't in this list from the start, and a card that is consumed
        // during the fight stays in it.
        EXPECT_EQ(Ids(fight.allCard), "1234");
    }
}

TEST_F(FightTest, CardsAreCreatedWhereTheServerSays) {
    FightData fight = Fight();
    CardAnimEvent e;
    e.cardEventType = CardEventType::Create;
    e.cardID = 6;
    e.cardKey = "Strike";
    e.position = CreateCardPosition::cemetery;
    e.limitChange = 2;
    e.describe = {"Damage", "6"};
    fight.ChangeCard(e);
    EXPECT_EQ(Piles(fight), "12/36/4/5");
    EXPECT_EQ(fight.GetCard(6)->limitCount, 2);
    // Damage is filled from the event's pair. LossCount has no pair there, so its bare name stays
    // in the text.
    EXPECT_EQ(fight.GetCard(6)->GetDescribe(), "6LossCount");

    // The event keeps its other fields from before. The unknown key makes the change throw before
    // the card gets into a pile or into allCard, but GetCard still finds it, under the substitute
    // key.
    e.cardID = 7;
    e.cardKey = "Nonsense";
    EXPECT_THROW(fight.ChangeCard(e), Error);
    EXPECT_EQ(Piles(fight), "12/36/4/5");
    EXPECT_EQ(Ids(fight.allCard), "12346");
    EXPECT_EQ(fight.GetCard(7)->key, "Slashing");
}

TEST_F(FightTest, AWornCardWearsInTheRunsDeckToo) {
    FightData fight = Fight();
    auto run = MakePtr<GameData>();
    run->mapRuntimeData = nullptr;
    run->roleInfo = MakePtr<GameRoleInfo>();
    auto own = MakePtr<GameCardInfo>("Strike", 0, nullptr);
    // The id ties this card to the one in the fight's hand; they are separate objects.
    own->id = 4;
    run->roleInfo->cardInfos = {own};
    Player::SetGameData(run);
    EXPECT_EQ(own->lossCount, 9);

    CardAnimEvent e = Event(fight, CardEventType::Loss, 4);
    // The change is relative: the 9 from the Loss cell becomes 8, and the last description value
    // has to follow.
    e.limitChange = -1;
    fight.ChangeCard(e);
    EXPECT_EQ(own->lossCount, 8);
    EXPECT_EQ(own->describe->back(), "8");
}

TEST_F(FightTest, ARelicThatCountsShowsItInTheRunToo) {
    FightData fight;
    fight.relics = {MakePtr<GameRelicInfo>()};
    fight.relics.front()->key = "Feather";
    fight.relics.front()->count = 1;
    auto run = MakePtr<GameData>();
    run->mapRuntimeData = nullptr;
    run->roleInfo = MakePtr<GameRoleInfo>();
    // The run gets a copy, so its count can only reach 0 if the event is applied there too. The
    // key is what the two relics have in common.
    run->roleInfo->relicInfos = {MakePtr<GameRelicInfo>(*fight.relics.front())};
    Player::SetGameData(run);

    RelicAnimEvent e;
    e.key = "Feather";
    e.countChange = -1;
    FightMirror::Apply(fight, e);
    EXPECT_EQ(fight.relics.front()->count, 0);
    EXPECT_EQ(run->roleInfo->relicInfos.front()->count, 0);
}

TEST_F(FightTest, InitBindsOnceAndOnlyWhole) {
    FightData fight = Fight();
    // Init has already run inside Fight, and a second call must not list the cards twice.
    fight.Init();
    EXPECT_EQ(Ids(fight.allCard), "1234");

    FightData broken;
    broken.deck = {Card(1), Card(2)};
    // The second card fails after the first was fine. If the failed Init had kept card 1, the
    // repeated one would give "112" instead of "12".
    broken.deck[1]->key = "Nonsense";
    EXPECT_THROW(broken.Init(), Error);
    broken.deck[1]->key = "Strike";
    broken.Init();
    EXPECT_EQ(Ids(broken.allCard), "12");
}

TEST_F(FightTest, BuffsAndTrapsGoWhenNothingIsLeft) {
    auto wolf = MakePtr<FightCharacterBase>();
    wolf->key = "Wolf";
    wolf->camp = Camp::Enemy;
    // 120 comes from the LifeLength cell of the Wolf row; a character without a key gets 400.
    EXPECT_EQ(wolf->GetLifeSilder(), 120);
    EXPECT_EQ(FightCharacterBase().GetLifeSilder(), 400);

    // The arguments after the key are the change of the count and the time. A negative change on a
    // buff that isn't there must not create one.
    wolf->ChangeBuff("Poison", -1, 0);
    EXPECT_TRUE(wolf->buffInfos.empty());
    wolf->ChangeBuff("Poison", 3, 2);
    EXPECT_EQ(wolf->GetBuff("Poison")->target.Lock(), wolf);
    // The count is added up, 3 - 2 = 1, but the time is replaced: 1, not 2 + 1.
    wolf->ChangeBuff("Poison", -2, 1);
    EXPECT_EQ(wolf->GetBuff("Poison")->count, 1);
    EXPECT_EQ(wolf->GetBuff("Poison")->time, 1);
    // The count reaches 0, and the buff goes although a time of 5 was sent with it.
    wolf->ChangeBuff("Poison", -1, 5);
    EXPECT_FALSE(wolf->GetBuff("Poison"));
    EXPECT_THROW(wolf->ChangeBuff("Nonsense", 1, 1), Error);
    EXPECT_TRUE(wolf->buffInfos.empty());

    // The trap is found again by its id, 3. Each trigger takes one bait, so the first leaves 1 and
    // the second removes the trap.
    wolf->AddTrap("Snare", 3)->bait = 2;
    wolf->RemoveTrap(3, -1, TrapChangeType::Trigger);
    EXPECT_EQ(wolf->GetTrap(3)->bait, 1);
    wolf->RemoveTrap(3, -1, TrapChangeType::Trigger);
    EXPECT_FALSE(wolf->GetTrap(3));
}
