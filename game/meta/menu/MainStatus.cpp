/*
 * Fills the main menu on each arrival, and sets up once the listeners that serve the whole
 * process. OnCreate binds server records, errors, quitting and signing out to their handlers;
 * arriving opens the menu's windows and then starts queueData, whose pop-ups follow one another.
 * isRunWaiting and runReply belong to the start of a run: OnUpdate looks for a run that came by
 * another way than the awaited reply, and leaving or signing out clears both. Achievements are
 * passed to the platform from here too, without touching the menu's state.
 */
#include "game/meta/menu/MainStatus.h"

#include <algorithm>

#include "base/MemoryReserve.h"
#include "engine/input/Keyboard.h"
#include "framework/core/ApplicationStatusManager.h"
#include "framework/data/tables/DataGenerateManager.h"
#include "framework/resources/MemoryInfo.h"
#include "framework/ui/UISystemEvent.h"
#include "framework/ui/audio/AudioGroupSystem.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/util/ApplicationCallbacks.h"
#include "framework/util/Platform.h"
#include "framework/util/time/Timer.h"
#include "game/fight/FightStatus.h"
#include "game/flow/LoginGameController.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainMenuWindow.h"
#include "game/meta/progress/AchievementInformWindow.h"
#include "game/meta/start/LoginStatus.h"
#include "game/model/player/Player.h"
#include "game/model/player/PlayerMirror.h"
#include "game/model/records/CollectionRecords.h"
#include "game/model/records/ProgressRecords.h"
#include "game/model/rows/ProgressRows.h"
#include "game/model/run/GameTempData.h"
#include "game/model/run/RunMirror.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/changes/ShowEffectWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/event/EventStatus.h"
#include "platform/sdk/AchievementService.h"
#include "platform/sdk/SDKManager.h"

namespace {

constexpr float c_menuLoadedAfter = 3;

// A run leaves holes in the heap, and so does the loading of the menu's pictures.
void TidyTheHeap() {
    // The timer is not tied to the status, so it can fire after the menu has been left.
    if (!MainStatus::GetIfCurrent()) return;  // the next screen is being loaded already
    // The collection goes first, so that the reserve is fetched after the garbage has been given
    // back.
    MemoryInfo::gc_Collect();
    MemoryReserve::Fetch(32);  // for the next screen
}

// --- The platform's achievements have one entry for each stage.

void ReportAchievement(const std::string& key, int stage, double progress) {
    // The entry's name is the key with the stage, counted from 0: stage 2 of "abc" is "abc_2".
    AchievementService::ReportProgress(Concat(key, "_", stage), progress);
}

// Without a sign-in to the platform the list is dropped, not kept for later.
void ReportAllAchievements(const Ptr<AskAchivemenDatas2Client>& e) {
    if (!AchievementService::IsSignedIn()) return;
    for (const Ptr<PlayerAchievementData>& data : e->achievementDatas) {
        const auto& goals = DataGenerateManager<AchievementDataGenerate>::GetData(data->key)->m_Time;
        // With goals 10 and 50 and a progress of 25, stage 0 gives 250, cut to 100, and stage 1
        // gives 50. A goal of 0 counts as reached, which also avoids dividing by it. The factor
        // 100.0 keeps the division from being one of integers.
        for (size_t stage = 0; stage < goals.size(); ++stage)
            ReportAchievement(
                data->key, int(stage),
                goals[stage] > 0 ? std::min(100.0, data->progress * 100.0 / goals[stage]) : 100);
    }
}

// Reports the one stage that has just been completed; its index becomes the suffix unchanged.
void ReportStage(const Ptr<AchievementAction2Client>& e) {
    if (AchievementService::IsSignedIn()) ReportAchievement(e->data->key, e->completeStateIndex, 100);
}

}  // namespace

// --- Set up once

template <class... Records>
void MainStatus::ShowChangesOf() {
    (GlobalEvent::AddTypeEvent<Records>([this](const Ptr<Records>& e) { showEffectWindow->AddQueueData(e); }),
     ...);
}

void MainStatus::OnCreate() {
    PlayerMirror::Init();
    RunMirror::Init();
    PlayerMirror::OnNewCard += &CollectWindow::ReSetNewPlayer;
    // Adds one listener for each record type. They read showEffectWindow when a record arrives,
    // not now, so it may be filled further down, but before the first such record.
    ShowChangesOf<UserCoinChange2Client, UserDebrisChange2Client, UserCardPackage2Client,
                  UserGeneralUnlockCard2Client, UserCardLevelUp2Client, UserCardRemove2Client>();
    GlobalEvent::AddTypeEvent<AskAchivemenDatas2Client>(&ReportAllAchievements);
    GlobalEvent::AddTypeEvent<AchievementAction2Client>(&ReportStage);
    GlobalEvent::AddTypeEvent<NewGameStart2Client>({this, &MainStatus::OnNewGameStart});
    GlobalEvent::AddTypeEvent<GameOverData2Client>({this, &MainStatus::OnGameOver});
    GlobalEvent::AddTypeEvent<GameData2Client>({this, &MainStatus::OnGameData});
    // An error does not tell here what it refused, so both are tried. GoOnWithoutRun does nothing
    // unless a run is awaited and none has come; LeaveEndedRun checks for itself whether the
    // player is stuck after a run.
    GlobalEvent::AddTypeEvent<ErrorMessage>([this] {
        GoOnWithoutRun();
        LeaveEndedRun();
    });

    showEffectWindow = ShowEffectWindow::GetOrOpen();
    AchievementInformWindow::OpenWindow();
    AnnouncementController::OnAnnouncementMessage += {this, &MainStatus::OnAnnouncement};
    // Their listeners must be there before a run starts.
    ApplicationStatusManager::CreateStatus<GameStatus>();
    ApplicationStatusManager::CreateStatus<EventStatus>();
    ApplicationStatusManager::CreateStatus<FightStatus>();
    ApplicationCallbacks::s_OnApplicationQuit += &MainStatus::OnApplicationQuit;
    LoginGameController::OnUserLogout += {this, &MainStatus::ForgetPlayer};

    Logger::Log("====InitRealName===");
    GlobalEvent::AddTypeEvent<RealNameLimitEvent>({this, &MainStatus::OnRealNameLimit});
}

// Quitting before a sign-in finds no user, and then there is no logout to log.
void MainStatus::OnApplicationQuit() {
    if (Player::user) SDKManager::Log("PlayerLogout", {{"ID", Player::user->userID}});
}

// --- Arriving and leaving

void MainStatus::OnEnterStatus() {
    // Nothing below may run without user data, so the login takes over first.
    if (!Player::GetUserData()) return ApplicationStatusManager::EnterStatus<LoginStatus>();
    Logger::Log("主界面Window MainStatus=》OnEnterStatus");
    // Registered before the queue starts, so that the closing of its first window is noticed.
    // OnExitStatus takes it off again.
    UISystemEvent::RegisterAllUIEvent(UIEvent::OnClosed, {this, &MainStatus::OnCloseUIEvent});
    RequestModifyName2Server::SendMsg();
    LoseWindow::CloseWindow();
    AskResurgenceWindow::CloseWindow();
    OpenUI<MainMenuWindow>();
    GamePlayerStateWindow::OpenWindow();
    PlayAudioGroup("MainMenu");
    Timer::DelayCallBack(c_menuLoadedAfter, &TidyTheHeap);

    // Set on each arrival, because ForgetPlayer replaces the whole queue, this callback included.
    // It must be there before Next() is called.
    queueData.nextCallBack = {this, &MainStatus::QueueNextWindow};
    FillQueue();
    queueData.Next();
    RegisterGuides();
    // Cleared last, so that the steps above still find them as the sign-in left them. A later
    // return from a run finds them false.
    GameTempData::GetInstance().isNewLogin = false;
    GameTempData::GetInstance().isNewPlayer = false;
}

void MainStatus::OnExitStatus() {
    // After this a late time-out finds nothing waiting, and OnUpdate does not enter a run for a
    // menu that has been left.
    isRunWaiting = false;
    runReply.Stop();
    UISystemEvent::RemoveAllUIEvent(UIEvent::OnClosed, {this, &MainStatus::OnCloseUIEvent});
}

// Runs on each logout, whichever status is current. The next arrival fills the emptied queue
// again.
void MainStatus::ForgetPlayer() {
    queueData = {};
    isRunWaiting = isOpenRealNameWindow = false;
    runReply.Stop();
}

Ref<MainStatus> MainStatus::GetIfCurrent() {
    if (ApplicationStatusManager::IsSwitching()) return nullptr;
    // The cast gives null when the current status is of another type.
    return dynamic_cast<MainStatus*>(ApplicationStatusManager::GetCurrentAppStatus().Get());
}

void MainStatus::PlayAudioGroup(const std::string& name) {
    // The name is kept, so that a later call without one can bring back the menu's last group.
    if (!name.empty()) currentPlayAudioName = name;
    AudioGroupSystem::Play(currentPlayAudioName, 0.6f);
}

void MainStatus::OnUpdate() {
    // Shortcuts for authoring: E signs out, P and L open and close the waiting window.
    if (Platform::IsAuthoring()) {
        if (Keyboard::WentDown(Key::E)) LoginGameController::Logout();
        if (Keyboard::WentDown(Key::P)) WaitingAnimWindowWindow::Open("");
        if (Keyboard::WentDown(Key::L)) WaitingAnimWindowWindow::Close();
    }
    if (Keyboard::WentUp(Key::Escape)) {
        Logger::Warning("退出调用");
        SDKManager::QuitApplication();
    }
    // A reconnection has brought it.
    if (runReply.IsRunning() && Player::GetGameData()) EnterWaitingRun();
}
