#include "game/fight/show/ShowManager.h"
#include "engine/scene/GameObject.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/MonsterViewBase.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/flow/run/FightStatus.h"
#pragma GCC diagnostic ignored "-Wunused-parameter"
ShowManager& ShowManager::GetInsatnece() {
    if (!insatnece) insatnece = GameObject::Create("ShowManager")->AddComponent<ShowManager>();
    return *insatnece;
}
void ShowManager::InitFightData(const Ptr<FightScene>& scene) {}
void ShowManager::ReleaseData() {}
Ref<FightWindow> ShowManager::GetFightWindow() {
    return {};
}
void ShowManager::CreatCharacterStatusWindow(const Ref<GameObject>& parent,
                                             const Ptr<FightCharacterBase>& character, int maxNum) {}
void ShowManager::ReleaseCharacterStatusWindow(const Ptr<FightCharacterBase>& character) {}
void ShowManager::PlayWaringAnim(bool isPlay) {}
void ShowManager::ChangeCardGroup() {}
void ShowManager::ChangeDiscard() {}
void ShowManager::ChangeActionPoint(int change, int max) {}
void ShowManager::ChangeMaxActionPoint(int change) {}
void ShowManager::ChangeRelic(const Ptr<RelicAnimEvent>& e) {}
void ShowManager::OpenSelectCard(const Ptr<SelectCardAnimEvent>& e) {}
void ShowManager::AddAnimQueue(const Ptr<FightAnimEvent>& e) {}
void ShowManager::UpdateNowAnimGroup(const Ptr<FightAnimEvent>& e) {}
void ShowManager::ClearAnimQueue() {}
void ShowManager::InitAnimGroupIndex() {}
bool ShowManager::IsIdle() const {
    return {};
}
Ptr<FightCharacterBase> ShowManager::GetNowEnemy() const {
    return {};
}
void ShowManager::ChangeNowEnemy(const Ref<MonsterViewBase>& view) {}
void ShowManager::SetNowEnemy() {}
void ShowManager::MissNowEnemy(const Ref<MonsterViewBase>& view) {}
void ShowManager::FightStart() {}
void ShowManager::FightEnd() {}
void ShowManager::GameEnd(FightResult result) {}
void ShowManager::AskResurgence() {}
void ShowManager::ShowPlayer(bool isShown) {}
void ShowManager::CharacterAttack(const CharacterAnimEvent& e) {}
void ShowManager::PetSkill(const PetAnimEvent& e) {}
void ShowManager::CharacterPutCard(const CardAnimEvent& e) {}
void ShowManager::ShowCharacterSkill(const std::string& effectID, const Ref<CharacterViewBase>& actor,
                                     const Ref<CharacterViewBase>& target) {}
void ShowManager::PutCardToPlayAnim(const Ptr<FightCardInfo>& card, const std::string& cardKey) {}
void ShowManager::PlayAction(const std::string& effectID, const std::string& animName,
                             const Ref<CharacterViewBase>& view) {}
void ShowManager::PlayEffect(const std::string& effectID, const std::string& fxID, const Vector3& offset,
                             const Ref<CharacterViewBase>& view) {}
void ShowManager::PlayUIEffext(const std::string& effectID, const std::string& UIEFX,
                               const std::string& EFXPos) {}
void ShowManager::PlayAudio(const std::string& effectID, const std::vector<std::string>& audioInfo,
                            const Ref<CharacterViewBase>& view, int index) {}
void ShowManager::PlayCameraShake(const std::string& effectID, const std::vector<std::string>& shakeInfo,
                                  const Ref<CharacterViewBase>& view) {}
void ShowManager::ShakeCamera(float delayTime, const std::string& animName) {}
void ShowManager::EachFrame() {}
void ShowManager::PlayAnimQueue() {}
bool ShowManager::PlayAnimGroup(int number) {
    return {};
}
void ShowManager::PlayOnArrival(const CardAnimEvent& e) {}
void ShowManager::LeaveAfterError(const std::string& error) {}
void ShowManager::ClearComboNum(bool withHitGroups) {}
void ShowManager::PlayAnimEvent(const Ptr<FightAnimEvent>& e) {}
void ShowManager::PlayCharacterEvent(const CharacterAnimEvent& e) {}
void ShowManager::PlayCardEvent(const CardAnimEvent& e) {}
void ShowManager::PlayPetEvent(const PetAnimEvent& e) {}
void ShowManager::PlayNumberEvent(const Ptr<NumberChangeAnimEvent>& e) {}
void ShowManager::PlayBuffEvent(const BuffAnimEvent& e) {}
void ShowManager::PlayTrapEvent(const Ptr<TrapAnimEvent>& e) {}
void ShowManager::PlayIntentionEvent(const Ptr<IntentionAnimEvent>& e) {}
void ShowManager::PlayTurnEvent(const TurnAnimEvent& e) {}
Ref<CharacterStatusWindow> ShowManager::FindStatusWindow(const Ptr<FightCharacterBase>& character) const {
    return {};
}
void ShowManager::GetTurn(const TurnAnimEvent& e) {}
void ShowManager::OnGameResult(const Ptr<GameFightFinished2Client>& e, const Values&) {}
void ShowManager::ShowGameEnd(const TurnAnimEvent& e) {}
void ShowManager::LeaveFight(FightResult result) {}
void ShowManager::FightEndGoTo() {}
void ShowManager::CloseFightWindow() {}
void FightScene::Dispose() {}
void FightScene::ReceviceAnim(const Ptr<FightAnimEvent>& e) {}
void FightScene::AddCharacter(const Ptr<FightCharacterBase>& character) {}
void FightScene::CharacterDie(const Ptr<FightCharacterBase>& character) {}
void FightScene::CharacterEscape(const Ptr<FightCharacterBase>& character) {}
Ref<CharacterViewBase> FightScene::GetCharacter(const Ptr<FightCharacterBase>& character) const {
    return {};
}
Ref<CharacterViewBase> FightScene::FindCharacter(const Ptr<FightCharacterBase>& character) const {
    return {};
}
bool FightScene::IsLastEnemy(int id) const {
    return {};
}
void FightScene::SetCharacterPos() {}
void FightScene::SetCreatCharacterPos(const Ref<CharacterViewBase>& view) {}
void FightScene::InitScene() {}
void FightScene::InitCharacter() {}
void FightScene::InitPet() {}
void FightScene::DisposeScene() {}
void FightScene::DisposeCharacter() {}
void FightScene::DisposePet() {}
void FightScene::PlaceEnemy(const Ref<CharacterViewBase>& view) {}
void FightScene::RemoveEnemy(const Ref<CharacterViewBase>& view) {}
Ptr<RandomMonsterDataGenerate> FightScene::GetGroup() const {
    return {};
}
void CharacterViewBase::Init() {}
void CharacterViewBase::Dispose() {}
void CharacterViewBase::OnRecycle() {}
void CharacterViewBase::SetPosition(const Vector3& position) {}
void CharacterViewBase::PlayFirstAnim() {}
void CharacterViewBase::PlayAnim(const std::string& animName, bool isLoop) {}
void CharacterViewBase::PlayAnimNoClear(const std::string& animName, bool isLoop) {}
void CharacterViewBase::PlayAnimOnce(const std::string& animName, bool breakAttack) {}
void CharacterViewBase::StopAnim() {}
Ref<SkeletonPlayer> CharacterViewBase::GetAnim() {
    return {};
}
Ref<SkeletonPlayer> CharacterViewBase::GetArmature() {
    return {};
}
Ref<GameObject> CharacterViewBase::GetEffectPoint() const {
    return {};
}
void CharacterViewBase::RemoveEffect(const Ref<GameObject>& effect) {}
void CharacterViewBase::PlaySkillAudio(float delay, const std::string& name) {}
void CharacterViewBase::PlayTalkAnim(const std::string& text) {}
void CharacterViewBase::ReturnEffects() {}
void CharacterViewBase::SetClip(const std::string& animName, bool isLoop) {}
void CharacterViewBase::OnArmatureComplete() {}
void CharacterViewBase::ShowBubble(const std::string& text) {}
void MonsterViewBase::Init() {}
void MonsterViewBase::Dispose() {}
void MonsterViewBase::ResetAnim() {}
void MonsterViewBase::MissNowEnemy() {}
void MonsterViewBase::AddSelectAnim() {}
void MonsterViewBase::OnPointerDown(const PointerEventData& data) {}
void MonsterViewBase::WhenCreated() {}
void PetViewBase::InitPet(const Ptr<GamePetInfo>& pet) {}
void PetViewBase::ReleaseView() {}
void PetViewBase::PlayAnim() {}
void PetViewBase::ClickPetEventListener(const Ptr<ClickPetEvent>& e) {}
void PetViewBase::OnPointerDown(const PointerEventData& data) {}
void PetViewBase::OnPointerUp(const PointerEventData& data) {}
void PetViewBase::WhenCreated() {}
void FightStatus::PutCard(int cardID, int targetID) {}
void FightStatus::SendTarget(const Ptr<FightCharacterBase>& target) {}
void FightStatus::UsePet(const Ptr<FightCharacterBase>& target, int skillId) {}
void FightStatus::EndTurn() {}
void FightStatus::SendCanPut(const Ptr<FightCardInfo>& card, const Ptr<FightCharacterBase>& target) {}
NoPutType FightStatus::GetCanPut(const Ptr<FightCardInfo>& card, bool log,
                                 const Ptr<FightCharacterBase>& target) {
    return {};
}
void FightStatus::OnCreate() {}
void FightStatus::OnEnterStatus() {}
void FightStatus::OnExitStatus() {}
void FightStatus::LeaveWithoutFight() {}
void FightStatus::RaiseTargetGuides() {}
void FightStatus::Resolve(FightAnimEvent& e) const {}
bool FightStatus::Apply(FightAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(CharacterAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(BuffAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(PetAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(CardAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(NumberChangeAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(TrapAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(RelicAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(TurnAnimEvent& e) {
    return {};
}
bool FightStatus::Apply(IntentionAnimEvent& e) {
    return {};
}
void FightStatus::OnCanPut(const Ptr<OperationCanPut2Client>& e, const Values&) {}
void FightStatus::OnReward(const Ptr<RewardItemData2Client>& e, const Values&) {}
void FightStatus::OnRewardComplete(const Ptr<RewardComplete2Client>& e, const Values&) {}
