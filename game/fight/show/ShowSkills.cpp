// The show of one action, as its row of SkillEffectData describes it: clip, sounds, camera shakes and
// effects.

#include "engine/anim/Animator.h"
#include "engine/render/Camera.h"
#include "framework/data/tables/ParseTool.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "game/fight/FightStatus.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/ShowWaits.h"
#include "game/fight/stage/EffectComponents.h"
#include "game/fight/stage/EffectFlight.h"
#include "game/fight/stage/FightScene.h"
#include "game/fight/stage/PetViewBase.h"
#include "game/model/player/Player.h"
#include "game/model/rows/CardRows.h"
#include "game/model/rows/FightRows.h"

namespace {

// Seconds until an effect goes back to the pool. PlayEffect applies it to effects without an
// EffectLife, PlayUIEffext to each of its effects.
constexpr float c_effectTime = 2;

// Empty when the hero doesn't move.
std::string ClipForCard(const CardDataGenerate& card, ProfessionType profession) {
    const bool isAttack = card.m_CardType == CardType::Attack;
    const std::string tag = card.m_Tag.empty() ? "" : card.m_Tag[0];
    // An untagged attack plays skill01 for every profession, also for those that otherwise get no
    // clip.
    if (isAttack && card.m_Tag.empty()) return "skill01";
    const auto byTag = [&](const char* firstAttack, const char* secondAttack) {
        return tag == firstAttack ? "attack01" : tag == secondAttack ? "attack02" : "skill01";
    };
    // The Hunter's tags count only on attacks: "Sword" gives attack01, "Arrow" attack02, any other
    // tag skill01. The remaining cards play skill01.
    if (profession == ProfessionType::Hunter) return isAttack ? byTag("Sword", "Arrow") : "skill01";
    // The Mage's tags count on every type of card, so a card tagged "Agentia" that is no attack
    // still plays attack02. Other professions get an empty name, which PlayAction skips.
    return profession == ProfessionType::Mage ? byTag("Magic", "Agentia") : "";
}

}  // namespace

// --- Who acts

void ShowManager::CharacterAttack(const CharacterAnimEvent& e) {
    ShowCharacterSkill(e.effectID, fightScene->GetCharacter(e.injurer), fightScene->FindCharacter(e.target));
}

// When petView is null, the clip, the sounds and the actor's own effect drop out, but the effect
// on the target and the camera shakes still play.
void ShowManager::PetSkill(const PetAnimEvent& e) {
    ShowCharacterSkill(e.effectID, fightScene->petView, fightScene->FindCharacter(e.target));
}

void ShowManager::CharacterPutCard(const CardAnimEvent& e) {
    // A Disturb card shows nothing when it is put, only when it triggers. The order of the test
    // also spares a Trigger event the look-up of the row.
    if (e.cardEventType == CardEventType::Trigger ||
        CardRowOf(e.card, e.cardKey)->m_CardType != CardType::Disturb)
        ShowCharacterSkill(e.effectID, fightScene->playerView, fightScene->FindCharacter(e.target));
}

// Plays only the hero's clip for a card, without effects, and leaves comboNum alone, so it doesn't
// count as a hit of a combo.
void ShowManager::PutCardToPlayAnim(const Ptr<FightCardInfo>& card, const std::string& cardKey) {
    if (!fightScene->playerView) return;
    const ProfessionType profession = Player::GetGameData()->roleInfo->professionType;
    PlayAction("", ClipForCard(*CardRowOf(card, cardKey), profession), fightScene->playerView);
}

void ShowManager::ShowCharacterSkill(const std::string& effectID, const Ref<CharacterViewBase>& actor,
                                     const Ref<CharacterViewBase>& target) {
    using Effects = DataGenerateManager<SkillEffectDataGenerate>;
    // Counts before any check, so a skill without a row also advances the combo. `hit` is the
    // number of shows before this one, 0 for the first.
    const auto hit = size_t(comboNum++);
    if (effectID.empty() || !Effects::GetExistKey(effectID))
        return Logger::Log("<color=#00EEEE>无 攻击表现 effectID</color>" + effectID + " ----False");
    // With the times {0.3, 0.2, 0} the first show plays in full and the second is dropped, because
    // its 0.2 is above zero. The third plays in full again because of its 0, and so does a fourth,
    // which lies beyond the list.
    const Ptr<SkillEffectDataGenerate> row = Effects::GetData(effectID);
    // The later hits of a combo are part of the first one's show.
    if (hit > 0 && hit < row->m_NumChangeChokeTime.size() && row->m_NumChangeChokeTime[hit] > 0) return;

    // Clip, sounds and shakes start now, the latter two with delays of their own. Only the effects
    // wait for m_AttackFXDelay.
    PlayAction(effectID, row->m_ActionName, actor);
    PlayAudio(effectID, row->m_SFX, actor, -1);
    PlayCameraShake(effectID, row->m_cameraShakeTime, actor);
    // The lambda has to capture by value: the ID, the views and the row are used after this call
    // has returned, when the references passed in may no longer be valid.
    Timer::DelayCallBack(fightScene.get(), row->m_AttackFXDelay, [=, this] {
        PlayEffect(effectID, row->m_AttackFX, row->m_AttackFXOffset, actor);
        // The second effect is created at the target. If it contains an EffectFlight, it is
        // launched with the position that the actor's effect point has at this moment, after the
        // delay. An empty ID or a missing target gives null, and nothing flies.
        const Ref<GameObject> onTarget = PlayEffect(effectID, row->m_SkillEFX, row->m_SkillEFXOffset, target);
        const Ref<EffectFlight> flight = onTarget ? onTarget->GetComponentBelow<EffectFlight>() : nullptr;
        if (flight && actor) flight->Launch(actor->GetEffectPoint()->GetPosition());
        PlayUIEffext(effectID, row->m_UIEFX, row->m_UIEFXPos);
    });
}

// --- The pieces

void ShowManager::PlayAction(const std::string& /*effectID*/, const std::string& animName,
                             const Ref<CharacterViewBase>& view) {
    // An empty name is a normal case: ClipForCard returns one for a hero who doesn't move. The
    // false lets the new clip replace an attack or skill clip that is still running.
    if (!animName.empty() && view) view->PlayAnimOnce(animName, false);
}

Ref<GameObject> ShowManager::PlayEffect(const std::string& effectID, const std::string& fxID,
                                        const Vector3& offset, const Ref<CharacterViewBase>& view) {
    // Both are normal cases: many callers pass on whatever the row holds, and the target may be
    // absent. They are logged, not treated as errors.
    if (fxID.empty() || !view) {
        Logger::Log("<color=#00EEEE> effectID" + effectID + "没有攻击特效</color>" +
                    (view ? view->GetGameObject()->GetName() : ""));
        return nullptr;
    }
    const Ref<GameObject> effect = GameObjectManager::CreateGameObjectByPool(fxID, view->GetEffectPoint());
    effect->SetLocalPosition({0, 0, 0});
    effect->SetLocalScale({1, 1, 1});  // its last use may have mirrored it
    // The offset goes to the child "root", while the effect itself stays at the origin of the
    // effect point. Without that child the offset is dropped and the effect still plays.
    if (const Ref<GameObject> root = effect->FindChild("root"))
        root->SetLocalPosition(offset);
    else
        Logger::Warning(effect->GetName() + "没有root节点");

    // The view's list lets Dispose return the effect to the pool together with the view.
    view->effects.push_back(effect);
    // An effect with an EffectLife gets no timer here. It stays in the list until RemoveEffect,
    // RemoveLastingEffects or Dispose takes it out.
    if (!effect->GetComponent<EffectLife>())
        Timer::DelayCallBack(effect, c_effectTime, [view, effect] {
            // RemoveEffect returns the effect to the pool only while it is still listed, so a
            // removal before the timer ends is not repeated. AnimFinish is called in either case.
            view->RemoveEffect(effect);
            ApplicationStatusManager::GetStatus<FightStatus>()->AnimFinish();
        });
    return effect;
}

void ShowManager::PlayUIEffext(const std::string& effectID, const std::string& UIEFX,
                               const std::string& EFXPos) {
    if (effectID.empty() || UIEFX.empty() || EFXPos.empty()) return;
    // EFXPos names an object of the fight window, which becomes the effect's parent. No view lists
    // this effect, so the pool call below has to end it.
    const auto effect =
        GameObjectManager::CreateGameObjectByPool(UIEFX, GetFightWindow()->GetGameObject(EFXPos));
    effect->SetLocalPosition({0, 0, 0});
    effect->SetLocalScale({1, 1, 1});
    GameObjectManager::DestroyGameObjectByPool(effect, c_effectTime);
}

void ShowManager::PlayAudio(const std::string& effectID, const std::vector<std::string>& audioInfo,
                            const Ref<CharacterViewBase>& view, int index) {
    if (!view) return;
    if (audioInfo.empty()) return Logger::Log("<color=#00EEEE>缺少音效</color>" + effectID);
    const int count = int(audioInfo.size());
    const auto playPair = [&](int first) {
        view->PlaySkillAudio(ParseTool::GetFloat(audioInfo.at(first + 1)), audioInfo.at(first));
    };
    // One bad entry costs only this sound and the pairs after it. Uncaught, the exception could
    // reach EachFrame, which leaves the fight with an error dialog.
    try {
        // An index beyond the list falls back to the last pair: with four entries, index 6 becomes
        // 2. A list of one entry gives -1, for which at() throws and the catch below logs.
        if (index >= 0) return playPair(std::min(index, count - 2));
        // A name at the end without a delay is skipped.
        for (int first = 0; first + 1 < count; first += 2)
            playPair(first);
    } catch (const std::exception& error) {
        Logger::Error(Concat(error.what(), effectID, "音频出错 audioInfo", count, "---", index));
    }
}

void ShowManager::PlayCameraShake(const std::string& /*effectID*/, const std::vector<std::string>& shakeInfo,
                                  const Ref<CharacterViewBase>& /*view*/) {
    // The delay comes first here, the reverse of audioInfo. All delays count from now: {"0.2", a,
    // "0.5", b} shakes after 0.2 and after 0.5 seconds, not after 0.7.
    for (size_t first = 0; first + 1 < shakeInfo.size(); first += 2)
        ShakeCamera(ParseTool::GetFloat(shakeInfo[first]), shakeInfo[first + 1]);
}

void ShowManager::ShakeCamera(float delayTime, const std::string& animName) {
    if (!anim_mainCameraShake)
        anim_mainCameraShake = Camera::GetMain()->GetGameObject()->GetComponent<Animator>();
    // A negative delay means no shake at all, whereas PlaySkillAudio plays at once for one.
    if (delayTime >= 0)
        Timer::DelayCallBack(fightScene.get(), delayTime,
                             [this, animName] { anim_mainCameraShake->Play(animName); });
}
