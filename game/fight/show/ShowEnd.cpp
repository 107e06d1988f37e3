// Turns, and how a fight begins and ends. Delayed steps belong to the stage, so they lapse when it is left.

#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/flow/run/GameFlowController.h"
#include "game/model/cards/CardDescriptionManager.h"
#include "game/model/map/MapDataUtils.h"
#include "game/model/player/Player.h"
#include "game/model/records/FightRecords.h"
#include "game/model/rows/RunRows.h"
#include "game/run/end/WinWindow.h"
#include "game/run/guide/EventGuideData.h"
#include "game/run/story/StoryTalkWindow.h"

namespace {

// A fight may end inside this delay, which is why the callback in GetTurn checks isFightEnd.
constexpr float c_turnStartDelay = 0.9f;
constexpr float c_leaveDelay = 1;

}  // namespace

// Of the TurnStart events just the one with index 0 counts: it starts the turn in the fight window
// after c_turnStartDelay, while index 1 does nothing here.
void ShowManager::GetTurn(const TurnAnimEvent& e) {
    if (e.turnAnimType == TurnAnimType::FightStart) {
        FightStart();
    } else if (e.turnAnimType == TurnAnimType::TurnStart && e.turnIndex == 0) {
        Timer::DelayCallBack(fightScene.get(), c_turnStartDelay, [this] {
            if (!isFightEnd) GetFightWindow()->TurnStart();
            Logger::Warning("回合开始=====");
        });
    } else if (e.turnAnimType == TurnAnimType::FightEnd) {
        // This only schedules the leave for a second later, so FightEnd still runs before
        // LeaveFight.
        ShowGameEnd(e);
        FightEnd();
        if (fightWindow) fightWindow->ResetActionPoints();
    }
}

void ShowManager::FightStart() {
    isFightEnd = false;
    CardContainer::GetInstance()->SetCanDrawCard(true);
}

void ShowManager::FightEnd() {
    GlobalEvent::DispatchEvent(std::string(GuideEventConst::FightFinish));
    isFightEnd = true;
    CardContainer::GetInstance()->SetCanDrawCard(false);
    CardDescriptionManager::ClearNewCardDescribe();
}

// A result can arrive when there is no run or no fight data; it is then ignored.
void ShowManager::OnGameResult(const Ptr<GameFightFinished2Client>& e) {
    Logger::Log("OnGameResult");
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run || !run->fightData) return;
    run->fightData->endGameState = true;
    GameEnd(e->fightResult);
}

// Queues the end instead of showing it at once, so that it is played as an event like the others.
// The group is maxAnimIndex + 1: at 7, the end event and the control event both carry 8. Drawing
// stops right away, without waiting for the queue.
void ShowManager::GameEnd(FightResult result) {
    CardContainer::GetInstance()->SetCanDrawCard(false);
    const auto end = MakePtr<TurnAnimEvent>();
    const auto control = MakePtr<AnimControlEvent>();
    end->turnAnimType = TurnAnimType::FightEnd;
    end->fightResult = result;
    end->animGroup = control->animGroup = maxAnimIndex + 1;
    AddAnimQueue(end);
    UpdateNowAnimGroup(control);
    willFightEnd = true;
    Logger::Warning(Concat("-------结算塞入队列---", end->animGroup));
}

void ShowManager::ShowGameEnd(const TurnAnimEvent& e) {
    CardContainer::GetInstance()->SetCanDrawCard(false);
    // The result is copied into the callback because e is a reference that may be gone by the time
    // it runs.
    Timer::DelayCallBack(fightScene.get(), c_leaveDelay,
                         [this, result = e.fightResult] { LeaveFight(result); });
}

// Each result takes its own way out. An escape opens the win window and hides the player, anything
// else but a win goes to the pending target, and a win goes through FightEndGoTo, with a story
// talk in front when the map's final item of a normal run has one.
void ShowManager::LeaveFight(FightResult result) {
    CardContainer::GetInstance()->Relese();
    if (result == FightResult::PlayerEscape) {
        ApplicationStatusManager::GetCurrentAppStatus()->OpenUI<WinWindow>();
        CloseFightWindow();
        return ShowPlayer(false);
    }
    // After a loss the pending target is the revive offer or the end of the run.
    if (result != FightResult::PlayerWin) return GameFlowController::GoToTaget();

    const GameData& run = *Player::GetGameData();
    if (run.playModeType != GamePlayModeType::Normal || !MapDataUtils::IsMapItemFinalItem())
        return FightEndGoTo();
    const auto chapter = DataGenerateManager<ChapterGenerate>::GetData(std::to_string(run.chapter));
    // A chapter with 2 end talks has them for levels 0 and 1; level 2 goes straight on. A negative
    // level would turn huge in the cast and go straight on too.
    if (size_t(run.level) >= chapter->m_StoryTalkEnd.size()) return FightEndGoTo();
    CloseFightWindow();
    TalkWindow::CloseAll();  // the boss has said his last words there, and speaks on in the talk
    StoryTalkWindow::OpenThisWindow(
        chapter->m_StoryTalkEnd[run.level], [this](int) { FightEndGoTo(); },
        fightScene->fightData->randomMonsterKey);
}

void ShowManager::FightEndGoTo() {
    CloseFightWindow();
    CardContainer::GetInstance()->Relese();
    // A fight inside a story event has no reward whose end would drop its data.
    if (GameFlowController::GetCurrentTarget() == GameFlowTargetType::Event)
        Player::GetGameData()->fightData = nullptr;
    GameFlowController::GoToTaget();
}

void ShowManager::CloseFightWindow() {
    // GetFightWindow fills fightWindow when it is null, so the member can be used right after the
    // check.
    if (GetFightWindow()) fightWindow->Close();
}

void ShowManager::AskResurgence() {
    Timer::DelayCallBack(fightScene.get(), c_leaveDelay, [this] {
        // A relic may have brought the player back; then the pending target is for the end of the fight.
        if (!fightScene->playerView->characterData->GetIsDie()) return;
        // Asked before GoToTaget, so that it tells whether a target was pending beforehand. A
        // Resurgence event clears the flag again.
        isDeathShown = !GameFlowController::IsHaveTarget();
        GameFlowController::GoToTaget();
    });
}

void ShowManager::ShowPlayer(bool isShown) {
    for (const Ref<CharacterViewBase>& view : fightScene->characterList) {
        if (view->characterData->camp != Camp::Player) continue;
        if (const auto window = FindStatusWindow(view->characterData)) UIManager::HideUI(window);
        view->GetGameObject()->SetActive(isShown);
    }
}
