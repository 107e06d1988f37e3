/*
 * Closes two windows of the last session, then empties queues, statuses, requests and caches, and
 * last clears the static data of Player. Player::user doubles as the mark that there is something
 * to forget, so a second call in a row returns at once.
 */
#include "game/flow/ForgetPlayer.h"

#include "framework/core/ApplicationStatusManager.h"
#include "framework/ui/UIManager.h"
#include "game/cards/hand/CardContainer.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/GameStatus.h"
#include "game/flow/run/RunRequests.h"
#include "game/flow/services/ADManager.h"
#include "game/flow/services/AnnouncementController.h"
#include "game/meta/collection/CollectWindow.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/player/Player.h"
#include "game/model/run/GameTempData.h"
#include "game/run/changes/ShowEffectWindow.h"
#include "game/run/end/AskResurgenceWindow.h"
#include "game/run/end/LoseWindow.h"
#include "game/run/guide/GuideSyetem.h"

template <class Window>
static void CloseIfOpen() {
    if (const Ref<Window> window = UIManager::GetUI<Window>()) UIManager::CloseUIWindow(window, false);
}

void ForgetPlayer() {
    if (!Player::user) return;
    CloseIfOpen<LoseWindow>();
    CloseIfOpen<AskResurgenceWindow>();
    CardContainer::GetInstance()->ReceiveManyItems();
    ShowEffectWindow::GetOrOpen()->ClearQueue();
    GuideSyetem::GetInstance().ForgetPlayer();

    ApplicationStatusManager::GetStatus<MainStatus>()->ForgetPlayer();
    ApplicationStatusManager::GetStatus<GameStatus>()->ForgetPlayer();
    RunRequests::Forget();
    // Drops the pending target, so that a later GoToTaget does not enter a screen of the old run.
    GameFlowController::SetTaget(GameFlowTargetType::None);
    AnnouncementController::ClearCache();
    ADManager::ForgetRequest();
    CardDescriptionManager::ClearNewCardDescribe();
    CollectWindow::ReSetNewPlayer();
    // Assigns a fresh object over the shared one: each field returns to its default, while
    // references to the instance stay valid.
    GameTempData::GetInstance() = {};

    // The player goes after the steps above, so whatever they call can still read him.
    Player::user = nullptr;
    Player::SetUserData(nullptr);
    Player::SetGameData(nullptr);
    Player::showProbability = false;
    Player::weeklyChallengeConfig = nullptr;
    Player::activityDatas.clear();
}
