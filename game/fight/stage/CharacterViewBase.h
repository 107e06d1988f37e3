#pragma once

#include <string>
#include <vector>

#include "base/Ptr.h"
#include "framework/resources/PoolObject.h"

class SkeletonPlayer;
struct FightCharacterBase;

// A figure on the stage of a fight. It plays the clips of its skeleton, holds the effects that are attached
// to it, and speaks. The skeleton is on the child "render", or on "Armature" when isRenderSkeleton is off;
// effects hang on the child "effect".
class CharacterViewBase : public PoolObject {
public:
    static constexpr Vector3 c_talkPosEnemy{-3.35f, 2.5f, 0};

    bool isRenderSkeleton = true;
    Ptr<FightCharacterBase> characterData;
    Vector3 pos{0, 0, 0};
    std::vector<Ref<GameObject>> effects;  // pooled; they are returned with the view

    virtual void Init();
    virtual void Dispose();
    virtual void ResetAnim() {}
    void OnRecycle() override;
    void SetPosition(const Vector3& position);

    // --- Clips: idle01, attack01, attack02, skill01, hit01, death01
    void PlayFirstAnim();
    virtual void PlayAnim(const std::string& animName, bool isLoop);
    // Without going back to the setup pose first.
    virtual void PlayAnimNoClear(const std::string& animName, bool isLoop);
    // Then it idles again. With breakAttack set, a running attack or skill wins over the new clip.
    virtual void PlayAnimOnce(const std::string& animName, bool breakAttack);
    virtual void StopAnim();
    Ref<SkeletonPlayer> GetAnim();
    Ref<SkeletonPlayer> GetArmature();
    // Whichever of the two the template uses.
    Ref<SkeletonPlayer> GetFigure() { return isRenderSkeleton ? GetAnim() : GetArmature(); }

    // --- Effects, sounds and speech
    // The child "effect", or the view's own object.
    Ref<GameObject> GetEffectPoint() const;
    // How far the figure has left its spot, as in the middle of an attack; in the space of that child.
    Vector3 GetStep();
    // Returns the effect to the pool, if it is still one of this view's.
    void RemoveEffect(const Ref<GameObject>& effect);
    // Those that have no timer, such as the ice of a frozen figure.
    void RemoveLastingEffects();
    void PlaySkillAudio(float delay, const std::string& name);
    void PlayTalkAnim(const std::string& text);

private:
    Ref<SkeletonPlayer> GetPlayerOf(const std::string& animName);
    void ShowBubble(const std::string& text);

    Ref<SkeletonPlayer> anim;
    Ref<SkeletonPlayer> armature;
};
BOOST_DESCRIBE_STRUCT(CharacterViewBase, (PoolObject), (isRenderSkeleton))
