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
#include "game/meta/menu/MainStatus.h"
#include "game/model/SafeAdd.h"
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

bool HasTarget(const FightAnimEvent& e) {
    if (!e.target) Logger::Error(Concat("A fight event names the unknown character ", e.targetID));
    return static_cast<bool>(e.target);
}

// The run keeps the player's life beyond the fight.
void ChangeLife(FightCharacterBase& character, NumberChangeType type, int change) {
    int& value = type == NumberChangeType::Hp ? character.currentHp : character.maxHp;
    value = SafeAdd(value, change);
    if (character.id != 0) return;
    GameRoleInfo& role = *Player::GetGameData()->roleInfo;
    (type == NumberChangeType::Hp ? role.currentHp : role.maxHp) = value;
}

}  // namespace

// --- Entry and exit

void FightStatus::OnCreate() {
    ListenToFightEvents<PetAnimEvent, BuffAnimEvent, CardAnimEvent, CharacterAnimEvent, NumberChangeAnimEvent,
                        TrapAnimEvent, RelicAnimEvent, TurnAnimEvent, IntentionAnimEvent, AnimControlEvent,
                        SelectCardAnimEvent>();
    GlobalEvent::AddTypeEvent<OperationCanPut2Client>({this, &FightStatus::OnCanPut});
    GlobalEvent::AddTypeEvent<RewardItemData2Client>({this, &FightStatus::OnReward});
    GlobalEvent::AddTypeEvent<RewardComplete2Client>({this, &FightStatus::OnRewardComplete});
}

void FightStatus::OnEnterStatus() {
    SendRecord(ClientFightStart2Server{});
    const Ptr<GameData> run = Player::GetGameData();
    fightData = run ? run->fightData : nullptr;
    if (!fightData) return LeaveWithoutFight();

    const bool offersRevival = run->resurgenceStateData && run->resurgenceStateData->resurgenceNowData;
    const Ref<FightWindow> window =
        offersRevival || !fightData->endGameState ? OpenUI<FightWindow>() : nullptr;
    if (window) window->BackWarningAnim(true);
    fightData->Init();
    fightScene = MakePtr<FightScene>(fightData);
    if (window) {
        ShowManager::GetInsatnece().InitFightData(fightScene);
        CardContainer::GetInstance()->Init();
        FightWindow::fightData = fightData;
        window->InitGameData();
        RaiseTargetGuides();
    } else {
        // Only the reward is left: the stage is a backdrop.
        ShowManager::fightScene = fightScene;
        ShowManager::GetInsatnece().isFightEnd = true;
    }
    if (run->rewardData && run->rewardData->rewardItemsData) OpenUI<RewardItemWindow>();
}

void FightStatus::LeaveWithoutFight() {
    const std::string error = LanguageManager::GetContentByKey("ErrorCodeMessage/16");
    NetErrorCodeWindow::OpenWindow(LanguageManager::GetContentByKey("UI/Public/Error"), error,
                                   {LanguageManager::GetContentByKey("UI/Public/Ok")});
    ApplicationStatusManager::EnterStatus<MainStatus>();
    SendBugError2Server::SendMsg(error);
}

void FightStatus::RaiseTargetGuides() {
    const auto isAlive = [](const Ref<CharacterViewBase>& view) { return !view->characterData->GetIsDie(); };
    ShowManager::GetInsatnece().SetNowEnemy();  // the server may not have named a target
    const Ptr<FightCharacterBase> target = ShowManager::GetInsatnece().GetNowEnemy();
    if (!target || std::ranges::count_if(fightScene->characterList, isAlive) <= 2) return;
    EventGuideData::Objects marked, others;
    for (const Ref<CharacterViewBase>& view : fightScene->characterList) {
        if (view->characterData->camp != Camp::Enemy) continue;
        (view->characterData == target ? marked : others).push_back(view->GetGameObject());
    }
    const EventGuideData::Objects statusBar{target->characterStatusWindow->GetGameObject()};
    EventGuideData::Raise(GuideEventConst::MultiEnemy_Select, nullptr, marked, statusBar);
    EventGuideData::Raise(GuideEventConst::MultiEnemy_CanSelect, nullptr, others);
}

void FightStatus::OnExitStatus() {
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

void FightStatus::SendCanPut(const Ptr<FightCardInfo>& card, const Ptr<FightCharacterBase>& target) {
    SendRecord(OperationCanPut2Server{.targetID = IdOf(target), .cardID = card->id});
}

NoPutType FightStatus::GetCanPut(const Ptr<FightCardInfo>& card, bool log,
                                 const Ptr<FightCharacterBase>& /*target*/) {
    const auto refuse = [log](NoPutType reason, const char* hint) {
        if (log) MiniHintWindow::ShowHint(hint);
        return reason;
    };
    if (!card->canPut || !card->GetData()->m_CanPut) return refuse(NoPutType::Unknow, c_TalkContPut);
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
void FightStatus::OnFightEvent(const Ptr<Event>& e, const Values&) {
    if (!fightScene) return;  // it was on its way when the fight was left
    Resolve(*e);
    if (Apply(*e)) fightScene->ReceviceAnim(e);
}

void FightStatus::Resolve(FightAnimEvent& e) const {
    e.target = fightData->GetCharacter(e.targetID);
    e.injurer = fightData->GetCharacter(e.injurerID);
}

bool FightStatus::Apply(CharacterAnimEvent& e) {
    if (e.characterAnimType == CharacterAnimType::Create) {
        fightData->CreateMonster(e);
        Resolve(e);
    } else if (e.characterAnimType == CharacterAnimType::Escape) {
        if (!HasTarget(e)) return false;
        e.target->escape = true;
    } else if (e.characterAnimType == CharacterAnimType::Hide) {
        if (!HasTarget(e)) return false;
        e.target->hide = e.hide;
    }
    return true;
}

bool FightStatus::Apply(BuffAnimEvent& e) {
    if (!HasTarget(e)) return false;
    e.buff = e.target->GetBuff(e.buffID);  // a loss may remove it
    e.target->ChangeBuff(e.buffID, e.count, e.buffTime);
    if (e.count >= 0) e.buff = e.target->GetBuff(e.buffID);
    return true;
}

bool FightStatus::Apply(PetAnimEvent& e) {
    if (e.petEventType == PetEventType::CountChange) fightData->ChangePet(e);
    return true;
}

bool FightStatus::Apply(CardAnimEvent& e) {
    const bool isCreated = e.cardEventType == CardEventType::Create;
    if (isCreated) fightData->ChangeCard(e);
    if (e.cardEventType == CardEventType::Show && !e.existCard)
        e.card = fightData->CreateCardIns(e);
    else if (e.cardEventType != CardEventType::Shuffle)
        e.card = fightData->GetCard(e.cardID);
    if (!isCreated) fightData->ChangeCard(e);
    return true;
}

bool FightStatus::Apply(NumberChangeAnimEvent& e) {
    switch (e.numberChangeType) {
        case NumberChangeType::ActionPoint:
            fightData->actionPoints = SafeAdd(fightData->actionPoints, e.changeNumber);
            return true;
        case NumberChangeType::MaxActionPoint:
            fightData->maxActionPoints = SafeAdd(fightData->maxActionPoints, e.changeNumber);
            return true;
        case NumberChangeType::Hp:
        case NumberChangeType::MaxHp:
            Guard("OnNumberChangeAnimEvent ",
                  [&] { ChangeLife(*e.target, e.numberChangeType, e.changeNumber); });
            return true;
        case NumberChangeType::Armor:
            if (!HasTarget(e)) return false;
            e.target->armor = SafeAdd(e.target->armor, e.changeNumber);
            return true;
        default:
            return true;
    }
}

bool FightStatus::Apply(TrapAnimEvent& e) {
    if (!HasTarget(e)) return false;
    if (e.trapChangeType == TrapChangeType::Add) e.target->AddTrap(e.trapKey, e.trapID);
    if (e.trapChangeType == TrapChangeType::Remove) e.target->RemoveTrap(e.trapID, e.bait, e.trapChangeType);
    e.trap = e.target->GetTrap(e.trapID);
    return true;
}

bool FightStatus::Apply(RelicAnimEvent& e) {
    if (const auto relic = fightData->GetRelic(e.key)) relic->count = SafeAdd(relic->count, e.countChange);
    return true;
}

bool FightStatus::Apply(TurnAnimEvent& e) {
    fightData->turnIndex = e.turnIndex;
    return true;
}

bool FightStatus::Apply(IntentionAnimEvent& e) {
    if (!e.target) Logger::Log(Concat("ReceviceIntention e.target == null ", e.targetID));
    return static_cast<bool>(e.target);
}

void FightStatus::OnCanPut(const Ptr<OperationCanPut2Client>& e, const Values&) {
    fightData->GetCard(e->cardID)->canPut = e->canPut;
}

// --- The reward

void FightStatus::OnReward(const Ptr<RewardItemData2Client>& e, const Values&) {
    Player::GetGameData()->rewardData->rewardItemsData = e->rewardItemsData;
    Logger::Log("RewardItemData2Client AD :" + JsonUtils::ToJson(e->rewardItemsData->adPlayData));
    // The show goes there when it has played the end of the fight.
    if (GameFlowController::GetCurrentStateTarget() != GameFlowTargetType::Reward)
        GameFlowController::SetTaget(GameFlowTargetType::Reward);
}

void FightStatus::OnRewardComplete(const Ptr<RewardComplete2Client>&, const Values&) {
    const Ptr<GameData> run = Player::GetGameData();
    run->fightData = nullptr;
    // After a relogin, new cards from an advert have set the reward as the target once more.
    if (!GameFlowController::IsHaveTarget() ||
        GameFlowController::GetCurrentTarget() == GameFlowTargetType::Reward)
        GameFlowController::SetTaget(GameFlowTargetType::Map);
    GameFlowController::GoToTaget();
    run->rewardData->rewardItemsData = nullptr;
}
