/*
 * Interrupts fights at awkward moments by saving, logging in again or changing the status, and
 * compares what comes back with what was there. The state before the break is noted or set up
 * first, then the stage is rebuilt and has to become idle before it is checked. Several tests push
 * events or edit the server's run directly, to reach moments that normal play seldom offers. The
 * last ones cover fights that end, or fail to appear, while the client is busy with something
 * else.
 */
#include "game/cards/hand/CardItem.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/fight/status/TrapItem.h"
#include "game/flow/run/GameStatus.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/model/records/RunRecords.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "tests/play/support/RoomFixture.h"

// What a player finds who saves in the middle of a fight and continues.
class LeavingAFight : public RoomFixture {
protected:
    // Doesn't wait for the stage: a caller follows with WaitUntilIdle, or with the picker if a
    // choice is still open.
    void SaveAndContinue() {
        Save();
        GoToMenuAndContinue();
    }
    static int TargetID() {
        const Ptr<FightCharacterBase> target = ShowManager::GetInsatnece().GetNowEnemy();
        // Returns -1 if there is nobody to aim at.
        return target ? target->id : -1;
    }
    // The bait of the player's trap, and the number on the shield.
    static std::pair<std::string, std::string> ShownBait() {
        const Ref<CharacterStatusWindow> status = CharacterStatusWindow::playerWindow;
        // Throws if no trap is shown, so a lost trap fails the test here.
        return {TextOf(ItemsOf<TrapItem>(status).at(0), "Num"), TextOf(status, "armor")};
    }
};

TEST_F(LeavingAFight, FindsAnOpenChoiceOnlyUntilItIsAnswered) {
    // All eight cards are the same, so each hand contains the one that is needed.
    StartFight({.deck = std::vector<std::string>(8, "Foresight"), .life = 300});
    DropCard(FindInHand("Foresight"));
    SaveAndContinue();  // before the picker has opened
    PickFirstCard();
    WaitUntilIdle();
    EXPECT_TRUE(ScreenMatchesServer());

    DropCard(FindInHand("Foresight"));
    // This time the picker is already open when the login is repeated, and it has to be offered
    // again.
    WaitFor<SelectCardWindow>();
    Relogin();
    PickFirstCard();
    WaitUntilIdle();
    SaveAndContinue();
    WaitUntilIdle();
    // The choice was answered before saving, so continuing must not ask for it a second time.
    EXPECT_FALSE(UIManager::GetUI<SelectCardWindow>());
    EndTurn();
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(LeavingAFight, FindsTrapsAndCardsAsTheyWere) {
    StartFight({.deck = {"SpikeTrap", "Slashing"}, .life = 300});
    PlayCard("SpikeTrap");
    const auto bait = ShownBait();
    const std::string usual = FindInHand("Slashing")->cardInfo->GetDescribe();
    // Gives the card another card's text for the rest of the fight; the cards saved with the fight
    // have to keep it.
    CardAnimEvent text;
    text.effectType = EffectType::Card;
    text.cardEventType = CardEventType::ChangeDescription;
    text.cardID = FindInHand("Slashing")->cardID;
    text.describeKey = "Game/CardDescribe/Roll";
    PushEvent(text);
    const std::string described = FindInHand("Slashing")->cardInfo->GetDescribe();

    SaveAndContinue();
    WaitUntilIdle();
    EXPECT_EQ(ShownBait(), bait);
    EXPECT_EQ(FindInHand("Slashing")->cardInfo->GetDescribe(), described);

    // With a bait of 1 the trap is used up during the enemies' turn, and continuing must not
    // restore it.
    ChangeFight([](FightData& fight) { fight.GetPlayer()->trapInfos.at(0)->bait = 1; });
    EndTurn();
    SaveAndContinue();
    WaitUntilIdle();
    EXPECT_TRUE(ItemsOf<TrapItem>(CharacterStatusWindow::playerWindow).empty()) << "it has been eaten";

    StartFight({.deck = {"SpikeTrap", "Slashing"}});
    EXPECT_EQ(FindInHand("Slashing")->cardInfo->GetDescribe(), usual) << "the text was for one fight";
}

TEST_F(LeavingAFight, AimsAtTheSameMonster) {
    StartFight({.group = "Jungle_Elite2", .deck = {"QuickShot"}, .life = 300});
    TapMonster(3);
    SaveAndContinue();
    WaitUntilIdle();
    EXPECT_EQ(TargetID(), 3);

    ChangeFight([](FightData& fight) { fight.GetCharacter(1)->currentHp = 1; });
    EXPECT_EQ(TargetID(), 3);
    // Monster 1 has one life left, so this shot kills it.
    PlayCard("QuickShot", 1);
    TapMonster(2);
    // Only 2 and 3 are on the stage after the login. A target remembered by its place in the row
    // would now point at the wrong monster.
    Relogin();
    WaitUntilIdle();
    EXPECT_EQ(TargetID(), 2) << "the dead one has left the stage";
    TapMonster(3);
    SaveAndContinue();
    WaitUntilIdle();
    EXPECT_EQ(TargetID(), 3);
}

TEST_F(LeavingAFight, CannotLoseTheEndOfTheRun) {
    StartFight({.life = 300});
    // The options are opened while the fight still runs, so their save button can be tapped after
    // the run has ended on the server.
    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Option"));
    const Ref<OptionWindow> options = WaitFor<OptionWindow>();
    OnServer([](ServerRun& run) { run.GiveUp(); });
    // The client knows of the end but hasn't shown it yet; saving in this gap must still lead to
    // the defeat.
    ASSERT_TRUE(RunUntil([] { return ShowManager::GetInsatnece().willFightEnd; }));
    Tap(options->GetGameObject("Btn_save"));
    WaitFor<LoseWindow>();
    EXPECT_FALSE(Player::GetGameData());
}

TEST_F(LeavingAFight, IsOfferedARevivalThatComesLongAfterTheDeath) {
    StartFight({.life = 300});
    NumberChangeAnimEvent blow;
    blow.effectType = EffectType::NumberChange;
    // Equals the life the fight started with, so the blow is deadly.
    blow.changeNumber = -300;
    blow.injurerID = 1;
    PushEvent(blow);
    // The death has long been played when the offer arrives, and the window has to open all the
    // same.
    Run(4);
    AskResurgence2Client offer;
    offer.data = MakePtr<ResurgenceNowData>();
    offer.data->coin = 100;
    server->Push(offer);
    WaitFor<AskResurgenceWindow>();
}

TEST_F(LeavingAFight, SilencesTheBoss) {
    StartFight({.group = "Jungle_Boss", .life = 300});
    CharacterAnimEvent talk;
    talk.characterAnimType = CharacterAnimType::Talk;
    talk.effectID = "Treant_Start";
    talk.injurerID = 1;
    OnServer([&](ServerRun& run) { run.fight.GetFight()->Tell(talk); });
    const auto isTalking = [] { return bool(UIManager::GetUI<TalkWindow>()); };
    ASSERT_TRUE(RunUntil(isTalking));
    // Leaves the fight in the middle of the speech, whose window must not stay behind on the next
    // screen.
    ApplicationStatusManager::ForceEnterStatus<GameStatus>();
    ASSERT_TRUE(RunUntil([] { return !ApplicationStatusManager::IsCurrent<FightStatus>(); }));
    EXPECT_FALSE(isTalking());
}

// The monster stays in the client's fight until the next login, so the fight can't be shown again either.
TEST_F(LeavingAFight, LeadsToTheMenuFromAFightThatCannotBeShown) {
    errors.Allow("NoSuchMonster");
    StartFight({.life = 300});
    CharacterAnimEvent summon;
    summon.characterAnimType = CharacterAnimType::Create;
    summon.character = MakePtr<FightCharacterBase>();
    summon.character->camp = Camp::Enemy;
    summon.character->key = "NoSuchMonster";
    summon.character->currentHp = 10;
    // An ID that no other figure of this fight uses, so the summon counts as a new monster.
    summon.character->id = 9;
    OnServer([&](ServerRun& run) { run.fight.GetFight()->Tell(summon); });
    ASSERT_TRUE(Reaches("MainStatus"));
    WaitFor<NetErrorCodeWindow>()->Close();
    // The fight fails in the same way when continued, and must again end in the menu with a
    // message.
    GoToMenuAndContinue();
    ASSERT_TRUE(Reaches("MainStatus"));
    WaitFor<NetErrorCodeWindow>()->Close();
    // Gives a late window time to cover the menu; the door must still take a tap, or the player
    // couldn't get rid of the broken run.
    Run(3);
    EXPECT_TRUE(CanTap(WaitFor<MainMenuWindow>()->GetGameObject("door_GiveUp")));
}
