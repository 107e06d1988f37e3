/*
 * Plays whole fights through the client, from the first target to the reward or the escape. Each
 * test sets up a monster group, a deck and the player's life, acts by tapping, playing cards or
 * ending turns, and sometimes edits the fight's data to reach a rare state quickly. It then checks
 * the target, the figures and their effects, after a new login as well. What the client shows
 * trails behind the data, so most checks follow a wait until the stage is idle.
 */
#include "game/cards/hand/CardContainer.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/GameSceneManager.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/run/end/WinWindow.h"
#include "game/run/reward/RewardItemWindow.h"
#include "tests/play/fight/stage/StageFixture.h"

namespace {

class Fights : public StageFixture {};

TEST_F(Fights, AreWonByPointerAndLeadBackToTheMap) {
    StartFight({.group = "Jungle_Elite2", .life = 300, .pet = "Pet_01"});
    SavePicture("start.png");
    EXPECT_EQ(TargetID(), 1);
    TapMonster(3);
    EXPECT_EQ(TargetID(), 3);
    // The marker has to move along with the target, so exactly the tapped monster carries it.
    EXPECT_TRUE(Monster(3)->go_select->IsActive());
    EXPECT_FALSE(Monster(1)->go_select->IsActive());

    PlayToEnd();
    WaitFor<RewardItemWindow>();
    EXPECT_FALSE(GetFightWindow());
    Relogin();  // only the reward comes back
    WaitFor<RewardItemWindow>();
    EXPECT_FALSE(GetFightWindow());

    // Reports the reward as done without using its window, which sends the client back to the map.
    SendRecord(RewardComplete2Server{});
    ASSERT_TRUE(Reaches("GameStatus"));
    EXPECT_TRUE(IsInSync());
    EXPECT_FALSE(GameSceneManager::GetScence());
    EXPECT_THAT(HandedOutEffects(), testing::IsEmpty());
}

TEST_F(Fights, GoOnWhenTheLineIsCutInTheEnemiesTurn) {
    StartFight({.group = "Jungle_5",
                .deck = {"PoisonArrow", "PoisonArrow", "Roll", "SpikeTrap", "Slashing"},
                .life = 300});
    PlayCard("PoisonArrow", 2);
    TapEndTurn();
    // Long enough for the enemies' turn to be under way and too short for it to finish; the next
    // line makes sure of that, or the login would interrupt nothing.
    Run(0.4f);
    ASSERT_FALSE(ShowManager::GetInsatnece().IsIdle());

    Relogin();
    WaitUntilIdle();
    SavePicture("relogin.png");
    EXPECT_EQ(TargetID(), 2);
    EXPECT_TRUE(HasEffect(2, "EFX_Buff_Poison"));
    PlayToEnd();
    WaitFor<RewardItemWindow>();
}

TEST_F(Fights, ShowABossThatSummonsAndHides) {
    StartFight({.group = "Lair_Boss", .deck = {"Execute"}, .life = 900});
    EXPECT_EQ(GameSceneManager::GetScence()->GetName(), "PFB_Monster_01");
    EXPECT_EQ(ShowManager::fightScene->scenceMusic, "FightBoss1");
    // A monster on its own carries no marker; it appears once the first summon gives the player a
    // choice.
    EXPECT_FALSE(Monster(1)->go_select->IsActive());
    EndTurn();
    EXPECT_TRUE(Monster(1)->go_select->IsActive());
    // Kept now, as monster 2 is dead by the time the place is compared.
    const Vector3 firstSlot = Monster(2)->pos;
    for (int turn = 0; turn < 4; ++turn)
        EndTurn();
    SavePicture("boss.png");
    ASSERT_TRUE(ClientFight().GetCharacter(1)->hide);
    // A hidden monster can't be aimed at, so the tap leaves the target on 2.
    TapMonster(1);
    EXPECT_EQ(TargetID(), 2);

    // The next summon takes the place of a dead one.
    ChangeFight([](FightData& fight) { fight.GetCharacter(2)->currentHp = 1; });
    PlayCard("Execute");
    // With 2 dead and the boss hidden nobody is left to aim at, which gives -1.
    EXPECT_EQ(TargetID(), -1);
    EndTurn();
    EXPECT_EQ(Monster(3)->pos, firstSlot);
    EXPECT_EQ(TargetID(), 1);
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(Fights, KeepTheTargetWhenAnotherMonsterDies) {
    StartFight({.group = "Jungle_Elite2", .life = 300});
    TapMonster(3);
    ChangeFight([](FightData& fight) {
        fight.GetCharacter(1)->currentHp = 1;
        // One life and five poison: the monster dies during the turn change and not by the
        // player's hand, so nothing but its death could move the target.
        fight.GetCharacter(1)->ChangeBuff("Poison", 5, 0);
    });
    ASSERT_EQ(TargetID(), 3);
    EndTurn();
    EXPECT_TRUE(ClientFight().GetCharacter(1)->GetIsDie());
    EXPECT_EQ(TargetID(), 3);
}

TEST_F(Fights, LetMonstersAndThePlayerRunAway) {
    StartFight({.group = "Jungle_4", .deck = {"Retreat"}, .life = 900});
    TapMonster(2);
    // Stops as soon as monster 2 has fled, after twelve turns at most. The wait stands before the
    // tap, so the loop ends while the stage is still playing and the speech can be caught.
    for (int turn = 0; turn < 12 && !ClientFight().GetCharacter(2)->escape; ++turn) {
        WaitUntilIdle();
        TapEndTurn();
    }
    WaitFor<TalkWindow>();
    SavePicture("speech.png");
    WaitUntilIdle();
    EXPECT_EQ(TargetID(), 1);
    EXPECT_TRUE(ScreenMatchesServer());
    Relogin();
    WaitUntilIdle();
    // The stage is built anew after the login and must not bring back the monster that fled.
    EXPECT_EQ(ShowManager::fightScene->characterList.size(), 2u);

    PlayCard("Retreat");
    WaitFor<WinWindow>();
    EXPECT_FALSE(ShowManager::fightScene->playerView->GetGameObject()->IsActive());
}

TEST_F(Fights, ShowFrostOnAFigureForAsLongAsItLasts) {
    StartFight({.group = "Snow_2", .deck = {"IceTomb"}, .profession = ProfessionType::Mage, .life = 300});
    PlayCard("IceTomb");
    // Gives the effect time to appear before it is looked for.
    Run(4);
    SavePicture("frozen.png");
    EXPECT_TRUE(HasEffect(1, "EFX_Buff_Frozen"));
    EndTurn();
    EXPECT_FALSE(HasEffect(1, "EFX_Buff_Frozen"));
}

}  // namespace
