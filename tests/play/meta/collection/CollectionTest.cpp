/*
 * Plays the card collection against the local server: filtering, unlocking, levelling and
 * dismantling cards, then the same requests refused, unanswered or cut off. A test usually gives
 * the account debris and copies on the server, waits until the client has them, opens the
 * collection and lifts a card into its own window. That window has to be gone before the next card
 * is lifted. Most tests end by comparing the client's data with the server's.
 */
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/collection/LevelUpCardWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/model/records/CollectionRecords.h"
#include "localserver/account/AccountChanges.h"
#include "tests/play/support/RunFixture.h"

// A new account owns all white cards, "Slashing" among them, and no purple one such as "Execute".
class Collection : public RunFixture {
protected:
    void SetUp() override {
        RunFixture::SetUp();
        SignIn();
        WaitFor<MainMenuWindow>();
        const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
        // Closes from the top until one window is left, so that nothing covers the menu buttons.
        while (status->GetUIListCount() > 1)  // notices, daily tasks
            status->CloseUI(status->GetStatusTopUIWindow(), false);
    }

    static int Debris() { return Player::GetUserData()->debris; }
    static Ptr<GameCardInfo> Owned(const std::string& key) {
        return Player::GetUserData()->GetUnlockedCard(key);
    }

    // The debris is changed last, and its arrival is the sign that the client is up to date. The
    // amount must not be 0, or the wait would be over at once; callers that only want copies pass
    // 1.
    void Give(int debris, const std::map<std::string, int>& copies = {}) {
        const int expected = Debris() + debris;
        server->Change([&](World& world) {
            AccountChanges changes(*world.tables, GetAccount(world));
            for (const auto& [key, count] : copies)
                changes.AddCard(key, count, UserCauseChangeType::Handbook);
            changes.ChangeDebris(debris, UserCauseChangeType::Handbook);
        });
        ASSERT_TRUE(RunUntil([&] { return Debris() == expected; }));
    }

    // Sets the window that Lift and Shows work on, so it has to come before them.
    void Open() {
        Tap(WaitFor<MainMenuWindow>()->GetGameObject("Button_Collect"));
        collection = WaitFor<CollectWindow>();
    }

    Ref<LevelUpCardWindow> Lift(const std::string& key) {
        Tap(collection->GetCardItem(key)->GetGameObject("Img_Border"));
        return WaitFor<LevelUpCardWindow>();
    }

    // The extra second lets the card settle back into the collection before the next tap.
    static void WaitUntilPutBack() {
        ASSERT_TRUE(RunUntil([] { return !UIManager::GetUI<LevelUpCardWindow>(); }));
        Run(1);
    }

    // Taps the last button in the dialog, so it fits dialogs with one button or several.
    static void DismissDialog() {
        Tap(WaitFor<NetErrorCodeWindow>()
                ->GetGameObject()
                ->GetComponentsBelow<Button>()
                .back()
                ->GetGameObject());
        Run(1);
    }

    // The card must be in the list that the current filters leave, since GetCardItem gives nothing
    // for one that is hidden.
    bool Shows(const std::string& key, const std::string& part) {
        return collection->GetCardItem(key)->GetGameObject(part)->IsActive();
    }

    // One line for each card, such as "Slashing level 2 x4", with " new" where it applies.
    // Comparing texts makes a failure readable, but the cards must also be in the same order.
    static std::string Describe(const UserData& data) {
        std::string text = Concat("fragments ", data.debris);
        for (const Ptr<GameCardInfo>& card : data.cards)
            text += Concat("\n", card->key, " level ", card->level, " x", card->number,
                           card->newCard ? " new" : "");
        return text;
    }

    // Compares at once without waiting, so the answer to the last request must already have
    // arrived.
    void ExpectInSync() {
        EXPECT_EQ(Describe(*Player::GetUserData()),
                  server->With([](World& world) { return Describe(*GetAccount(world).data); }));
    }

    Ref<CollectWindow> collection;
};

TEST_F(Collection, FiltersItsCardsAndMarksThoseThatAreNewOrAffordable) {
    Give(20, {{"BladeDance", 1}, {"Meteor", 1}, {"DoubleCut", 3}});
    Open();
    SavePicture("collection.png");
    const Ref<UIBase> hunterTab = collection->GetItemByIndex("ProfessionItem", 4);
    EXPECT_EQ(hunterTab->GetText("NumText")->GetText(), "1");
    // Execute isn't owned, and Meteor belongs to another profession's tab.
    EXPECT_FALSE(collection->GetCardItem("Execute"));
    EXPECT_FALSE(collection->GetCardItem("Meteor"));
    EXPECT_EQ(collection->GetCardItem("DoubleCut")->GetText("Text_Num")->GetText(), "3");
    EXPECT_TRUE(Shows("Slashing", "Img_Tip_Up"));

    // From here cards that aren't owned are listed too, with a lock.
    Tap(collection->GetGameObject("Btn_ShowAll"));
    Tap(collection->GetGameObject("QualityItem4"));
    Run(0.1f);
    SavePicture("collection_golden.png");
    EXPECT_FALSE(collection->GetCardItem("Slashing"));
    EXPECT_TRUE(Shows("TrapMaster", "Img_Lock"));
    EXPECT_FALSE(Shows("TrapMaster", "Img_Tip_Up"));
    EXPECT_TRUE(Shows("BladeDance", "NewCard"));

    // Looking at a new card once is enough to remove its mark. It was the only new one of its
    // profession, so the number on the tab goes as well.
    Tap(Lift("BladeDance")->GetGameObject("Btn_Back"));
    WaitUntilPutBack();
    EXPECT_TRUE(Shows("BladeDance", "Img_Main"));
    EXPECT_FALSE(Shows("BladeDance", "NewCard"));
    EXPECT_FALSE(hunterTab->GetGameObject("Num")->IsActiveSelf());

    const Ref<LevelUpCardWindow> tooDear = Lift("TrapMaster");
    Tap(tooDear->GetGameObject("Btn_Unlock_Out"));
    // The request must not even be sent when the debris doesn't suffice, so the window never
    // starts to wait.
    EXPECT_FALSE(tooDear->GetGameObject("Waiting")->IsActiveSelf());
    Tap(tooDear->GetGameObject("Btn_Back"));
    WaitUntilPutBack();

    // A second tap on the same quality takes the filter off again.
    Tap(collection->GetGameObject("QualityItem4"));
    Tap(collection->GetItemByIndex("ProfessionItem", 3)->GetGameObject("Icon"));
    Run(0.1f);
    EXPECT_GT(collection->GetCardItem("Meteor")->GetGameObject()->GetSiblingIndex(),
              collection->GetCardItem("AcidFlask")->GetGameObject()->GetSiblingIndex());
    ExpectInSync();

    // A curse can't be bought, so it shows no price.
    Tap(collection->GetItemByIndex("ProfessionItem", 1)->GetGameObject("Icon"));
    Run(0.1f);
    EXPECT_FALSE(Shows("Wound", "Img_Lock"));
    const Ref<LevelUpCardWindow> cursed = Lift("Wound");
    SavePicture("curse.png");
    EXPECT_FALSE(cursed->GetGameObject("Btn_Unlock_Out")->IsActive());
    Tap(cursed->GetGameObject("Btn_Back"));
    WaitUntilPutBack();

    Tap(collection->GetGameObject("Btn_Close"));
    Run(2);
    Open();
    EXPECT_TRUE(Shows("Slashing", "Img_Main"));
}

TEST_F(Collection, UnlocksLevelsAndResolvesCardsAsTheServerDoes) {
    Give(950, {{"Slashing", 7}, {"DoubleCut", 2}});
    Open();
    Tap(collection->GetGameObject("Btn_ShowAll"));
    Tap(collection->GetGameObject("QualityItem3"));
    Run(0.1f);
    Ref<LevelUpCardWindow> window = Lift("Execute");
    SavePicture("unlock.png");
    Tap(window->GetGameObject("Btn_Unlock_Out"));
    // The window gets an item only for the effect of a success. The failure tests rely on the same
    // sign when they expect none.
    ASSERT_TRUE(RunUntil([&] { return !window->GetItems().empty(); }));
    Run(0.7f);
    SavePicture("unlock_effect.png");
    // Nobody taps the back button here: after a success the window closes by itself.
    WaitUntilPutBack();
    EXPECT_EQ(Debris(), 820);
    EXPECT_TRUE(Shows("Execute", "lv_0"));
    EXPECT_FALSE(Shows("Execute", "Img_Lock"));

    // Takes the purple filter off, as it would hide the white Slashing.
    Tap(collection->GetGameObject("QualityItem3"));
    Run(0.1f);
    window = Lift("Slashing");
    SavePicture("level_up.png");
    Tap(window->GetGameObject("Btn_LeveUp_Out"));
    ASSERT_TRUE(RunUntil([&] { return !window->GetItems().empty(); }));
    Run(0.6f);
    SavePicture("level_up_effect.png");
    WaitUntilPutBack();
    // The first level costs 20 debris: 820 - 20 = 800.
    EXPECT_EQ(Debris(), 800);

    // This button pays with copies instead, so the debris stays at 800 while the number of copies
    // falls to 4.
    Tap(Lift("Slashing")->GetGameObject("Btn_LeveUpEat_Out"));
    WaitUntilPutBack();
    EXPECT_EQ(Debris(), 800);
    EXPECT_EQ(Owned("Slashing")->number, 4);
    EXPECT_TRUE(Shows("Slashing", "lv_2"));

    window = Lift("Slashing");
    Tap(window->GetGameObject("Btn_Change_LevelUp"));
    Run(1);
    // One of the 4 copies has to stay, so holding the button stops at 3, and one step back leaves
    // 2. At 4 debris each that gives 800 + 8 = 808, and the label then counts the 1 spare that
    // remains.
    LongPress(window->GetGameObject("Resolve_Add"), 1.5f);
    Tap(window->GetGameObject("Resolve_Dec"));
    SavePicture("resolve.png");
    Tap(window->GetGameObject("Btn_ResolveCard"));
    ASSERT_TRUE(RunUntil([&] { return !window->GetGameObject("Waiting")->IsActiveSelf(); }));
    EXPECT_EQ(Debris(), 808);
    Tap(window->GetGameObject("Btn_Back"));
    WaitUntilPutBack();
    EXPECT_EQ(collection->GetCardItem("Slashing")->GetText("Text_Num")->GetText(), "1");

    Tap(collection->GetGameObject("Btn_ResolveAll"));
    Tap(WaitFor<NetErrorCodeWindow>()->GetGameObject("Button_0"));
    // The spare Slashing and the two of DoubleCut bring 3 * 4 = 12, so 808 becomes 820.
    ASSERT_TRUE(RunUntil([] { return Debris() == 820; }));
    Run(1);
    SavePicture("resolved_all.png");
    DismissDialog();
    EXPECT_FALSE(Shows("DoubleCut", "Text_Num"));
    ExpectInSync();

    // The store was opened above the collection.
    Give(1, {{"DoubleCut", 2}});
    server->Push(OpenPackage2Client());
    ASSERT_TRUE(RunUntil([&] { return Shows("DoubleCut", "Text_Num"); }));

    // On a slow line the player has opened a card in the meantime.
    Lift("Slashing");
    UserResolveCard2Client late;
    late.batch = true;
    // An answer for the whole collection arrives while a single card is lifted. The card must be
    // put back and the result still be shown.
    server->Push(late);
    WaitUntilPutBack();
    DismissDialog();

    Relogin();
    ExpectInSync();
    // Compares the pointers: after signing in again the item must refer to the new card data and
    // not to the object it had before.
    EXPECT_EQ(collection->GetCardItem("Slashing")->gameCardInfo, Owned("Slashing"));
    EXPECT_EQ(Owned("Slashing")->level, 2);
}

TEST_F(Collection, DismantlesOnlyWhereThereAreSpares) {
    Open();
    Tap(collection->GetGameObject("Btn_ResolveAll"));
    // With nothing to dismantle, not even the question may appear.
    EXPECT_FALSE(UIManager::GetUI<NetErrorCodeWindow>());
    SavePicture("no_spares.png");
}

TEST_F(Collection, AFailedRequestShowsAMessageAndNoSuccess) {
    errors.Allow("失败");
    Give(950, {{"Slashing", 3}});
    Open();
    Tap(collection->GetGameObject("Btn_ShowAll"));
    const struct {
        const char *request, *filter, *card, *button;
    } requests[] = {{"UserUnlockCard2Server", "QualityItem3", "Execute", "Btn_Unlock_Out"},
                    {"LevelUpCard2Service", "QualityItem1", "Slashing", "Btn_LeveUp_Out"},
                    {"UserResolveCard2Service", nullptr, "Slashing", "Btn_ResolveCard"}};
    for (const auto& request : requests) {
        if (request.filter) Tap(collection->GetGameObject(request.filter));
        Run(0.1f);
        for (const bool isAnswered : {true, false}) {
            SCOPED_TRACE(Concat(request.request, isAnswered ? " refused" : " unanswered"));
            const Ref<LevelUpCardWindow> window = Lift(request.card);
            if (!request.filter) {
                // Switches to the dismantling side and chooses one copy, as the request needs an
                // amount.
                Tap(window->GetGameObject("Btn_Change_LevelUp"));
                Run(1);
                Tap(window->GetGameObject("Resolve_Add"));
            }
            // A refusal that never leaves the server is no answer.
            server->Script([&](ServerScript& script) { script.refuse = request.request; });
            // Starts empty. The first swap puts it in place of the outbox's sender, so nothing
            // gets out, and the second restores the sender.
            decltype(Outbox::OnSend) send;
            if (!isAnswered)
                server->Change([&](World& world) { std::swap(send, GetAccount(world).outbox.OnSend); });
            Tap(window->GetGameObject(request.button));
            // Waits for the message in both cases, so the sender is restored only after the client
            // has given up on the answer.
            DismissDialog();
            if (!isAnswered)
                server->Change([&](World& world) { std::swap(send, GetAccount(world).outbox.OnSend); });
            EXPECT_THAT(window->GetItems(), testing::IsEmpty());
            Tap(window->GetGameObject("Btn_Back"));
            WaitUntilPutBack();
            EXPECT_TRUE(Shows(request.card, "Img_Main"));
        }
    }
    // Neither a refusal nor silence may have changed anything on either side.
    ExpectInSync();

    // The server has less than the client believes, and answers with a code.
    server->Change([](World& world) { GetAccount(world).data->debris = 0; });
    const Ref<LevelUpCardWindow> window = Lift("Slashing");
    Tap(window->GetGameObject("Btn_LeveUp_Out"));
    ASSERT_TRUE(RunUntil([] { return bool(UIManager::GetUI<NetErrorCodeWindow>()); }));
    // Leaves time for an effect to appear, so that the empty list below means something.
    Run(0.5f);
    EXPECT_THAT(window->GetItems(), testing::IsEmpty());
    DismissDialog();
    WaitUntilPutBack();
    EXPECT_FALSE(Shows("Slashing", "lv_1"));
}

TEST_F(Collection, AConnectionCutDuringALevelUpLeavesTheCollectionUsable) {
    Open();
    const Ref<LevelUpCardWindow> window = Lift("Slashing");
    // Holds the answers back, so the connection is cut after the server has booked the level-up
    // and before the client hears of it.
    server->Script([](ServerScript& script) { script.delay = 60000; });
    Tap(window->GetGameObject("Btn_LeveUp_Out"));
    ASSERT_TRUE(RunUntil(
        [&] { return server->With([](World& world) { return GetAccount(world).data->debris < 50; }); }));
    // Lifted before signing in again, or those answers would be held back as well.
    server->Script([](ServerScript& script) { script.delay = 0; });
    Relogin();
    EXPECT_FALSE(UIManager::GetUI<LevelUpCardWindow>());
    // The level comes from the data of the new sign-in, as the answer itself was lost with the old
    // connection.
    EXPECT_TRUE(Shows("Slashing", "lv_1"));
    ExpectInSync();
}

TEST_F(Collection, ShowsTheCurrentCardsAfterAReconnectionWhileItWasClosed) {
    // Replaces the user data before the collection is first opened, so the window must take its
    // cards from the new data.
    Relogin();
    Give(1, {{"Slashing", 3}});
    Open();
    EXPECT_EQ(collection->GetCardItem("Slashing")->gameCardInfo, Owned("Slashing"));
    EXPECT_TRUE(Shows("Slashing", "Text_Num"));
}
