/*
 * Holds one pending target and turns it into a change of screen. SetTaget only stores it;
 * GoToTaget moves it to stateInTarget and hands it to GoTo, which enters a status, opens a window
 * or ends the run.
 */
#include "game/flow/run/GameFlowController.h"

#include "framework/ui/Window.h"
#include "framework/ui/camera/CameraFade.h"
#include "game/fight/FightStatus.h"
#include "game/flow/run/GameStatus.h"
#include "game/model/player/Player.h"
#include "game/model/run/GameTempData.h"
#include "game/run/bonfire/BonfireStatus.h"
#include "game/run/chest/TreasureChestStatus.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/end/WinWindow.h"
#include "game/run/event/EventStatus.h"
#include "game/run/minigames/MiniGameStatus.h"
#include "game/run/reward/RewardItemWindow.h"
#include "game/run/shop/ShopStatus.h"

namespace {

template <class Status>
void Enter(bool isForced) {
    if (isForced)
        ApplicationStatusManager::ForceEnterStatus<Status>();
    else
        ApplicationStatusManager::EnterStatus<Status>();
}

// Always forced, whatever GoToTaget was told, so that one fight can follow another in the same
// status. The argument is false from fight to fight and true from elsewhere.
void EnterFight() {
    const bool isFighting = ApplicationStatusManager::IsCurrent<FightStatus>();
    ApplicationStatusManager::ForceEnterStatus<FightStatus>(!isFighting);
}

void OpenReward() {
    const Ref<IApplicationStatus> status = ApplicationStatusManager::GetCurrentAppStatus();
    // The reward opens over the current status, and a window that is already open is kept.
    if (!status->IsUIOpen<RewardItemWindow>()) status->OpenUI<RewardItemWindow>();
}

// Without a fade the offer opens at once. Otherwise the end of the fade opens it. If that last
// callback has already passed, the timer finds the fade over after 0.1 seconds and opens it
// instead; during a longer fade the timer does nothing.
void OfferRevive() {
    if (!CameraFade::IsFading()) return GameFlowController::OpenAskResurgenceWindow();
    CameraFade::FadeCompleteCallBack += &GameFlowController::OpenAskResurgenceWindow;
    // A fade counts as running for one frame after its last callback.
    Timer::DelayCallBack(0.1f, [] {
        if (!CameraFade::IsFading()) GameFlowController::OpenAskResurgenceWindow();
    });
}

void EndRun() {
    const Ptr<GameData> run = Player::GetGameData();
    if (!run) return Logger::Error("There is no run to end.");
    GameTempData& temp = GameTempData::GetInstance();
    LoseWindow::OpenWindow(temp.passAllLevel);
    // The request for a new run of the same kind is copied from the old run, so it has to be made
    // before SetGameData drops that run.
    temp.newGameStart2ServerMsg =
        MakePtr<NewGameStart2Server>(run->chapter, run->levelDifficuly, run->playModeType,
                                     run->roleInfo->professionType, run->activityModeType, run->activityKey);
    Player::SetGameData(nullptr);
    // Reset only after LoseWindow has been given the value, so that it does not carry over into
    // the next run.
    temp.passAllLevel = false;
}

void GoTo(GameFlowTargetType target, bool isForced) {
    using enum GameFlowTargetType;
    switch (target) {
        // Reached when GoToTaget is called with nothing pending.
        case None:
            return;
        case Map:
            return Enter<GameStatus>(isForced);
        case Fight:
            return EnterFight();
        case Reward:
            return OpenReward();
        case TreasureChest:
            return Enter<TreasureChestStatus>(isForced);
        case Event:
            return Enter<EventStatus>(isForced);
        case MiniGame:
            return Enter<MiniGameStatus>(isForced);
        case Bonfire:
            return Enter<BonfireStatus>(isForced);
        case Shop:
            return Enter<ShopStatus>(isForced);
        case AskResurgence:
            return OfferRevive();
        case GameOver:
            return EndRun();
        case PlayerEscape:
            ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<WinWindow>();
    }
}

}  // namespace

void GameFlowController::SetTaget(GameFlowTargetType newTarget) {
    target = newTarget;
    Logger::Warning("SetTaget :" + EnumName(target));
}

// With Shop pending, stateInTarget becomes Shop and target None; if entering the shop sets Map,
// Map stays pending for the next call.
void GameFlowController::GoToTaget(bool isForced) {
    // Cleared first: the screen that opens may set the next target.
    stateInTarget = std::exchange(target, GameFlowTargetType::None);
    Logger::Warning("GoToTaget :" + EnumName(stateInTarget));
    GoTo(stateInTarget, isForced);
}

void GameFlowController::OpenAskResurgenceWindow() {
    // Taken off again, so that later fades do not bring up the offer.
    CameraFade::FadeCompleteCallBack -= &GameFlowController::OpenAskResurgenceWindow;
    // The offer may have been withdrawn while the screen was fading.
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run || !run->resurgenceStateData->resurgenceNowData) return;
    // The fade's callback and the timer can both lead here; the second one finds the window and
    // opens no other.
    if (!UIManager::GetUI<AskResurgenceWindow>()) UIManager::OpenUIWindow<AskResurgenceWindow>();
}
