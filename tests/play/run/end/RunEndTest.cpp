/*
 * Follows runs to their end: surrender, victory, death with or without a paid revival, and escape
 * from a fight. Fights start with a single point of life where the player is meant to fall, and
 * Die ends turns until that happens. A death first brings the offer to revive; declining it, or
 * dying again after paying, leads to the settlement, which the restart button can turn into a new
 * run. Balances are changed on the server and reach the client through a relogin, so that comes
 * before the fight.
 */
#include "game/cards/hand/CardItem.h"
#include "game/cards/lists/DeckWindow.h"
#include "game/dialogs/ConfirmedWindow.h"
#include "game/meta/menu/CommunityShowWindow.h"
#include "game/meta/menu/OptionWindow.h"
#include "game/meta/progress/AchievementWindow.h"
#include "game/meta/store/PayWaitingWindow.h"
#include "game/meta/store/StoreWindow.h"
#include "game/model/records/SendRecord.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/UnlockHintWindowWindow.h"
#include "game/run/end/WinWindow.h"
#include "game/run/reward/RewardItemWindow.h"
#include "tests/play/flow/run/WholeRunFixture.h"

class RunEnd : public WholeRunFixture {
protected:
    // When its show is over.
    static Ref<LoseWindow> WaitForSettlement() {
        const Ref<LoseWindow> settlement = ListenUntil<LoseWindow>();
        Run(2.7f);
        return settlement;
    }
    // Takes the player's way: the bar opens the options, and giving up there asks for a
    // confirmation. That question appears in NetErrorCodeWindow, where Button_0 agrees.
    static void GiveUp() {
        Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Option"));
        Tap(WaitFor<OptionWindow>()->GetGameObject("Btn_giveUp"));
        Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    }
    // Stops as soon as the fight is over and after ten turns at the latest, so a player who
    // survives can't hang the test. It doesn't report that case; the wait for the next window
    // does.
    void Die() {
        for (int turn = 0; turn < 10 && !IsOver(); ++turn)
            EndTurn();
    }
};

TEST_F(RunEnd, AGivenUpRunIsSettledAndCanBeStartedAgain) {
    NewGameStart2Server request;
    // Differs from nothing else in the request, and is checked again after the restart, which has
    // to repeat the choice of profession.
    request.professionType = ProfessionType::Mage;
    StartRun([](ServerRun& run) { run.Figures().passMapNodeCount = 14; }, request);
    GiveUp();
    Ref<LoseWindow> settlement = WaitForSettlement();
    SavePicture("given_up.png");
    EXPECT_FALSE(Player::GetGameData());
    EXPECT_TRUE(Shows(settlement, "Title_Lose"));
    EXPECT_EQ(TextOf(settlement, "Text_Score"), "140");
    EXPECT_EQ(settlement->GetItems().size(), 2u) << "coins and fragments";
    EXPECT_TRUE(IsInSync());

    Tap(settlement->GetGameObject("Btn_Restart"));
    ASSERT_TRUE(RunUntil([] { return bool(Player::GetGameData()); }));
    WaitForFade();
    EXPECT_EQ(Hero().professionType, ProfessionType::Mage);
    EXPECT_TRUE(IsInSync());

    // The second time nothing is earned, and the server refuses the restart.
    const int lines = settlement->GetGameObject("Details_OBj")->GetChildCount();
    // Sent directly this time, since the way through the options has been covered above.
    SendRecord(PlayerGiveUpGame2Server());
    settlement = WaitForSettlement();
    EXPECT_EQ(settlement->GetGameObject("Details_OBj")->GetChildCount(), lines);
    EXPECT_TRUE(settlement->GetItems().empty());
    EXPECT_FALSE(Shows(settlement, "Text_GetRewards"));
    server->Script([](ServerScript& script) { script.refuse = "NewGameStart2Server"; });
    Tap(settlement->GetGameObject("Btn_Restart"));
    // A refused restart has no run to return to, so it ends in the main menu with the error on
    // top.
    EXPECT_TRUE(Reaches("MainStatus"));
    EXPECT_TRUE(UIManager::GetUI<NetErrorCodeWindow>());
}

TEST_F(RunEnd, TheLastBossWinsTheRunAndEveryUnlockIsAnnounced) {
    StartRun([](ServerRun& run) {
        MakeMighty(run);
        run.Data().level = 2;
    });
    WalkTo(MapItemType::Boss);
    WinFight();
    // A won run is settled in the same LoseWindow; the title tells the two outcomes apart.
    const Ref<LoseWindow> settlement = WaitForSettlement();
    SavePicture("won.png");
    EXPECT_TRUE(Shows(settlement, "Title_Win"));
    EXPECT_EQ(settlement->GetItems().size(), 3u) << "coins, fragments and a pack";
    Tap(settlement->GetGameObject("Btn_OK"));
    EXPECT_TRUE(UIManager::GetUI<LoseWindow>()) << "it covers the stage until the screen is dark";
    ASSERT_TRUE(Reaches("MainStatus"));
    EXPECT_FALSE(UIManager::GetUI<LoseWindow>());
    SavePicture("unlock.png");

    int notices = 0;
    // The limit of ten ends the loop if a notice doesn't close. The second after each tap gives
    // the next notice time to appear.
    for (; notices < 10 && UIManager::GetUI<UnlockHintWindowWindow>(); ++notices) {
        Tap(UIManager::GetUI<UnlockHintWindowWindow>()->GetGameObject("Button_OK"));
        Run(1);
    }
    EXPECT_EQ(notices, 5) << "a difficulty and a chapter, each in both modes, and the mystery shop";
    EXPECT_TRUE(IsInSync());
}

TEST_F(RunEnd, AFallenPlayerCanPayOnceToRiseAgain) {
    SignIn();
    server->Change([](World& world) { GetAccount(world).data->coin = 100; });
    Relogin();
    StartFight({.life = 1});
    Die();
    // The offer is fetched again after the relogin, which has to bring it back although the fight
    // is already over.
    WaitFor<AskResurgenceWindow>();
    SavePicture("revive.png");
    Relogin();
    const Ref<AskResurgenceWindow> offer = WaitFor<AskResurgenceWindow>();
    EXPECT_EQ(TextOf(offer, "Text_ResCoinNum"), "100");
    EXPECT_TRUE(Shows(GamePlayerStateWindow::Instance, "Text_Coin"));

    Tap(offer->GetGameObject("Button_Resurgence"));
    // The window may close before the fight goes on, so both are waited for.
    ASSERT_TRUE(RunUntil([] { return !UIManager::GetUI<AskResurgenceWindow>() && !IsOver(); }));
    WaitUntilIdle();
    // The price of 100 has used up the whole balance.
    EXPECT_EQ(Player::GetUserData()->coin, 0);
    EXPECT_TRUE(Shows(GamePlayerStateWindow::Instance, "Text_HP"));
    EXPECT_TRUE(IsInSync());
    EXPECT_TRUE(ScreenMatchesServer());

    // Back to one point of life for a second death, which has to lead to the settlement without
    // another offer. Character 0 is the player, character 1 the first enemy.
    ChangeFight([](FightData& fight) { fight.GetCharacter(0)->currentHp = 1; });
    Die();
    EXPECT_TRUE(Shows(WaitForSettlement(), "Title_Lose"));
    SavePicture("lost.png");
}

// Thorns can kill the last enemy with the blow that kills the player.
TEST_F(RunEnd, WhoIsRevivedWithNobodyLeftToFightHasWon) {
    StartFight({.group = "Jungle_1", .deck = {"Slashing"}, .relics = {"ThornBracelet"}, .life = 1});
    // With one point left on both sides, the enemy's blow kills the player and the thorns kill the
    // enemy.
    ChangeFight([](FightData& fight) { fight.GetCharacter(1)->currentHp = 1; });
    Die();
    Tap(WaitFor<AskResurgenceWindow>()->GetGameObject("Button_Resurgence"));
    // The reward shows that the revival ended the fight as a victory instead of resuming it.
    WaitFor<RewardItemWindow>();
}

TEST_F(RunEnd, APlayerWithTooFewCoinsBuysThemOverTheOffer) {
    SignIn();
    server->Change([](World& world) {
        UserData& account = *GetAccount(world).data;
        account.coin = 10;
        account.debris = 200;
    });
    Relogin();
    StartFight({.life = 1});
    Die();
    const Ref<AskResurgenceWindow> offer = WaitFor<AskResurgenceWindow>();
    // With 10 coins the tap opens the store instead of reviving, and the offer stays open
    // underneath.
    Tap(offer->GetGameObject("Button_Resurgence"));
    const Ref<StoreWindow> store = WaitFor<StoreWindow>();
    SavePicture("revive_store.png");
    EXPECT_TRUE(CanTap(GamePlayerStateWindow::Instance->GetGameObject("Button_Add_Coin")))
        << "the balance shows";
    Tap(store->GetGameObject("Btn_Buy"));
    Tap(WaitFor<ConfirmedWindow>()->GetGameObject("Btn_Confimed_OK"));
    const Ref<GameObject> done = WaitFor<PayWaitingWindow>()->GetGameObject("Btn_succeed");
    // The button is there from the start but becomes active when the payment has gone through.
    ASSERT_TRUE(RunUntil([&] { return done->IsActive(); }));
    Run(0.5f);
    Tap(done);
    Run(1.5f);
    Tap(store->GetGameObject("Btn_Close"));
    Run(1.5f);

    // The same offer is used again, now with enough coins.
    Tap(offer->GetGameObject("Button_Resurgence"));
    ASSERT_TRUE(RunUntil([] { return !UIManager::GetUI<AskResurgenceWindow>() && !IsOver(); }));
    WaitUntilIdle();
    // The purchase added exactly the price: 10 + 100 - 100 = 10.
    EXPECT_EQ(Player::GetUserData()->coin, 10);
    EXPECT_TRUE(IsInSync());
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(RunEnd, WhatTheBarOpensLiesAboveTheStoreOfTheOffer) {
    SignIn();
    server->Change([](World& world) { GetAccount(world).data->coin = 10; });
    Relogin();
    StartFight({.life = 1});
    Die();
    const Ref<AskResurgenceWindow> offer = WaitFor<AskResurgenceWindow>();
    Tap(offer->GetGameObject("Button_Resurgence"));
    WaitFor<StoreWindow>();
    // Gives the opened window a second to settle before the picture is taken and the caller checks
    // it.
    const auto tapBar = [](const char* button) {
        Tap(GamePlayerStateWindow::Instance->GetGameObject(button));
        Run(1);
        SavePicture(Concat("over_offer_", button, ".png"));
    };
    // Each covers what was open, and a second tap fetches it again.
    for (int round = 0; round < 2; ++round) {
        tapBar("Btn_Achievement");
        EXPECT_TRUE(CanTap(WaitFor<AchievementWindow>()->GetGameObject("Btn_Close")));
        tapBar("Btn_Community");
        const Ref<CommunityShowWindow> links = WaitFor<CommunityShowWindow>();
        EXPECT_TRUE(CanTap(links->GetGameObject("Button_Close")));
        // The links are closed again, while the achievements and the store stay open. In the
        // second round the taps therefore have to lift windows that already exist.
        Tap(links->GetGameObject("Button_Close"));
        Run(1);
        // Both buttons lead to the same store.
        for (const char* button : {"Button_Add_Coin", "Button_Add_Debris"}) {
            tapBar(button);
            EXPECT_TRUE(CanTap(WaitFor<StoreWindow>()->GetGameObject("Btn_Close"))) << button;
        }
    }
    // Closed from the top down, until the offer can be tapped again.
    Tap(WaitFor<StoreWindow>()->GetGameObject("Btn_Close"));
    Run(1.5f);
    Tap(WaitFor<AchievementWindow>()->GetGameObject("Btn_Close"));
    Run(1.5f);
    EXPECT_TRUE(CanTap(offer->GetGameObject("Button_Resurgence")));
}

TEST_F(RunEnd, AtTheDailyLimitTheSettlementSaysWhyItPaysNothing) {
    StartRun([](ServerRun& run) {
        run.Figures().passMapNodeCount = 14;
        // The account has already earned its 1000 coins today, so the 14 nodes, which pay coins in
        // the first test, add none.
        run.GetAccount().coinsToday = 1000;
    });
    GiveUp();
    const Ref<LoseWindow> settlement = WaitForSettlement();
    SavePicture("coin_limit.png");
    // This text is hidden in a settlement that simply earned nothing; here it stays and names the
    // limit.
    EXPECT_TRUE(Shows(settlement, "Text_GetRewards"));
    EXPECT_THAT(TextOf(settlement, "Text_GetRewards"), testing::HasSubstr("1000"));
    EXPECT_FALSE(Shows(settlement, "Text_NoRewards"));
    EXPECT_TRUE(IsInSync());
}

TEST_F(RunEnd, TheHandMakesWayForTheReviveOffer) {
    SignIn();
    server->Change([](World& world) { GetAccount(world).data->coin = 100; });
    Relogin();
    StartFight({.deck = {"Slashing", "Slashing", "Slashing", "Slashing", "Slashing"}, .life = 1});
    // Thorns let the player die from their own card, in the middle of a turn and with cards left
    // in the hand.
    ChangeFight([](FightData& fight) { fight.GetCharacter(1)->ChangeBuff("ThornBuff", 5, 0); });
    // Looks for the card on each call, since a relogin or a redraw can replace it; no card counts
    // as a hidden hand.
    const auto showsHand = [] {
        const Ref<CardItem> card = FindInHand("Slashing");
        return card && card->GetGameObject()->IsActive();
    };
    PlayCard("Slashing", 1);
    // The deck is opened before the offer arrives, because closing it must not bring the hand
    // back.
    Tap(GamePlayerStateWindow::Instance->GetGameObject("Button_Cards"));
    const Ref<DeckWindow> deck = WaitFor<DeckWindow>();
    WaitFor<AskResurgenceWindow>();
    deck->CloseWindow();
    Run(1);
    EXPECT_FALSE(showsHand());
    Relogin();
    const Ref<AskResurgenceWindow> offer = WaitFor<AskResurgenceWindow>();
    // Two seconds in which a hand restored by the relogin would show up.
    Run(2);
    EXPECT_FALSE(showsHand());

    Tap(offer->GetGameObject("Button_Resurgence"));
    ASSERT_TRUE(RunUntil([] { return !UIManager::GetUI<AskResurgenceWindow>() && !IsOver(); }));
    WaitUntilIdle();
    // The revived player carries on with the remaining cards.
    EXPECT_TRUE(showsHand());
    EXPECT_TRUE(ScreenMatchesServer());
}

TEST_F(RunEnd, DecliningTheReviveLosesTheRun) {
    StartFight({.life = 1});
    Die();
    Tap(WaitFor<AskResurgenceWindow>()->GetGameObject("Button_Exit"));
    const Ref<LoseWindow> settlement = WaitForSettlement();
    EXPECT_FALSE(UIManager::GetUI<AskResurgenceWindow>());
    Tap(settlement->GetGameObject("Btn_Restart"));
    // A restart after a declined offer gets into a new run, just as after a surrender.
    EXPECT_TRUE(Reaches("GameStatus"));
    EXPECT_TRUE(IsInSync());
}

TEST_F(RunEnd, AnEscapeLeadsBackToTheMap) {
    StartFight({.deck = {"Retreat"}});
    DropCard(FindInHand("Retreat"));
    // An escape ends in WinWindow, without a settlement, and the run goes on from the map.
    const Ref<WinWindow> escaped = WaitFor<WinWindow>();
    Run(0.5f);
    SavePicture("escape.png");
    Tap(escaped->GetGameObject("Btn_OK"));
    ExpectBackOnMap();
}
