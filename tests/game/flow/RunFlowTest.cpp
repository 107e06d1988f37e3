/*
 * Feeds room data and server records into a run and checks where the flow leads, with odd input as
 * well as normal input. SetUp enters the main menu first and then gives the player a small run.
 * That run is shared with the fixture, so a test changes the run member and the game code sees it
 * at once.
 */
#include "framework/data/language/LanguageManager.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/flow/run/RoleChanges.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/ModelHooks.h"
#include "game/model/records/RoomRecords.h"
#include "game/run/event/DialogGameUtils.h"
#include "game/run/minigames/MiniGameStatus.h"
#include "tests/game/flow/FlowFixture.h"

class RunFlowTest : public FlowFixture {
protected:
    void SetUp() override {
        FlowFixture::SetUp();
        Player::user->nickName = "Wanderer";
        ApplicationStatusManager::EnterStatus<MainStatus>(false);
        run->roleInfo = MakePtr<GameRoleInfo>();
        run->mapRuntimeData = MakeMap();
        run->eventData->eventRuntimeData = MakePtr<EventRuntimeData>();
        // The same object, not a copy. It is set last, when role, map and event data are in place.
        Player::SetGameData(run);
    }
    // Makes a new map at each call, so the next level in a test does not share its data with the
    // first.
    static Ptr<MapRuntimeData> MakeMap() {
        const auto map = MakePtr<MapRuntimeData>();
        map->mapSettingFile = "MapSetting_0";
        map->levelBossKey = "Jungle_1";
        return map;
    }

    const Ptr<GameData> run = MakePtr<GameData>();
};

TEST_F(RunFlowTest, AnEventLeadsToWhatItHasBecome) {
    using Target = GameFlowTargetType;
    using Insert = DialogInsertGameType;
    // One row per situation: the room type, what a dialogue has inserted, and whether a boss chest
    // is still waiting, with the target that must follow.
    struct Case {
        MapItemType room;
        Insert insert;
        bool isChestPending;
        Target target;
    };
    // For an event room the insert decides, and a waiting chest goes before the fight. Other rooms
    // lead to their own target. A number outside the enum leads to None.
    for (const Case& each : {Case{MapItemType::Event, Insert::None, false, Target::Event},
                             Case{MapItemType::Event, Insert::miniGame, false, Target::MiniGame},
                             Case{MapItemType::Event, Insert::Fight, false, Target::Fight},
                             Case{MapItemType::Event, Insert::Fight, true, Target::TreasureChest},
                             Case{MapItemType::Shop, Insert::None, false, Target::Shop},
                             Case{MapItemType::LittleBoss, Insert::None, false, Target::Fight},
                             Case{static_cast<MapItemType>(99), Insert::None, false, Target::None}}) {
        // Cleared in each round, so a case that sets no target cannot pass with the one from the
        // case before.
        GameFlowController::SetTaget(Target::None);
        run->eventData->eventRuntimeData->eventMapItemType = each.room;
        run->eventData->eventRuntimeData->insertGameType = each.insert;
        run->inBossTreasureChestReward = each.isChestPending;
        MapNodeIntoRoomSystem::IntoEvent();
        EXPECT_EQ(EnumName(GameFlowController::GetCurrentTarget()), EnumName(each.target));
    }
}

TEST_F(RunFlowTest, OddRecordsLeaveASoundRun) {
    run->level = 2;
    run->playModeType = GamePlayModeType::Endless;
    run->roleInfo->maxHp = 50;
    const auto next = MakePtr<NextLevelData2Client>();
    next->mapRuntimeData = MakeMap();
    Receive(next);
    // In endless mode the next level puts level back from 2 to 0, counts endlessLevel to 1 and
    // heals the role to its maximum of 50.
    EXPECT_EQ(std::tuple(run->level, run->endlessLevel, run->roleInfo->currentHp), std::tuple(0, 1, 50));

    const auto offTheMap = MakePtr<MapNodePass2Client>();
    offTheMap->mapNodePassID = 9999;
    Receive(offTheMap);
    EXPECT_THAT(run->mapRuntimeData->passNodeIDs, testing::IsEmpty());
    // A node that the map does not have is not listed as passed, but it is still remembered as the
    // top node.
    EXPECT_EQ(run->mapRuntimeData->topPassNode, 9999);

    GeneralMaxHPChange2Client negative;
    // The record carries the new maximum, not a difference: 50 less 5 would be 45. Below zero it
    // becomes 0, while currentHp is taken as sent, even above that maximum.
    negative.maxHP = -5;
    negative.currentHp = 3;
    RoleChanges::Apply(*run->roleInfo, negative);
    EXPECT_EQ(std::pair(run->roleInfo->maxHp, run->roleInfo->currentHp), std::pair(0, 3));

    watch.Allow("there is no run");
    Player::SetGameData(nullptr);
    // Without a run the shop record sets no target, and entering GameStatus leads back to the main
    // menu within two seconds.
    Receive(MakePtr<ShopStart2Client>());
    EXPECT_FALSE(GameFlowController::IsHaveTarget());
    ApplicationStatusManager::ForceEnterStatus<GameStatus>(false);
    Run(2);
    EXPECT_EQ(Current(), "MainStatus");
}

TEST_F(RunFlowTest, AMiniGameThatCannotBeLoadedIsLeft) {
    std::vector<std::string> sent;
    // Keeps only the type of each message, in place of sending it.
    ModelHooks::SendMessage = [&](const std::string& type, const std::string&) { sent.push_back(type); };
    watch.Allow("mini-game");
    run->eventData->eventRuntimeData->insertGameType = DialogInsertGameType::miniGame;
    // Two keys that cannot be loaded as a mini-game. Each must tell the server exactly once that
    // the player leaves, so the run does not wait for a game that never starts.
    for (const char* key : {"../MiniGame_ClickGame", "Event_Idol"}) {
        run->eventData->eventRuntimeData->instertGameKey = key;
        ApplicationStatusManager::ForceEnterStatus<MiniGameStatus>(false);
        // Empties the list for the next key, so a late second message would show up there.
        EXPECT_THAT(std::exchange(sent, {}), testing::ElementsAre("MiniGameLeave2Server")) << key;
    }
    // The hook refers to the local list and must not outlive it.
    ModelHooks::SendMessage = {};
}

// The first insert has no key and is skipped, so the second fills the first placeholder. With
// isLangKey off, "7" is used as plain text and wrapped in its colour.
TEST_F(RunFlowTest, InsertsWithoutAKeyTakeNoPlaceholder) {
    InsertLangusgeText number;
    number.langKey = "7";
    number.isLangKey = false;
    number.color = "red";
    EXPECT_EQ(DialogGameUtils::GetLanguageContent("UI/Tips/Chapter", {InsertLangusgeText(), number}),
              Localize("UI/Tips/Chapter", {"<color=red>7</color>"}));
}
