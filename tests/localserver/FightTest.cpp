/*
 * Plays single fights with small decks and checks both what the fight sends out and the state it
 * leaves behind. The fixture catches each letter of the outbox in a vector, which Heard filters by
 * event type and Story boils down to a list of words. Put and EndTurn empty that vector first, so
 * those two describe the latest step; calls made straight on the fight, such as SelectCards or
 * UsePet, add to it instead. Relics, pet, life and changed tables are set before Begin, which
 * builds the deck and starts the fight.
 */
#include "localserver/fight/Fight.h"

#include <gmock/gmock.h>

#include "tests/localserver/TestRules.h"

using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

// Single fights with a chosen deck, for the events that the client's show depends on.
class FightEvents : public testing::Test {
protected:
    FightEvents() {
        run.roleInfo = MakePtr<GameRoleInfo>();
        // Life starts full, so a test that has to see healing lowers currentHp before the fight.
        run.roleInfo->currentHp = run.roleInfo->maxHp = 60;
        outbox.OnSend = [this](const Outbox::Letter& letter) { letters.push_back(letter); };
    }

    // Leaves the letters alone, so that a test can look at what the start of the fight sent. Call
    // it once in a test: a second call would add its cards to the deck of the first.
    void Begin(const std::string& group, const std::vector<std::string>& deck, FightPower power = {}) {
        for (const std::string& key : deck) {
            const auto card = MakePtr<GameCardInfo>();
            card->key = key;
            // Taken before the card is added, so the first card gets 0 + 1 = 1.
            card->id = int(run.roleInfo->cardInfos.size()) + 1;
            run.roleInfo->cardInfos.push_back(card);
        }
        fight.emplace(*tables, dice, run, outbox, group, power);
        fight->Begin();
    }

    // Cards are numbered from 1, in the order given to Begin.
    void Put(int cardID) {
        letters.clear();
        fight->PutCard(cardID, 1);
    }

    void EndTurn() {
        letters.clear();
        fight->EndTurn();
    }

    // Returns copies in the order of sending, so a result that is kept outlives the next Put or
    // EndTurn.
    template <class Event>
    std::vector<Event> Heard() const {
        std::vector<Event> events;
        for (const Outbox::Letter& letter : letters)
            if (const Event* event = letter.As<Event>()) events.push_back(*event);
        return events;
    }

    // The character events, card triggers and changes of life, in order.
    std::vector<std::string> Story() const {
        std::vector<std::string> story;
        for (const Outbox::Letter& letter : letters) {
            const auto* card = letter.As<CardAnimEvent>();
            const auto* number = letter.As<NumberChangeAnimEvent>();
            if (const auto* e = letter.As<CharacterAnimEvent>())
                story.push_back(EnumName(e->characterAnimType));
            // Other card events are skipped, so a card that is simply played leaves no word of its
            // own.
            if (card && card->cardEventType == CardEventType::Trigger) story.push_back(card->cardKey);
            // Only a number below 0 is a loss; a change of 0 would read as "healed".
            if (number && number->numberChangeType == NumberChangeType::Hp)
                story.push_back(number->changeNumber < 0 ? "hurt" : "healed");
        }
        return story;
    }

    void Wear(const std::string& relic, int count = 0) {
        run.roleInfo->relicInfos.push_back(MakePtr<GameRelicInfo>());
        run.roleInfo->relicInfos.back()->key = relic;
        run.roleInfo->relicInfos.back()->count = count;
    }

    // The damage that a card in the hand promises.
    std::string Promise(int cardID) const {
        // The damage is the second entry of the description. For a card that has left the hand,
        // the text returned below equals no number, so the comparison fails with a readable
        // message.
        for (const auto& card : fight->GetData()->hand)
            if (card->id == cardID) return card->describe->at(1);
        return "not in the hand";
    }

    // A pointer, so that a test can put its own tables here before Begin hands them to the fight.
    const GameTables* tables = Tables().get();
    Dice dice{1};
    GameData run;
    Outbox outbox;
    std::vector<Outbox::Letter> letters;
    // Optional because the fight is built only once the test has prepared the run. It is declared
    // last and so destroyed first, while the dice, the run and the outbox it was given still
    // exist.
    std::optional<Fight> fight;
};

TEST_F(FightEvents, ACardThatWaitsForAChoiceAlwaysGetsOne) {
    Begin("Jungle_1", {"Foresight", "Whetstone", "Slashing"});
    Put(1);  // the draw pile is empty
    ASSERT_EQ(Heard<SelectCardAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<SelectCardAnimEvent>()[0].max, 0);
    // Even a choice of at most 0 cards gets its answer, so that none is pending when the next card
    // is put.
    fight->SelectCards({}, false);

    Put(2);
    ASSERT_EQ(Heard<SelectCardAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<SelectCardAnimEvent>()[0].max, 1);
    EXPECT_EQ(Heard<SelectCardAnimEvent>()[0].content, "Fight_upgrade");
}

TEST_F(FightEvents, ACardsLimitGrowsWithItsLevelAndIsToldAfterEachUse) {
    Begin("Jungle_1", {"ManaSurge", "Whetstone", "Slashing"});
    Put(2);
    // This doesn't empty the letters, so the check below looks at those of the Whetstone and of
    // the upgrade together.
    fight->SelectCards({1}, false);
    EXPECT_THAT(
        Heard<CardAnimEvent>(),
        Contains(testing::AllOf(testing::Field(&CardAnimEvent::cardEventType, CardEventType::LimitChange),
                                testing::Field(&CardAnimEvent::cardID, 1),
                                testing::Field(&CardAnimEvent::limitChange, 1))));
    Put(1);
    // Kept in a variable because the iterator found next points into it; each call of Heard builds
    // a new vector.
    const auto told = Heard<CardAnimEvent>();
    const auto text = std::ranges::find(told, CardEventType::Refresh, &CardAnimEvent::cardEventType);
    ASSERT_NE(text, told.end());
    EXPECT_THAT(text->describe, testing::Optional(testing::IsSupersetOf({"Limit", "2"})));
}

TEST_F(FightEvents, ACardFromTheDrawPileCanBeAnyOfIt) {
    Wear("RunedTablet");
    Begin("Jungle_1", std::vector<std::string>(20, "Foresight"));
    // Only 5 of the 20 cards are in the hand, so the id is read from there instead of assumed.
    Put(fight->GetData()->hand.front()->id);
    ASSERT_EQ(Heard<SelectCardAnimEvent>().size(), 1u);
    // 20 cards less the 5 drawn leave 15 to choose from.
    EXPECT_EQ(Heard<SelectCardAnimEvent>()[0].cards.size(), 15u);
    EXPECT_EQ(run.roleInfo->relicInfos.front()->count, 0);
    fight->SelectCards({fight->GetData()->deck.front()->id}, false);
    // The 5 cards lose the one played and gain the one chosen.
    EXPECT_EQ(fight->GetData()->hand.size(), 5u);
    EXPECT_EQ(run.roleInfo->relicInfos.front()->count, 1);  // now the skill has been played
}

TEST_F(FightEvents, EachFurtherHitOfAComboIsAnnounced) {
    Begin("Jungle_1", {"DoubleCut"});
    Put(1);
    // The first hit belongs to the playing of the card, so only the second has an "Attack" before
    // it.
    EXPECT_THAT(Story(), ElementsAre("hurt", "Attack", "hurt"));
}

TEST_F(FightEvents, AHeldCurseShowsItselfAndAFeatherRaisesTheDead) {
    run.roleInfo->currentHp = 1;
    Wear("PhoenixFeather", 1);
    Begin("Jungle_Boss", {"Fatigue"});
    EndTurn();
    // "Skill" after "Resurgence" shows that the turn goes on once the player is raised.
    EXPECT_THAT(Story(), ElementsAre("Fatigue", "hurt", "healed", "Resurgence", "Skill"));
}

TEST_F(FightEvents, ABossSpeaksFirstAndBeforeItFalls) {
    Begin("Jungle_Boss", {"Slashing"}, {.life = 1});
    EXPECT_THAT(Story(), ElementsAre("Talk"));
    Put(1);
    // "Talk" is here again although the letters were emptied: it is a second speech, the one
    // before the fall.
    EXPECT_THAT(Story(), ElementsAre("Talk", "hurt", "Die"));
    EXPECT_EQ(Heard<CharacterAnimEvent>()[0].effectID, "Treant_End");
}

TEST_F(FightEvents, SummonedMonstersFallWithTheirBoss) {
    Begin("Lair_Boss", {"Slashing"}, {.life = 1});
    EndTurn();
    ASSERT_EQ(fight->GetData()->characters.size(), 3u);
    Put(1);
    // The card strikes the boss; the second "hurt" and "Die" are those of the monster it summoned.
    EXPECT_THAT(Story(), ElementsAre("Talk", "hurt", "Die", "hurt", "Die"));
}

TEST_F(FightEvents, RelicsThatRewardAKillCountTheLastEnemyToo) {
    run.roleInfo->currentHp = 50;
    Wear("BloodAmulet");
    Begin("Jungle_2", {"Whirlwind"}, {.life = 1});
    Put(1);
    EXPECT_EQ(fight->GetResult(), FightResult::PlayerWin);
    // Starting at 50 leaves room below the maximum of 60, so the whole gain of 6 shows, including
    // the part for the kill that ended the fight.
    EXPECT_EQ(run.roleInfo->currentHp, 56);
}

TEST_F(FightEvents, ArmorFromARelicLastsThroughTheFirstRound) {
    Wear("IronRing");
    Begin("Jungle_Boss", {"Slashing"});
    EXPECT_EQ(fight->GetData()->GetPlayer()->armor, 6);
    EndTurn();  // the Treant doesn't hit yet
    // With no hit to use it up, the armor of 6 can only have run out with the round.
    EXPECT_EQ(fight->GetData()->GetPlayer()->armor, 0);
}

TEST_F(FightEvents, ARelicThatDrawsACardDoesNotOverfillTheHand) {
    Wear("DiceCup");
    Wear("OwlFeather");
    Begin("Jungle_1", std::vector<std::string>(12, "TrackPrey"));
    for (int i = 0; i < 3; ++i)  // the last one finds the draw pile empty, with nine cards in the hand
        Put(fight->GetData()->hand.front()->id);
    // Nine in the hand, two played before and the one being played make up the 12. One drawn card
    // fills the hand to 10, and the relics must not add an eleventh.
    EXPECT_EQ(fight->GetData()->hand.size(), 10u);
}

TEST_F(FightEvents, AMonsterThatATrapKillsDoesNotFinishItsBlow) {
    run.roleInfo->currentHp = 1;
    Begin("Jungle_1", {"SpikeTrap"});
    Put(1);
    // The trap exists only after its card was put. Its bait and the life of the enemies are set by
    // hand so that the first blow springs it and it kills.
    fight->GetData()->GetPlayer()->trapInfos.at(0)->bait = 1;
    for (const auto& enemy : fight->GetData()->characters)
        if (enemy->camp == Camp::Enemy) enemy->currentHp = 4;
    while (fight->GetResult() == FightResult::None)
        EndTurn();
    EXPECT_EQ(fight->GetResult(), FightResult::PlayerWin);
    // With 1 life, a blow that was still carried out would have ended the fight as a failure.
    EXPECT_EQ(run.roleInfo->currentHp, 1);
}

TEST_F(FightEvents, AMonsterThatThornsKillDoesNotFinishItsMove) {
    Wear("ThornBracelet");
    Begin("Lair_Boss", {"Slashing"}, {.life = 1});
    EndTurn();
    EndTurn();  // it bites, and would heal next
    // Story covers the second turn alone, so a heal in the first would not disturb the check
    // below.
    EXPECT_THAT(Story(), testing::Contains("Die"));
    EXPECT_THAT(Story(), testing::Not(testing::Contains("healed")));
}

TEST_F(FightEvents, FreezingChangesTheIntentionAtOnceAndRunsOut) {
    Begin("Jungle_Boss", {"Slashing", "IceTomb"});
    Put(1);
    EXPECT_THAT(Heard<IntentionAnimEvent>(), IsEmpty());

    Put(2);
    ASSERT_EQ(Heard<IntentionAnimEvent>().size(), 1u);
    // The event comes with the card itself, before the turn ends; the Slashing above sent none.
    EXPECT_EQ(Heard<IntentionAnimEvent>()[0].intentionType, IntentionType::Frost);
    ASSERT_EQ(Heard<BuffAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<BuffAnimEvent>()[0].buffTime, 1);

    EndTurn();
    ASSERT_EQ(Heard<BuffAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<BuffAnimEvent>()[0].changeType, BuffChangeType::Remove);
    EXPECT_NE(Heard<IntentionAnimEvent>().at(0).intentionType, IntentionType::Frost);
}

TEST_F(FightEvents, WhatIsMeantForEnemiesIsKeptWhileTheLastEnemyHides) {
    run.roleInfo->pet = MakePtr<GamePetInfo>();
    run.roleInfo->pet->petKey = "Pet_02";
    run.roleInfo->pet->level = GamePetInfo::MaxPetLevel;
    run.roleInfo->pet->remainCount = 3;
    run.roleInfo->pet->canUse = true;
    // The low damage keeps the player alive through the turns until the boss hides.
    Begin("Lair_Boss", {"Whirlwind", "Whirlwind", "Roll", "WarCry"}, {.life = 1, .damage = 1});
    const Ptr<FightCharacterBase> boss = fight->GetData()->characters.at(1);
    while (!boss->hide)
        EndTurn();
    EXPECT_TRUE(fight->CanPut(1, 0));
    Put(1);  // only its bat falls
    EXPECT_FALSE(fight->CanPut(2, 0));
    EXPECT_TRUE(fight->CanPut(3, 0));
    // The hidden boss is the only enemy left, so the cards meant for enemies are refused, while
    // Roll can still be put.
    EXPECT_FALSE(fight->CanPut(4, 0));
    for (const int attack : {1, 2}) {
        // UsePet is called on the fight directly, so the letters are emptied by hand.
        letters.clear();
        fight->UsePet(-1, attack);
        EXPECT_THAT(Story(), ElementsAre("Talk"));
        // A refused attack only makes somebody talk and costs no use; the third skill below takes
        // the count from 3 to 2.
        EXPECT_EQ(run.roleInfo->pet->remainCount, 3);
    }
    fight->UsePet(-1, 3);  // helps the hero
    EXPECT_EQ(run.roleInfo->pet->remainCount, 2);
    EndTurn();
    EXPECT_FALSE(boss->hide);
    EXPECT_TRUE(fight->CanPut(2, 0));
}

// Whoever gains a timed buff, and whenever, has it for a whole round in which it counts.
TEST_F(FightEvents, WhatIsGainedAtTheEndOfATurnCountsInTheNext) {
    Begin("Jungle_Boss", {"Doubt", "Slashing"});
    EndTurn();  // the Treant makes the player fragile, the held card makes him weak
    // Slashing promises 6 without buffs, so 4 shows that the weakness already counts.
    EXPECT_EQ(Promise(2), "4");
    ASSERT_EQ(Heard<IntentionAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<IntentionAnimEvent>()[0].damage, -19);
    const int before = run.roleInfo->currentHp;
    EndTurn();
    EXPECT_EQ(run.roleInfo->currentHp, before - 19);
    EXPECT_FALSE(fight->GetData()->GetPlayer()->GetBuff("FragileBuff"));
    // The fragility has had its round and is gone. The weakness is still there because Doubt, held
    // in the hand, gives it anew at the end of the turn.
    EXPECT_TRUE(fight->GetData()->GetPlayer()->GetBuff("WeakBuff"));
}

TEST_F(FightEvents, ACardPromisesWhatItWillDoToTheChosenEnemy) {
    Begin("Jungle_5", {"HeavyBlow", "Slashing"});
    Put(1);
    // HeavyBlow leaves its mark on enemy 1, which raises the promise from 6 to 9; enemy 2 was not
    // struck.
    EXPECT_EQ(Promise(2), "9");
    fight->SetTarget(2);
    EXPECT_EQ(Promise(2), "6");
}

TEST_F(FightEvents, AnAttackOnAllPromisesWhatEachWillLoseAtLeast) {
    Wear("HuntingHorn");
    Begin("Jungle_5", {"Whirlwind", "Slashing"});
    EXPECT_EQ(Promise(1), "9");
    fight->GetData()->characters.at(2)->buffInfos.clear();
    // The buffs were cleared behind the fight's back; choosing a target makes it work out the
    // promises again.
    fight->SetTarget(1);
    // Enemy 1 would still lose 9 but enemy 2 only 6, and an attack on all promises the lower
    // number. Slashing looks at the chosen enemy alone and stays at 9.
    EXPECT_EQ(Promise(1), "6");
    EXPECT_EQ(Promise(2), "9");
}

// What a monster announces is what it does, also when something holds it.
TEST_F(FightEvents, WhoIsEntangledCanStillRunAway) {
    Begin("Jungle_2", {"Slashing"});
    const Ptr<FightCharacterBase> goblin = fight->GetData()->characters.at(1);
    goblin->turnCount = 3;  // it runs away then, or strikes if that comes too early in the fight
    goblin->buffInfos.push_back(MakePtr<FightBuffInfo>());
    goblin->buffInfos.front()->key = "Intertwine";
    goblin->buffInfos.front()->count = goblin->buffInfos.front()->time = 1;
    // Makes the fight old enough for the goblin to run instead of striking.
    fight->GetData()->GetPlayer()->turnCount = 4;
    EndTurn();
    EXPECT_TRUE(goblin->escape);
}

TEST_F(FightEvents, WhoFleesKeepsWhatTheRelicsHaveCounted) {
    Wear("SharpStone");
    Begin("Jungle_1", {"Slashing", "Retreat"});
    Put(1);
    Put(2);
    EXPECT_EQ(fight->GetResult(), FightResult::PlayerEscape);
    EXPECT_EQ(run.roleInfo->relicInfos.front()->count, 1);
}

TEST_F(FightEvents, ABossLetsNobodyFleeAndTheCardIsNotWasted) {
    Begin("Jungle_Boss", {"Slashing", "Retreat"});
    Put(2);
    ASSERT_EQ(Heard<CardAnimEvent>().size(), 1u);
    EXPECT_EQ(Heard<CardAnimEvent>()[0].cardEventType, CardEventType::PutFail);
    // All 3 points are left: the refused card cost nothing.
    EXPECT_EQ(fight->GetData()->actionPoints, 3);
    for (const auto& card : fight->GetData()->hand)
        EXPECT_EQ(card->canPut, card->key != "Retreat");
}

// The client offers no revival to a player who has life left.
TEST_F(FightEvents, WhatHealsAtTheEndOfATurnDoesNotRaiseTheDead) {
    run.roleInfo->currentHp = 1;
    Wear("AcornCharm");
    Begin("Jungle_Boss", {"Fatigue"});
    EndTurn();
    EXPECT_EQ(fight->GetResult(), FightResult::PlayerFailure);
    // No "healed" appears: the charm's turn would come after the death, and must not undo it.
    EXPECT_THAT(Story(), ElementsAre("Fatigue", "hurt", "Die"));
}

TEST_F(FightEvents, WhoIsRevivedAfterTheLastEnemyFellHasWon) {
    run.roleInfo->currentHp = 1;
    Wear("ThornBracelet");
    Begin("Jungle_1", {"Slashing"}, {.life = 1});
    // Goes on until the monster strikes: the blow takes the player's last life while the thorns
    // kill the attacker.
    while (fight->GetResult() == FightResult::None)
        EndTurn();
    ASSERT_EQ(fight->GetResult(), FightResult::PlayerFailure);
    fight->Revive();
    EXPECT_EQ(fight->GetResult(), FightResult::PlayerWin);
}

// A rule that can't be done is a mistake of the content, which must not end the player's run.
TEST_F(FightEvents, AMoveThatFailsIsLoggedAndTheTurnGoesOn) {
    const GameTables slip = TablesWithSlip("MonsterData", "hit 7|hit 4 2|", "hti 7|hit 4 tow|?thrn flee|");
    tables = &slip;
    ErrorWatch watch;
    Begin("Jungle_1", {"Slashing"});
    // Four turns take the Wolf through its three broken moves and on to the sound one after them.
    for (int turn = 0; turn < 4; ++turn) {
        EndTurn();
        ASSERT_FALSE(Heard<TurnAnimEvent>().empty());
        EXPECT_EQ(Heard<TurnAnimEvent>().back().turnIndex, 0) << "it is not the player's turn again";
    }
    EXPECT_TRUE(fight->GetData()->characters[1]->GetBuff("StrengthBuff")) << "its last move is sound";
    for (const char* mistake : {"verb hti", "value tow", "value thrn"})
        EXPECT_THAT(watch.errors, Contains(Concat("MonsterData: Wolf.Damages: there is no ", mistake)));
}
