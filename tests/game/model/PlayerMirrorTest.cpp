/*
 * Checks that records from the server end up in the player's account as they should. Receive turns
 * JSON into a registered message class and dispatches it, the handlers that PlayerMirror installed
 * change the account, and the tests then look at the account, the temporary data or the device's
 * records. User, account and temporary data are static and are set afresh for each test. Fields
 * left out of the JSON keep the defaults of their class, which the tests use for answers without
 * an error code.
 */
#include "game/model/player/PlayerMirror.h"

#include "framework/data/records/RecordManager.h"
#include "framework/util/json/JsonUtils.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/run/GameTempData.h"
#include "tests/ErrorWatch.h"
#include "tests/game/model/ModelTest.h"

namespace {

// Sends records as the server does and looks at the account.
class PlayerMirrorTest : public ModelTest {
protected:
    void SetUp() override {
        ModelTest::SetUp();
        // Loss has one value per level, 5 at level 0 and 3 at level 1, so the text shows whether a
        // level-up refreshed the card.
        AddCards({{"Strike", {{"Loss", "5|3"}}}, {"Guard", {}}}, "|LossCount|");
        AddTable<PetDataGenerate>("PetData", {{"Cat", {}}});
        AddTable<DailyTaskDataGenerate>("DailyTaskData",
                                        {{"Win", {{"MaxCount", "3"}}}, {"Buy", {}}, {"Dig", {}}});
        PlayerMirror::Init();
        // The second call is deliberate: if it added the handlers again, each record would count
        // twice and the sums below would be wrong.
        PlayerMirror::Init();
        Player::user = MakePtr<User>();
        Player::SetUserData(MakePtr<UserData>());
        GameTempData::GetInstance().newDailyTaskInfoList.clear();
    }
    void TearDown() override {
        Player::user = nullptr;
        ModelTest::TearDown();
    }
    static void Receive(const std::string& type, const std::string& json) {
        // The type name must be that of a registered message class, since the result of the lookup
        // is used without a check.
        JsonUtils::FromJson<MessageClassInterface>(*Types::Find<MessageClassInterface>(type), json)
            ->DispatchMessage();
    }
    static UserData& Account() { return *Player::GetUserData(); }
    static std::string Tasks() {
        std::string keys;
        for (const auto& task : Account().daiyTaskInfos)
            keys += task->key;
        return keys;
    }
};

}  // namespace

TEST_F(PlayerMirrorTest, AnAdvertMayEndAfterItsRoom) {
    ErrorWatch errors;
    const auto run = MakePtr<GameData>();
    // With no map there is no room left that the advert could belong to. The three records must
    // still pass without an unexpected error.
    run->mapRuntimeData = nullptr;
    run->roleInfo = MakePtr<GameRoleInfo>();
    Player::SetGameData(run);
    for (const std::string type : {"GoblinStore", "FightFinishSelectCard", "FightFinishSelectRelic"})
        Receive("ADPlayData2Client", R"({"data":{"type":")" + type + R"("}})");
    EXPECT_TRUE(errors.GetUnexpected().empty());
}

TEST_F(PlayerMirrorTest, CardsJoinTheCollectionAndCount) {
    int newCards = 0;
    // The callback refers to a local variable, so it has to be removed before the test ends.
    PlayerMirror::OnNewCard = [&] { ++newCards; };
    // Only the first Strike is a new card; the second adds to it: 2 + 3 - 1 = 4. The unknown key
    // adds nothing, and removing Guard, which the account doesn't own, creates no entry.
    Receive("UserGeneralUnlockCard2Client", R"({"cardKey":"Strike","number":2})");
    Receive("UserGeneralUnlockCard2Client", R"({"cardKey":"Strike","number":3})");
    Receive("UserGeneralUnlockCard2Client", R"({"cardKey":"Nonsense","number":1})");
    Receive("UserCardRemove2Client", R"({"cardKey":"Strike","removeNumber":1})");
    Receive("UserCardRemove2Client", R"({"cardKey":"Guard","removeNumber":1})");
    ASSERT_EQ(Account().cards.size(), 1u);
    Ptr<GameCardInfo> card = Account().GetUnlockedCard("Strike");
    EXPECT_EQ(newCards, 1);
    EXPECT_EQ(card->number, 4);
    // A code other than 0 is a refusal, so the card still counts as new. The same record without a
    // code clears the mark.
    Receive("UserReadCard2Client", R"({"cardKey":"Strike","code":1})");
    EXPECT_TRUE(card->newCard);

    Receive("UserReadCard2Client", R"({"cardKey":"Strike"})");
    // The level is applied to the card that the account already holds, so the pointer taken above
    // sees the new text.
    Receive("UserCardLevelUp2Client", R"({"card":{"key":"Strike","level":1}})");
    EXPECT_FALSE(card->newCard);
    EXPECT_EQ(card->GetDescribe(), "3");
    PlayerMirror::OnNewCard = nullptr;
}

TEST_F(PlayerMirrorTest, BalancesAndPackagesFollowTheServer) {
    // For coins and debris the new balance is taken over as sent, and the change isn't added: 70,
    // not 75. Packages are sent as changes only, so they are summed up: 2 - 1 = 1.
    Receive("UserCoinChange2Client", R"({"nowValue":70,"changeValue":5})");
    Receive("UserDebrisChange2Client", R"({"nowValue":8,"changeValue":5})");
    Receive("UserCardPackage2Client", R"({"packageID":"Old","changeValue":2})");
    Receive("UserCardPackage2Client", R"({"packageID":"Old","changeValue":-1})");
    EXPECT_EQ(Account().coin, 70);
    EXPECT_EQ(Account().debris, 8);
    ASSERT_EQ(Account().packageInfos.size(), 1u);
    EXPECT_EQ(Account().packageInfos[0]->number, 1);
}

TEST_F(PlayerMirrorTest, OnlyAGrantedPurchaseGivesAPet) {
    Receive("BuyPets2Client", R"({"petID":"Cat","code":3})");
    EXPECT_TRUE(Account().buyPets.empty());
    Receive("BuyPets2Client", R"({"petID":"Cat","code":0})");
    // A grant for a pet that is already owned must not add it a second time.
    Receive("BuyPets2Client", R"({"petID":"Cat","code":0})");
    // The refused level-up leaves the pet alone, so only the next record counts and the level ends
    // at 1.
    Receive("PetLevelUp2Client", R"({"petID":"Cat","code":3})");
    Receive("PetLevelUp2Client", R"({"petID":"Cat"})");
    ASSERT_EQ(Account().buyPets.size(), 1u);
    EXPECT_EQ(Account().buyPets[0]->level, 1);
}

TEST_F(PlayerMirrorTest, TasksKeepTheirPlaceAndTellWhenTheyAreDone) {
    int signs = 0;
    // Kept in a variable because the same handle is needed to remove the event at the end. It
    // refers to a local counter and must not outlive the test.
    EventHandle count = [&] { ++signs; };
    GlobalEvent::AddEvent("Sign_RedPointUpdate", count);
    for (const char* key : {"Win", "Buy"})
        Receive("DaliyTaskAddTask2Client", std::string(R"({"daliyTaskKey":")") + key + "\"}");
    // Emptied here so that the checks below see only what the count changes add.
    GameTempData::GetInstance().newDailyTaskInfoList.clear();
    // Win needs 3. After 2 it isn't done and nothing is noted; one more reaches 3 and puts it on
    // the list. Dig isn't among the account's tasks yet, so its change adds nothing.
    Receive("ChangeTaskCount2Client", R"({"daliyTaskKey":"Win","changeNumber":2})");
    EXPECT_TRUE(GameTempData::GetInstance().newDailyTaskInfoList.empty());
    Receive("ChangeTaskCount2Client", R"({"daliyTaskKey":"Win","changeNumber":1})");
    EXPECT_EQ(GameTempData::GetInstance().newDailyTaskInfoList.size(), 1u);
    Receive("ChangeTaskCount2Client", R"({"daliyTaskKey":"Dig","changeNumber":1})");
    EXPECT_EQ(signs, 3);

    // The new task takes the place of the old one: "DigBuy", not "BuyDig".
    Receive("DailyTaskReset2Client", R"({"oldDaliyTaskKey":"Win","newDaliyTaskKey":"Dig"})");
    EXPECT_EQ(Tasks(), "DigBuy");
    Receive("DaliyTaskRemoveTask2Client", R"({"daliyTaskKey":"Dig"})");
    // Removing a task that has already gone must leave the others as they are.
    Receive("DaliyTaskRemoveTask2Client", R"({"daliyTaskKey":"Dig"})");
    EXPECT_EQ(Tasks(), "Buy");
    EXPECT_EQ(signs, 6);
    GlobalEvent::RemoveEvent("Sign_RedPointUpdate", count);
}

TEST_F(PlayerMirrorTest, TheLastUnlocksAreRememberedOnTheDevice) {
    Receive("GameUnlockData2Client", R"({"unlockDatas":[{"chapter":1},{"chapter":2}]})");
    // The account collects the entries of both records, 2 + 1 = 3, while the device keeps only
    // those of the latest, so a single entry with chapter 3 is read back.
    Receive("GameUnlockData2Client", R"({"unlockDatas":[{"chapter":3}]})");
    EXPECT_EQ(Account().unlockDatas.size(), 3u);
    using Unlocks = std::vector<Ptr<GameUnlockData>>;
    auto kept = RecordManager::GetTRecord<Unlocks>("GameUnlockData", "0", {});
    ASSERT_EQ(kept.size(), 1u);
    EXPECT_EQ(kept[0]->chapter, 3);
}
