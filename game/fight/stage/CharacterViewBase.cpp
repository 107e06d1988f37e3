/*
 * Presents one fighter on the stage: the clips of its figure, the effects attached to it, its
 * sounds and its speech. The clip methods fetch the figure through GetPlayerOf and do nothing when
 * it returns null, so a missing clip leaves the running one alone. isRenderSkeleton tells the two
 * kinds of figure apart, which are stopped and restarted differently. Effects are listed by
 * ShowManager::PlayEffect and go back to the pool through RemoveEffect or Dispose.
 */
#include "game/fight/stage/CharacterViewBase.h"

#include "engine/anim/SkeletonPlayer.h"
#include "engine/render/Camera.h"
#include "framework/resources/GameObjectManager.h"
#include "framework/ui/Window.h"
#include "framework/util/random/EffectRandom.h"
#include "game/fight/hud/FightWindow.h"
#include "game/fight/show/ShowManager.h"
#include "game/fight/show/TalkWindow.h"
#include "game/fight/stage/EffectComponents.h"
#include "game/model/fight/FightCharacterBase.h"

namespace {

constexpr const char* c_idle = "idle01";
constexpr const char* c_death = "death01";
constexpr float c_talkTime = 1.7f;
constexpr float c_highestBubble = 3.3f;

Ref<SkeletonPlayer> SkeletonOn(const Ref<GameObject>& object) {
    return object ? object->GetComponent<SkeletonPlayer>() : nullptr;
}

}  // namespace

void CharacterViewBase::Init() {
    if (isRenderSkeleton) GetAnim();
}

void CharacterViewBase::OnRecycle() {
    Dispose();
}

void CharacterViewBase::Dispose() {
    // The list is emptied before the effects go back, so a RemoveEffect that comes later finds
    // nothing to return a second time.
    for (const Ref<GameObject>& effect : std::exchange(effects, {}))
        GameObjectManager::DestroyGameObjectByPool(effect);
}

void CharacterViewBase::SetPosition(const Vector3& position) {
    pos = position;
    GetGameObject()->SetLocalPosition(position);
}

// --- Clips

Ref<SkeletonPlayer> CharacterViewBase::GetAnim() {
    // The player is kept once found; until then each call searches again.
    if (!anim) anim = SkeletonOn(GetGameObject()->FindChild("render"));
    return anim;
}

Ref<SkeletonPlayer> CharacterViewBase::GetArmature() {
    if (!armature) armature = SkeletonOn(GetGameObject()->FindChild("Armature"));
    return armature;
}

// Null when the view has no figure, or the figure lacks the clip; the latter is logged.
Ref<SkeletonPlayer> CharacterViewBase::GetPlayerOf(const std::string& animName) {
    const Ref<SkeletonPlayer> player = GetFigure();
    if (!player || player->HasClip(animName)) return player;
    Logger::Error((characterData ? characterData->key : "") + "  -->" + animName + "<-- 动画出错");
    return nullptr;
}

void CharacterViewBase::PlayFirstAnim() {
    if (characterData->GetIsDie()) return PlayAnim(c_death, false);
    PlayAnim(c_idle, true);
    // A restart after a random moment keeps the figures from breathing in step.
    Timer::DelayCallBack(this, float(EffectRandom::Range(0, 20)) * 0.01f, [this] {
        // The delay is at most 0.2 seconds, but another clip may have started meanwhile. Only a
        // figure that is still idle is restarted.
        const Ref<SkeletonPlayer> player = GetPlayerOf(c_idle);
        if (player && player->GetClipName() == c_idle) PlayAnimNoClear(c_idle, true);
    });
}

void CharacterViewBase::PlayAnim(const std::string& animName, bool isLoop) {
    const Ref<SkeletonPlayer> player = GetPlayerOf(animName);
    if (!player) return;
    // Resets the pose, so that nothing of the old clip carries over into the new one.
    // PlayAnimNoClear leaves this out.
    if (isRenderSkeleton) StopAnim();
    player->SetClip(animName, isLoop);
}

void CharacterViewBase::PlayAnimNoClear(const std::string& animName, bool isLoop) {
    const Ref<SkeletonPlayer> player = GetPlayerOf(animName);
    if (!player) return;
    // isLoop matters only for a render skeleton; the other kind is just told to play the clip.
    if (isRenderSkeleton)
        player->SetClip(animName, isLoop);
    else
        player->Play(animName);
}

void CharacterViewBase::PlayAnimOnce(const std::string& animName, bool breakAttack) {
    const Ref<SkeletonPlayer> player = GetPlayerOf(animName);
    if (!player) return;
    const std::string& current = player->GetClipName();
    const bool isActing = current == "attack01" || current == "skill01";
    // breakAttack makes this call give way to a running attack01 or skill01 instead of cutting it
    // off. A render skeleton in its death clip is never brought back, whatever the flag.
    if (isRenderSkeleton && (current == c_death || (breakAttack && isActing))) return;
    player->SetClip(animName, false);
    // Without the queued idle clip the figure would have nothing to return to after the single
    // play.
    player->QueueClip(c_idle, true);
}

void CharacterViewBase::StopAnim() {
    if (!isRenderSkeleton) return GetArmature()->Stop();
    GetAnim()->ResetPose();
    GetAnim()->ClearClip();
}

// --- Effects, sounds and speech

Ref<GameObject> CharacterViewBase::GetEffectPoint() const {
    // A view without an "effect" child carries its effects on its own object, so callers always
    // get a parent.
    const Ref<GameObject> point = GetGameObject()->FindChild("effect");
    return point ? point : Ref<GameObject>(GetGameObject());
}

Vector3 CharacterViewBase::GetStep() {
    const Ref<SkeletonPlayer> figure = GetFigure();
    if (!figure) return Vector3(0);
    const Vector3 step(figure->GetPartOffset("body"), 0);
    // Converts the body's offset from the figure's scale to that of the effect point: an offset of
    // 2 at figure scale 0.5 and point scale 2 becomes 0.5.
    return step * figure->GetGameObject()->GetLocalScale() / GetEffectPoint()->GetLocalScale();
}

void CharacterViewBase::RemoveEffect(const Ref<GameObject>& effect) {
    const Ref<GameObject> removed = effect;  // the argument may be an element of the list
    // Only a listed effect is returned to the pool, which makes a second call for it harmless.
    if (std::erase(effects, removed) > 0) GameObjectManager::DestroyGameObjectByPool(removed);
}

void CharacterViewBase::RemoveLastingEffects() {
    // Loops over a copy, because RemoveEffect erases from the list itself.
    for (const Ref<GameObject>& effect : std::vector(effects))
        if (effect->GetComponent<EffectLife>()) RemoveEffect(effect);
}

void CharacterViewBase::PlaySkillAudio(float delay, const std::string& name) {
    if (delay > 0)
        Timer::DelayCallBack(this, delay, [name] { AudioPlayManager::PlaySFX2D(name); });
    else
        AudioPlayManager::PlaySFX2D(name);
}

void CharacterViewBase::PlayTalkAnim(const std::string& text) {
    if (characterData->camp == Camp::Enemy)
        ShowBubble(text);
    else if (const auto window = ShowManager::GetInsatnece().GetFightWindow())
        window->ShowInfoTxt(text);
}

void CharacterViewBase::ShowBubble(const std::string& text) {
    const Ref<TalkWindow> bubble = UIManager::OpenUIWindow<TalkWindow>();
    bubble->SetContent(text);
    bubble->SetCamp(true);

    Vector3 point = GetGameObject()->GetPosition() + c_talkPosEnemy;
    // Keeps a tall figure's bubble from rising too far: a height of 4 becomes 3.3.
    point.y = std::min(point.y, c_highestBubble);
    const Vector2 onScreen(Camera::GetMain()->WorldToScreenPoint(point));
    const GameObject& object = *bubble->GetGameObject();
    // The anchored position is relative to the parent, so the screen point of the main camera is
    // converted into the parent's rectangle by way of the UI camera.
    object.GetRect()->SetAnchoredPosition(object.GetParent()->GetRect()->FromScreenPoint(
        onScreen, UIManager::GetCamera("DefaultCamera").Get()));
    const auto timer = Timer::DelayCallBack(bubble, c_talkTime, [bubble] { bubble->Close(); });
    timer->m_isIgnoreTimeScale = true;  // nobody reads faster in a fast fight
}
