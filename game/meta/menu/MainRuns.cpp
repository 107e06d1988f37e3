// How a run starts and ends. The first one starts behind the opening story, which is told to its end.

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "framework/ui/camera/CameraFade.h"
#include "framework/ui/dialogs/WaitingAnimWindowWindow.h"
#include "framework/util/ApplicationCallbacks.h"
#include "game/fight/FightStatus.h"
#include "game/fight/show/ShowManager.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/run/GameTempData.h"
#include "game/run/bar/GamePlayerStateWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/setup/StartAnimWindow.h"
#include "network/JsonMessageProcessingController.h"
#include "platform/sdk/SDKManager.h"

void MainStatus::OnNewGameStart(const Ptr<NewGameStart2Client>& e) {
    if (!Player::user) return;
    Logger::Log(Concat("OnNewGameStart==>>e.code:", e->code));
    if (e->code == 0 && !e->gameData) Logger::Error("A run has started without its data.");
    if (e->code != 0 || !e->gameData) {
        GoOnWithoutRun();
        return LeaveEndedRun();
    }
    Logger::Log("OnNewGameStart==>>");
    Player::SetGameData(e->gameData);
    if (ApplicationCallbacks::GetAppMode() == AppMode::Developing)
        statistics.Walk(e->gameData->mapRuntimeData->mapNodes);
    // The opening story is told to its end first.
    isRunWaiting = bool(UIManager::GetUI<StartAnimWindow>());
    if (isRunWaiting) return;
    runReply.Stop();
    ApplicationStatusManager::ForceEnterStatus<GameStatus>();
}

// A restart that the server refuses would leave the player on the last screen of the run that has ended.
void MainStatus::LeaveEndedRun() {
    const bool isSignedIn = bool(UIManager::GetUI<GamePlayerStateWindow>());
    if (isSignedIn && !Player::GetGameData() && !UIManager::GetUI<LoseWindow>())
        ApplicationStatusManager::EnterStatus<MainStatus>();
}

// In a fight the show ends it, and goes on from there. False when there is nothing to wait for.
bool MainStatus::EndFight(bool isWon) {
    if (!ApplicationStatusManager::IsCurrent<FightStatus>()) return false;
    ShowManager& show = ShowManager::GetInsatnece();
    if (show.isFightEnd || (show.willFightEnd && !isWon)) return false;
    if (!isWon) Logger::Log("ShowManager.Insatnece.GameEnd(FightResult.PlayerFailure)");
    show.GameEnd(isWon ? FightResult::PlayerWin : FightResult::PlayerFailure);
    return true;
}

void MainStatus::OnGameOver(const Ptr<GameOverData2Client>& e) {
    SDKManager::Log(e->passAllLevel ? "GamePass" : "GameGiveUp");
    AskResurgenceWindow::CloseWindow();
    Logger::Warning("战斗结算");
    if (!Player::GetGameData()) {
        Logger::Error("A run has ended, but there is none.");
        return;
    }
    Player::GetGameData()->settlementData = e->settlementData;
    GameTempData::GetInstance().passAllLevel = e->passAllLevel;
    GameFlowController::SetTaget(GameFlowTargetType::GameOver);
    if (!EndFight(e->passAllLevel)) GameFlowController::GoToTaget();
}

// --- The first run, behind the opening story

Ref<UIWindowBase> MainStatus::StartIntro() {
    const auto window = OpenUI<StartAnimWindow>();
    if (!window) return nullptr;
    SDKManager::Log("act_start_cutscene");
    window->InitAnim(c_StartAnim, false);
    isRunWaiting = true;
    // A player who quit in the middle of the first run goes on with it; a new one would replace it.
    if (!Player::GetGameData()) AskForFirstRun();
    return window;
}

void MainStatus::AskForFirstRun() {
    NewGameStart2Server tutorial;
    tutorial.chapter = -1;
    JsonMessageProcessingController::SendMessage(tutorial);
}

// After a reconnection without a run, the request was lost with the old connection.
void MainStatus::OnGameData(const Ptr<GameData2Client>& e) {
    if (isRunWaiting && !e->gameData) AskForFirstRun();
}

// The story has ended. Whoever skips it at once may be quicker than the server.
void MainStatus::EnterWaitingRun() {
    if (const Ptr<GameData>& run = Player::GetGameData()) {
        isRunWaiting = false;
        runReply.Stop();
        CameraFade::FadeOut(0.3f, nullptr, true);  // goes on from the story's black, not from the menu
        return MapNodeIntoRoomSystem::IntoRoom(
            MapDataUtils::GetMapNode(run->mapRuntimeData->currentPlayNode));
    }
    WaitingAnimWindowWindow::Open("");
    runReply.Start({this, &MainStatus::GoOnWithoutRun});
}

void MainStatus::GoOnWithoutRun() {
    if (Player::GetGameData() || !std::exchange(isRunWaiting, false)) return;
    runReply.Stop();
    if (UIManager::GetUI<StartAnimWindow>()) return;  // its end goes on with the queue
    WaitingAnimWindowWindow::Close();
    queueData.Next();
}
