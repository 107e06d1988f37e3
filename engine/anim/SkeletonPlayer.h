#pragma once

#include <string>
#include <vector>

#include "base/Delegate.h"
#include "engine/assets/SkeletonData.h"
#include "engine/render/Renderer.h"

// Shows a figure of flat parts and plays its clips by name. One clip plays at a time, with others queued
// behind it; changing from one to the next is smoothed over a moment. A speed of 0 freezes the figure;
// disabling the component also hides it.
class SkeletonPlayer : public Renderer {
public:
    void SetSkeleton(const Ptr<SkeletonData>& newSkeleton);
    bool HasClip(const std::string& clip) const;

    // Plays from the clip's start and drops the queue. An unknown clip is an error; the present one stays.
    void SetClip(const std::string& clip, bool isLooped);
    // Follows when what plays now has come to its end; a looped clip ends with its present round.
    void QueueClip(const std::string& clip, bool isLooped);
    // So many times; 0 is endless and -1 as the clip itself says.
    void Play(const std::string& clip, int times = -1);
    // Holds still in the pose of this moment.
    void Stop() { isPlaying = false; }
    // Every part back to where the figure has it by itself, without a glide.
    void ResetPose();
    void ClearClip();

    // Empty when no clip was set.
    const std::string& GetClipName() const { return clipName; }
    bool IsPlaying() const { return isPlaying; }
    float GetSpeed() const { return speed; }
    void SetSpeed(float newSpeed) { speed = newSpeed; }

    // How far the clip has moved that part by now, in the space of this object.
    Vector2 GetPartOffset(const std::string& part) const;

    // A clip has played as often as it should; what is queued behind it has begun by then.
    CallBack<> completed;

private:
    BOOST_DESCRIBE_CLASS(SkeletonPlayer, (Renderer), (), (), (skeleton, startClip, isStartLooped, speed))

    struct PartPose {
        Vector2 position, scale;
        Vector3 angles;
        Color color;
        bool isShown;
    };
    struct Queued {
        std::string clip;
        int times;
    };
    struct Bound {
        const AnimationClip* clip;
        std::vector<int> parts;  // which one each track moves, -1 for none
    };

    void WhenCreated() override;
    void EachFrame() override;
    void Build(std::vector<Vertex>& corners, const Camera& camera) override;
    Texture* GetDrawnTexture() override;

    void Begin(const std::string& clip, int times);
    void Advance(float seconds);
    void TakePose();
    void SetRestPose();
    static void MovePart(PartPose& part, AnimatedValue value, float number);
    void GlideFromFormerPose();
    void PrepareParts();
    const std::vector<int>& PartsOf(const AnimationClip& moved);

    Ptr<SkeletonData> skeleton;
    std::string startClip;
    bool isStartLooped = true;
    float speed = 1;

    Ptr<AnimationClip> clip;
    std::string clipName;
    int timesLeft = 0;  // 0 is endless
    float time = 0;
    bool isPlaying = false;
    std::vector<Queued> queue;

    std::vector<PartPose> pose;
    std::vector<PartPose> formerPose;  // where the glide into this clip began
    float glideTime = 0;
    std::vector<int> parents;
    std::vector<int> drawOrder;
    std::vector<Matrix> places;
    std::vector<Bound> bound;
};
