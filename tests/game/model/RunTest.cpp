#include <climits>

#include "game/model/rows/ProgressRows.h"
#include "tests/game/model/ModelTest.h"

namespace {
class RunTest : public ModelTest {};
}  // namespace

TEST_F(RunTest, HitPointsStayWithinTheirBounds) {
    struct Case {
        int max, hp, changeMax, wantedMax, wantedHp;
    };
    for (const Case& wanted : {Case{30, 20, 10, 40, 30}, Case{30, 20, -50, 0, 0}, Case{30, 20, -15, 15, 15},
                               Case{30, 20, INT_MAX, INT_MAX, INT_MAX}}) {
        GameRoleInfo role;
        role.maxHp = wanted.max;
        role.currentHp = wanted.hp;
        role.ChangeMaxHP(wanted.changeMax);
        EXPECT_EQ(role.maxHp, wanted.wantedMax);
        EXPECT_EQ(role.currentHp, wanted.wantedHp);
    }
    GameRoleInfo role;
    role.maxHp = 30;
    role.currentHp = 20;
    EXPECT_EQ(role.ChangeHP(15), 10);
    EXPECT_EQ(role.ChangeHP(-100), -30);
}

TEST_F(RunTest, ThePetsUsesFollowTheirMaximum) {
    struct Case {
        int uses, change, wantedMax, wantedUses, wantedChange;
    };
    for (const Case& wanted : {Case{2, -5, 0, 0, -3}, Case{3, 2, 5, 5, 2}, Case{1, -1, 2, 1, -1}}) {
        GamePetInfo pet;
        pet.remainCount = wanted.uses;
        EXPECT_EQ(pet.ChangeMaxRemain(wanted.change), wanted.wantedChange);
        EXPECT_EQ(pet.maxRemainCount, wanted.wantedMax);
        EXPECT_EQ(pet.remainCount, wanted.wantedUses);
    }
}

TEST_F(RunTest, AnUpgradedCardCostsWhatItsNewLevelDoes) {
    AddCards({{"Strike", {{"Cost", "2|1"}, {"Damage", "6|8"}}}}, "|Damage|");
    GameRoleInfo role;
    role.cardInfos.push_back(MakePtr<GameCardInfo>("Strike", 0, nullptr));
    role.UpgradeCard(GameCardInfo("Strike", 1, nullptr));
    EXPECT_EQ(role.cardInfos[0]->cost, 1);
    EXPECT_EQ(role.cardInfos[0]->GetDescribe(), "8");
}

TEST_F(RunTest, ABrokenRunOrAccountLeavesTheOldOne) {
    AddCards({{"Strike", {}}}, "");
    auto run = MakePtr<GameData>();
    run->mapRuntimeData = nullptr;
    run->roleInfo = MakePtr<GameRoleInfo>();
    Player::SetGameData(run);
    auto account = MakePtr<UserData>();
    Player::SetUserData(account);

    EXPECT_THROW(Player::SetGameData(MakePtr<GameData>()), Error);  // nobody plays it
    auto noMap = MakePtr<GameData>(*run);
    noMap->mapRuntimeData = MakePtr<MapRuntimeData>();
    noMap->mapRuntimeData->mapSettingFile = "../Nonsense";
    EXPECT_THROW(Player::SetGameData(noMap), Error);
    EXPECT_EQ(Player::GetGameData(), run);

    auto unknownCard = MakePtr<UserData>();
    unknownCard->cards = {MakePtr<GameCardInfo>()};
    unknownCard->daiyTaskInfos = {MakePtr<DailyTaskInfo>()};
    Player::SetUserData(unknownCard);
    EXPECT_TRUE(Player::GetUserData()->cards.empty()) << "only the unknown card is dropped";
    EXPECT_TRUE(Player::GetUserData()->daiyTaskInfos.empty());
}

TEST_F(RunTest, AnAchievementShowsItsHighestStage) {
    struct Case {
        std::vector<bool> stages;
        int wanted;
    };
    for (const Case& wanted :
         {Case{{}, 0}, Case{{false}, 1}, Case{{true}, 1}, Case{{false, false, false}, 0},
          Case{{true, false, false}, 1}, Case{{true, false, true}, 3}, Case{{true, true}, 2}}) {
        PlayerAchievementData data;
        data.completeStateArray = wanted.stages;
        EXPECT_EQ(data.GetNowProgressIndex(), wanted.wanted);
    }
}

TEST_F(RunTest, TasksAreFinishedAtTheirCount) {
    AddTable<DailyTaskDataGenerate>("DailyTaskData", {{"Win", {{"MaxCount", "3"}}}});
    UserData account;
    EXPECT_FALSE(account.IsHaveFinishTask());
    account.daiyTaskInfos = {MakePtr<DailyTaskInfo>("Win")};
    account.GetDailyTaskInfo("Win")->currentCount = 2;
    EXPECT_FALSE(account.IsHaveFinishTask());
    account.GetDailyTaskInfo("Win")->currentCount = 3;
    EXPECT_TRUE(account.IsHaveFinishTask());
}

TEST_F(RunTest, RewardsOfAnUnknownKindAreLeftOut) {
    const auto changed =
        UserRewardData::RewardDataChange({MakePtr<GameRewardData>(GameRewardData{"relic", "Lamp", 2, ""}),
                                          MakePtr<GameRewardData>(GameRewardData{"Relic", "Lamp", 2, ""})});
    ASSERT_EQ(changed.size(), 1u);
    EXPECT_EQ(changed[0]->rewardType, UserRewardType::Relic);
    EXPECT_EQ(changed[0]->key, "Lamp");
}
