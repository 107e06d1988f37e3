/*
 * Runs the client's side of a fight: entering builds the stage from the player's game data,
 * leaving takes it down, and the methods in between send the player's actions to the server. The
 * answers come back as global events, for which OnCreate listens. OnFightEvent applies them to the
 * data first and then hands them to the stage, if it shows the same fight. The reward events steer
 * the game flow on to the reward and then to the map. The target is remembered on leaving and
 * restored by KeepTarget on the next entry.
 */
#include "game/fight/FightStatus.h"

#include <algorithm>

#include "framework/ui/Window.h"
#include "game/cards/hand/CardContainer.h"
#include "game/dialogs/NetErrorCodeWindow.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/stage/CharacterViewBase.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/status/CharacterStatusWindow.h"
#include "game/flow/run/GameFlowController.h"
#include "game/flow/run/MapNodeIntoRoomSystem.h"
#include "game/meta/menu/MainStatus.h"
#include "game/model/fight/FightMirror.h"
#include "game/model/player/Player.h"
#include "game/model/records/FightRecords.h"
#include "game/model/records/LoginRecords.h"
#include "game/model/records/RoomRecords.h"
#include "game/model/records/SendRecord.h"
#include "game/model/rows/CardRows.h"
#include "game/run/guide/EventGuideData.h"
#include "game/run/reward/RewardItemWindow.h"

namespace {

int IdOf(const Ptr<FightCharacterBase>& target) {
    return target ? target->id : -1;
}

// Null outside of fights.
Ptr<FightData> FindFight() {
    // Asked anew for each event, because the member fightData is only set on entering the status
    // and may be out of date or null.
    return Player::GetGameData() ? Player::GetGameData()->fightData : nullptr;
}

}  // namespace

// --- Entry and exit

void FightStatus::OnCreate() {
    // Each type listed here gets its own OnFightEvent. A new kind of fight event has to be added,
    // or it reaches neither the data nor the show.
    ListenToFightEvents<PetAnimEvent, BuffAnimEvent, CardAnimEvent, CharacterAnimEvent, NumberChangeAnimEvent,
                        TrapAnimEvent, RelicAnimEvent, TurnAnimEvent, IntentionAnimEvent, AnimControlEvent,
                        SelectCardAnimEvent>();
    GlobalEvent::AddTypeEvent<OperationCanPut2Client>({this, &FightStatus::OnCanPut});
    GlobalEvent::AddTypeEvent<RewardItemData2Client>({this, &FightStatus::OnReward});
    GlobalEvent::AddTypeEvent<RewardComplete2Client>({this, &FightStatus::OnRewardComplete});
}

void FightStatus::OnEnterStatus() {
    // When this returns true, nothing is sent and no stage is built, so fightScene may be null in
    // OnExitStatus.
    if (MapNodeIntoRoomSystem::LeavePassedRoom()) return;
    SendRecord(ClientFightStart2Server{});
    fightData = FindFight();
    // A fight that holds something unknown can be given up in the main menu.
    if (!fightData || !Guard("The fight can't be shown: ", [this] { ShowFight(*Player::GetGameData()); }))
        LeaveWithoutFight();
}

void FightStatus::ShowFight(const GameData& run) {
    const bool offersRevival = run.resurgenceStateData && run.resurgenceStateData->resurgenceNowData;
    // A finished fight gets no FightWindow, unless the player is being offered a revival. A fight
    // still going on gets one in either case.
    const Ref<FightWindow> window =
        offersRevival || !fightData->endGameState ? OpenUI<FightWindow>() : nullptr;
    if (window) window->BackWarningAnim(true);
    fightData->Init();
    // The stage is built from the data, so it comes after Init. KeepTarget in turn needs the
    // stage's list of characters and runs before the show is given the scene.
    fightScene = MakePtr<FightScene>(fightData);
    KeepTarget();
    if (window) {
        ShowManager::GetInsatnece().InitFightData(fightScene);
        CardContainer::GetInstance()->Init();
        // Set before InitGameData, so that the window finds the fight of this entry there.
        FightWindow::fightData = fightData;
        window->InitGameData();
        RaiseTargetGuides();
    } else {
        // Only the reward is left: the stage is a backdrop.
        ShowManager::fightScene = fightScene;
        ShowManager::GetInsatnece().isFightEnd = true;
    }
    if (run.rewardData && run.rewardData->rewardItemsData) OpenUI<RewardItemWindow>();
}

// The record still names the target of the last login, by its place on the stage.
void FightStatus::KeepTarget() {
    const std::vector<Ref<CharacterViewBase>>& stage = fightScene->characterList;
    // The place is the index in the list: if the remembered target stands third, targetID becomes
    // 2. The comparison is by object, so when the data has been built anew no one matches and the
    // record's own target stays.
    for (size_t place = 0; place < stage.size(); ++place)
        if (stage[place]->characterData == lastTarget) fightData->targetID = int(place);
}

void FightStatus::LeaveWithoutFight() {
    const std::string error = LanguageManager::GetContentByKey("ErrorCodeMessage/16");
    // This dialog belongs to no status, so the change to MainStatus below doesn't take it along.
    NetErrorCodeWindow::OpenWindow(LanguageManager::GetContentByKey("UI/Public/Error"), error,
                                   {LanguageManager::GetContentByKey("UI/Public/Ok")});
    ApplicationStatusManager::EnterStatus<MainStatus>();
    SendBugError2Server::SendMsg(error);
}

void FightStatus::RaiseTargetGuides() {
    const auto isAlive = [](const Ref<CharacterViewBase>& view) { return !view->characterData->GetIsDie(); };
    ShowManager::GetInsatnece().SetNowEnemy();  // the server may not have named a target
    const Ptr<FightCharacterBase> target = ShowManager::GetInsatnece().GetNowEnemy();
    // The list holds both sides. The player and one living enemy make 2, which leaves nothing to
    // choose; with a second enemy it is 3 and the guides are raised.
    if (!target || std::ranges::count_if(fightScene->characterList, isAlive) <= 2) return;
    EventGuideData::Objects marked, others;
    for (const Ref<CharacterViewBase>& view : fightScene->characterList) {
        if (view->characterData->camp != Camp::Enemy) continue;
        (view->characterData == target ? marked : others).push_back(view->GetGameObject());
    }
    const EventGuideData::Objects statusBar{target->characterStatusWindow->GetGameObject()};
    // The first guide points at the current target and its status bar, the second at the other
    // enemies that could be chosen instead.
    EventGuideData::Raise(GuideEventConst::MultiEnemy_Select, nullptr, marked, statusBar);
    EventGuideData::Raise(GuideEventConst::MultiEnemy_CanSelect, nullptr, others);
}

void FightStatus::OnExitStatus() {
    // Read before the stage is disposed of and the show is cleared; KeepTarget looks for it on the
    // next entry.
    lastTarget = ShowManager::GetInsatnece().GetNowEnemy();
    // The member is emptied before Dispose runs, so an event that arrives meanwhile is applied to
    // the data but not passed to a stage that is being taken down.
    if (fightScene) std::exchange(fightScene, nullptr)->Dispose();
    CardContainer::GetInstance()->Relese();
    ShowManager::GetInsatnece().ClearAnimQueue();
}

// --- What the player does

void FightStatus::PutCard(int cardID, int targetID) {
    SendRecord(OperationPutCard2Server{.cardID = cardID, .targetID = targetID});
}

void FightStatus::SendTarget(const Ptr<FightCharacterBase>& target) {
    SendRecord(OperationTargetChange2Server{.targetID = IdOf(target)});
}

void FightStatus::UsePet(const Ptr<FightCharacterBase>& target, int skillId) {
    SendRecord(OperationUsePet2Server{.targetID = IdOf(target), .skillID = skillId});
}

void FightStatus::EndTurn() {
    SendRecord(OperationTurnEnd2Server{});
}

// The answer arrives in OnCanPut, which stores it in the card's canPut. GetCanPut reads it from
// there, so its result may change once the server has replied.
void FightStatus::SendCanPut(const Ptr<FightCardInfo>& card, const Ptr<FightCharacterBase>& target) {
    SendRecord(OperationCanPut2Server{.targetID = IdOf(target), .cardID = card->id});
}

// The first reason that applies wins, so a card that is forbidden and too expensive reports
// Unknow. The target passed in is ignored: what counts is the enemy that the show has selected.
NoPutType FightStatus::GetCanPut(const Ptr<FightCardInfo>& card, bool log,
                                 const Ptr<FightCharacterBase>& /*target*/) {
    const auto refuse = [log](NoPutType reason, const char* hint) {
        if (log) MiniHintWindow::ShowHint(hint);
        return reason;
    };
    if (!card->canPut || !card->GetData()->m_CanPut) return refuse(NoPutType::Unknow, c_TalkContPut);
    // Points equal to the cost are enough: 2 points pay for a card of 2, while 1 point is refused.
    if (fightData->actionPoints < card->cost) return refuse(NoPutType::Action, c_TalkNoPhy);
    if (card->GetData()->m_NeedTarget && !ShowManager::GetInsatnece().GetNowEnemy())
        return refuse(NoPutType::Target, c_TalkNoTarget);
    return NoPutType::None;
}

// --- Fight events

template <class... Events>
void FightStatus::ListenToFightEvents() {
    (GlobalEvent::AddTypeEvent<Events>({this, &FightStatus::OnFightEvent<Events>}), ...);
}

template <class Event>
void FightStatus::OnFightEvent(const Ptr<Event>& e) {
    const Ptr<FightData> fight = FindFight();
    if (!fight) return;  // it was on its way when the fight ended
    fight->Init();
    // The order matters: the event is resolved against the data, then applied, and only then
    // shown. Apply also decides whether there is something to show.
    FightMirror::Resolve(*fight, *e);
    const bool isShown = FightMirror::Apply(*fight, *e);
    // The stage may be missing, or may still stand for another fight than the one the event was
    // applied to.
    if (isShown && fightScene && fightScene->fightData == fight) fightScene->ReceviceAnim(e);
}

void FightStatus::OnCanPut(const Ptr<OperationCanPut2Client>& e) {
    if (const Ptr<FightData> fight = FindFight()) fight->GetCard(e->cardID)->canPut = e->canPut;
}

// --- The reward

void FightStatus::OnReward(const Ptr<RewardItemData2Client>& e) {
    const Ptr<GameData>& run = Player::GetGameData();
    if (!run) return;
    run->rewardData->rewardItemsData = e->rewardItemsData;
    Logger::Log("RewardItemData2Client AD :" + JsonUtils::ToJson(e->rewardItemsData->adPlayData));
    // The show goes there when it has played the end of the fight.
    if (GameFlowController::GetCurrentStateTarget() != GameFlowTargetType::Reward)
        GameFlowController::SetTaget(GameFlowTargetType::Reward);
}

void FightStatus::OnRewardComplete(const Ptr<RewardComplete2Client>&) {
    // A copy of the pointer, not a reference: the run is still written to after GoToTaget, even if
    // the player's game data is replaced on the way.
    const Ptr<GameData> run = Player::GetGameData();
    if (!run) return;
    // From here on FindFight returns null, so fight events that arrive late are dropped.
    run->fightData = nullptr;
    // After a relogin, new cards from an advert have set the reward as the target once more.
    if (!GameFlowController::IsHaveTarget() ||
        GameFlowController::GetCurrentTarget() == GameFlowTargetType::Reward)
        GameFlowController::SetTaget(GameFlowTargetType::Map);
    // Any target other than the reward has been left as it was, so the flow goes there instead of
    // to the map.
    GameFlowController::GoToTaget();
    // ShowFight opens the reward window as long as these items are set.
    run->rewardData->rewardItemsData = nullptr;
}
