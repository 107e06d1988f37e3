/*
 * Turns the server's records about rooms, map steps, revives and card offers into changes of the
 * run and targets of the flow. OnCreate subscribes everything: most records reach an overload of
 * Apply through RunMirror, while the role changes go through FollowRoleChanges, which also queues
 * them for the effect window. Some overloads only set the target and others move there, so a move
 * leads to whatever target was set last. OnEnterStatus then shows the map from the stored run. The
 * story and card choice helpers read that same run, so they follow what the records have changed.
 */
#include "game/flow/run/GameStatus.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/Window.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/flow/run/RoleChanges.h"
#include "game/flow/run/RunRequests.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/SafeAdd.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/RunRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/RunRows.h"
#include "game/model/run/GameTempData.h"
#include "game/model/run/RunMirror.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/changes/ShowEffectWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/map/MapWindow.h"
#include "game/run/story/ShowDifficultyEffectWindow.h"
#include "game/run/story/StartPresentWindow.h"
#include "game/run/story/StoryTalkWindow.h"

namespace {

using Target = GameFlowTargetType;

// Levels count from 0, so within a chapter they run 0, 1, 2.
constexpr int c_levelsInChapter = 3;

// --- The start of a room

void Apply(GameData& run, const FightStart2Client& e) {
    Logger::Log("OnFightStart");
    run.fightData = e.fightData;
    CardDescriptionManager::ClearNewCardDescribe();  // the ids of the last fight's cards are used again
    GameFlowController::SetTaget(Target::Fight);
}

void Apply(GameData& run, const ShopStart2Client& e) {
    run.shopInfo = e.shopInfo;
    GameFlowController::SetTaget(Target::Shop);
}

void Apply(GameData& run, const BonfireStart2Client& e) {
    run.bonfireData = e.bonfireData;
    GameFlowController::SetTaget(Target::Bonfire);
}

void Apply(GameData& run, const TreasureChestStart2Client& e) {
    Logger::Warning("OnTreasureStart");
    // The run keeps a pointer, and the record arrives only as a reference, so it gets a copy of
    // its own.
    run.treasureChestData = MakePtr<TreasureChestStart2Client>(e);
    // Only raised here, never lowered: a chest without that state leaves the flag as it was.
    // FightNode reads it to choose between chest and fight.
    if (e.bossTreasureChestRewardState) run.inBossTreasureChestReward = true;
    GameFlowController::SetTaget(Target::TreasureChest);
}

// An event that turns out to be another kind of room is followed by that room's own record.
void Apply(GameData& run, const EventStart2Client& e) {
    // Stored before the call below, because IntoEvent takes no argument and reads the event back
    // from the player's run.
    run.eventData->eventRuntimeData = e.eventRuntimeData;
    if (e.eventRuntimeData->eventMapItemType == MapItemType::Event) MapNodeIntoRoomSystem::IntoEvent();
}

// --- Games inside a story event

void Apply(GameData& run, const MiniGameStart2Client& e) {
    // The game belongs to an event, so the run must already hold that event's runtime data.
    EventRuntimeData& event = *run.eventData->eventRuntimeData;
    event.miniGameData = e.content;
    event.miniGameDataBytes = e.contentBytes;
    GameFlowController::SetTaget(Target::MiniGame);
}

void Apply(GameData& run, const DialogInsertGame_Start2Client& e) {
    EventRuntimeData& event = *run.eventData->eventRuntimeData;
    event.insertGameType = e.insertGameType;
    event.instertGameKey = e.instertGameKey;
    // Sets no target of its own; the move goes to the one that was set last.
    GameFlowController::GoToTaget();
}

void Apply(GameData& run, const DialogInsertGame_End2Client&) {
    // With None, IntoEvent chooses the event itself again instead of a fight or a mini game.
    run.eventData->eventRuntimeData->insertGameType = DialogInsertGameType::None;
    GameFlowController::SetTaget(Target::Event);
}

// --- The way across the map

void Apply(GameData& run, const MapEnterNode2Client& e) {
    run.mapRuntimeData->currentPlayNode = e.nodeID;
    // Once a node is entered, the level no longer counts as new, and its story is not due any
    // more.
    run.newLevelState = false;
    GameFlowController::GoToTaget();
}

void Apply(GameData& run, const MapNodePass2Client& e) {
    Logger::Log(Concat("OnMapNodePass :", e.mapNodePassID));
    MapRuntimeData& map = *run.mapRuntimeData;
    // An id that the map doesn't know is not added to the passed nodes, yet topPassNode below
    // takes it all the same.
    if (MapDataUtils::GetMapNode(e.mapNodePassID)) map.passNodeIDs.push_back(e.mapNodePassID);
    // No node is being played now. LeavePassedRoom tests for this value to tell that the server
    // has ended the room.
    map.currentPlayNode = -1;
    map.topPassNode = e.mapNodePassID;
}

void Apply(GameData& run, const NextLevelData2Client& e) {
    MapDataUtils::CreateMapNodes(*e.mapRuntimeData);  // first: if it fails, the old map stays
    run.mapRuntimeData = e.mapRuntimeData;
    // Wraps within the chapter: 0 becomes 1, 1 becomes 2, and 2 goes back to 0. The chapter itself
    // is not touched here.
    run.level = run.level < c_levelsInChapter - 1 ? run.level + 1 : 0;
    run.roleInfo->currentHp = run.roleInfo->maxHp;
    // Goes on counting where level wraps, so in endless mode it still rises when level falls from
    // 2 to 0.
    if (run.playModeType == GamePlayModeType::Endless) run.endlessLevel = SafeAdd(run.endlessLevel, 1);
    GameTempData::GetInstance().isNewNextLevel = true;
    run.newLevelState = true;
}

// --- Revives

bool IsFightStillShown() {
    // The flags of the ShowManager count only while the fight is the current status; otherwise the
    // answer is no without looking at them.
    if (!ApplicationStatusManager::IsCurrent<FightStatus>()) return false;
    const ShowManager& show = ShowManager::GetInsatnece();
    return !show.isFightEnd && !show.willFightEnd && !show.isDeathShown;
}

void Apply(GameData& run, const AskResurgence2Client& e) {
    run.resurgenceStateData->resurgenceNowData = e.data;
    // The target is set in both cases, but the move is made only if no fight is still being shown.
    // Otherwise the offer would cut off the fight on the screen.
    GameFlowController::SetTaget(Target::AskResurgence);
    if (IsFightStillShown())
        Logger::Log("ShowManager.Insatnece.GameEnd(FightResult.PlayerFailure)");
    else
        GameFlowController::GoToTaget();
}

void Apply(GameData& run, const ResurgencePlayer2Client& e) {
    // Without success the run stays as it is, offer included, and only the window closes.
    if (e.successState) {
        ResurgenceStateData& revives = *run.resurgenceStateData;
        revives.resurgenceTimes = SafeAdd(revives.resurgenceTimes, 1);
        // Ends the offer: while this is set, IntoRoom shows it again and RunRequests counts a
        // revive request as due.
        revives.resurgenceNowData = nullptr;
        run.roleInfo->ChangeHP(run.roleInfo->maxHp);
        if (const auto bar = UIManager::GetUI<GamePlayerStateWindow>()) bar->UpdateGameUIValue();
    }
    AskResurgenceWindow::CloseWindow();
}

// --- Services: cards to choose from

void OpenCardChoice(const GameServiceData& service) {
    // The callback sends the choice but leaves serviceData alone. That is cleared only when the
    // server confirms, so whatever waits for the choice waits for the answer too.
    const CardContainer::ChooseCallBack send = [](bool, const CardContainer::Cards& chosen) {
        SendRecord(GameServiceSelectCards2Server{chosen});
        CardContainer::GetInstance()->ReceiveManyItems();
    };
    CardContainer::GetInstance()->InitManyCard(service.cardInfos, send, service.selectNumber, true,
                                               PriceType::None, CardContainer::ManyCardType::Normal);
    CardContainer::GetInstance()->NameOffer(service.serviceType);
}

void Apply(GameData& run, const GameServiceSelectCards2Client& e) {
    run.serviceData = e.serviceData;
    // In the main menu it waits; the map offers it when the run goes on.
    if (!ApplicationStatusManager::IsHeadingTo<MainStatus>()) OpenCardChoice(*e.serviceData);
}

void Apply(GameData& run, const GameServiceComplete2Client&) {
    // Lets the routines of AfterCardChoice go on, since they poll this pointer, and keeps the map
    // from offering the same cards again.
    run.serviceData = nullptr;
}

// Followed through RunMirror rather than FollowRoleChanges, so this change is not queued for the
// effect window.
void Apply(GameData& run, const GeneralRecoverCardAllLossCount2Client& e) {
    RoleChanges::Apply(*run.roleInfo, e);
}

// The record type picks the matching overload of Apply. The name is looked up where this template
// stands, so a new overload has to be declared above it.
template <class... Records>
void Follow() {
    (RunMirror::Follow<Records>(&Apply), ...);
}

}  // namespace

template <class... Records>
void GameStatus::FollowRoleChanges() {
    (GlobalEvent::AddTypeEvent<Records>([this](const Ptr<Records>& e) {
         const Ptr<GameData> run = Player::GetGameData();
         // Without a run there is nothing to change, and the window gets no record either.
         if (!run) return;
         // The run changes before the record is queued, so it is up to date by the time the window
         // shows the effect.
         RoleChanges::Apply(*run->roleInfo, *e);
         showEffectWindow->AddQueueData(e);
     }),
     ...);
}

void GameStatus::FollowDifficultyEffects() {
    GlobalEvent::AddTypeEvent<GameSelectDefficultyEffect2Client>(
        [this](const Ptr<GameSelectDefficultyEffect2Client>& e) {
            effectsDatas = e->effects;
            isOpenShowDifficultyEffectWindow = true;
        });
}

void GameStatus::OnCreate() {
    // Comes before the subscriptions, because their handlers use this window as soon as a record
    // arrives.
    showEffectWindow = ShowEffectWindow::GetOrOpen();
    Follow<FightStart2Client, ShopStart2Client, BonfireStart2Client, TreasureChestStart2Client,
           EventStart2Client, MiniGameStart2Client, DialogInsertGame_Start2Client,
           DialogInsertGame_End2Client, MapEnterNode2Client, MapNodePass2Client, NextLevelData2Client,
           AskResurgence2Client, ResurgencePlayer2Client, GameServiceSelectCards2Client,
           GameServiceComplete2Client, GeneralRecoverCardAllLossCount2Client>();
    // Each type listed here needs an overload in RoleChanges; one that is missing from the list is
    // neither applied nor shown by this status.
    FollowRoleChanges<GeneralHPChange2Client, GeneralMaxHPChange2Client, GeneralMoneyChange2Client,
                      GeneralStrengthChange2Client, GeneralWisdomChange2Client, GeneralSkillChange2Client,
                      GeneralRelicChange2Client, GeneralCardsChange2Client, GeneralUpgradeCard2Client,
                      GeneralPetLevelUp2Client, GeneralPetRemainChange2Client,
                      GeneralPetMaxRemainChange2Client>();
    FollowDifficultyEffects();
    GlobalEvent::AddTypeEvent<NewGameStart2Client>([] { toldMap = 0; });  // it may have the same map
}

// Takes up what was left over while another status was current: an open card offer, a start
// present, the difficulty effects. The empty record given to HoldsBack is enough, as that request
// has no subject and its content is never read.
void GameStatus::OnEnterStatus() {
    const Ptr<GameData> run = Player::GetGameData();
    if (!run) {
        Logger::Error("The map can't be shown: there is no run.");
        return ApplicationStatusManager::EnterStatus<MainStatus>();
    }
    // The answer to a choice may still be on its way.
    if (run->serviceData && !RunRequests::HoldsBack(GameServiceSelectCards2Server()))
        OpenCardChoice(*run->serviceData);
    AudioGroupSystem::Play("Map", 0.6f);
    OpenUI<MapWindow>();
    if (run->startPresentData) OpenUI<StartPresentWindow>();
    // The exchange lowers the flag while reading it, so the effects are shown on one entry only
    // and not each time the map opens again.
    if (std::exchange(isOpenShowDifficultyEffectWindow, false))
        OpenUI<ShowDifficultyEffectWindow>()->Init(effectsDatas);
}

// A missing run counts as a choice made, so a waiting routine ends when the run is gone.
static bool IsCardChoiceMade() {
    const Ptr<GameData>& run = Player::GetGameData();
    return !run || !run->serviceData;
}

// Takes the callback by value: the routine outlives the call that started it, and a reference
// could dangle after the first wait.
static Routine WaitForCardChoice(CallBack<> next) {
    co_await WaitUntil(&IsCardChoiceMade);
    next();
}

// With no offer open, next runs at once, inside this call; otherwise it runs later, from a routine
// started on the window.
void GameStatus::AfterCardChoice(const Ref<UIWindowBase>& window, const CallBack<>& next) {
    if (IsCardChoiceMade()) return next();
    window->StartRoutine(WaitForCardChoice(next));
}

bool GameStatus::IsStoryTalkDue() {
    const Ptr<GameData>& run = Player::GetGameData();
    // The seed tells a new map from one sent again. After the story of seed 41, a relogin may mark
    // the level as new, but the seeds match and nothing is due; a next map with seed 57 is due.
    return run && run->newLevelState && !run->startPresentData && run->mapRuntimeData->randomSeed != toldMap;
}

void GameStatus::OpenStoryTalkWindow() {
    if (!IsStoryTalkDue()) return;
    const Ptr<GameData> run = Player::GetGameData();
    // Both marks are set before the mode is checked, so in the other modes the story counts as
    // told although no window opens.
    run->newLevelState = false;
    toldMap = run->mapRuntimeData->randomSeed;
    if (run->playModeType != GamePlayModeType::Normal) return;
    // Chapter 2 is looked up under the key "2"; level counts from 0, so level 1 takes the second
    // talk of that chapter.
    const auto chapter = DataGenerateManager<ChapterGenerate>::GetData(std::to_string(run->chapter));
    StoryTalkWindow::OpenThisWindow(chapter->m_StoryTalkStart.at(size_t(run->level)));
}
