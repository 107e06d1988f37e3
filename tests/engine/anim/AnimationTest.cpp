/*
 * Runs animators, skeletons and particles in a small scene by stepping the frame loop with fixed
 * times, and compares positions, names and counts with values that can be worked out by hand. The
 * clips come from MoveTo, which moves one part along x in a straight line, so a position tells the
 * time within the clip. Fields are filled in through the class description, as a template would do
 * it. The order of steps matters, since later checks start from where earlier ones left the arm.
 */
#include <algorithm>

#include "engine/anim/Animator.h"
#include "engine/anim/ParticleSystem.h"
#include "engine/anim/SkeletonPlayer.h"
#include "tests/engine/scene/SceneFixture.h"

namespace {

struct AnimationTest : SceneFixture {
    Ref<GameObject> object = GameObject::Create("figure");
    Ref<GameObject> arm = GameObject::Create("arm", object);

    // The fields that a template sets.
    template <class T, class F>
    static void SetField(T& component, const char* name, F value) {
        // Looks only at fields that T declares itself. The cast doesn't compare F with the type of
        // the field, so callers must pass exactly that type: 100.0f for a float, std::string for a
        // text.
        const std::vector<FieldInfo>& fields = ClassOf<T>().GetOwnFields();
        const auto field = std::ranges::find(fields, name, &FieldInfo::name);
        ASSERT_TRUE(field != fields.end()) << name;
        *static_cast<F*>(field->In(&component)) = std::move(value);
    }

    static Ptr<AnimationClip> MoveTo(float x, float seconds, const std::string& target,
                                     bool isRelative = false) {
        auto clip = MakePtr<AnimationClip>();
        // An absolute clip starts at half its target, so its first moment differs from the place
        // of rest: MoveTo(10, 1, ...) runs from 5 to 10. A relative one starts at 0 and adds to
        // the place it finds.
        AnimationKey from{0, isRelative ? 0 : x / 2, KeyCurve::Linear}, to{seconds, x, KeyCurve::Linear};
        clip->tracks.push_back({target, AnimatedValue::X, isRelative, {from, to}});
        return clip;
    }
    void Run(float seconds) {
        // Steps of 0.1 s. The margin of 0.01 keeps a rounding rest from adding a frame, so 0.3
        // gives three.
        for (float left = seconds; left > 0.01f; left -= 0.1f)
            FrameLoop::Step(0.1f);
    }
    float ArmX() const { return arm->GetLocalPosition().x; }
};

TEST_F(AnimationTest, AnAnimatorPlaysStatesByName) {
    Ref<Animator> animator = object->AddComponent<Animator>();
    arm->SetLocalPosition({7, 1, 0});
    SetField(*animator, "states",
             OrderedMap<std::string, Ptr<AnimationClip>>{{"Open", MoveTo(10, 1, "arm")},
                                                         {"Shake", MoveTo(4, 0.5f, "arm", true)}});
    animator->Play("Open");
    EXPECT_FLOAT_EQ(ArmX(), 5) << "its first moment shows at once";
    Run(0.5f);
    // Halfway from 5 to 10.
    EXPECT_NEAR(ArmX(), 7.5f, 1e-4);
    EXPECT_NEAR(animator->GetProgress(), 0.5f, 1e-4);
    // Frames go on while game time stands still, and the animator must follow game time.
    GameTime::SetTimeScale(0);
    Run(1);
    EXPECT_NEAR(ArmX(), 7.5f, 1e-4);
    GameTime::SetTimeScale(1);
    Run(2);
    EXPECT_FLOAT_EQ(ArmX(), 10);
    EXPECT_FALSE(animator->IsPlaying());

    // A relative state that is cut off and played again counts from the same place.
    for (int i = 0; i < 3; ++i) {
        animator->SetTrigger("Shake");
        Run(0.3f);
    }
    // Each trigger runs 0.3 s of the 0.5, which adds 4 * 0.6 = 2.4 to the 10 where "Open" ended.
    // Counting from the place of each cut would give 17.2 after three rounds.
    EXPECT_NEAR(ArmX(), 12.4f, 1e-3);
    Run(1);
    EXPECT_NEAR(ArmX(), 14, 1e-3);

    // An unknown state is ignored and the current one stays.
    animator->Play("Nothing");
    EXPECT_EQ(animator->GetStateName(), "Shake");
    animator->CrossFade("Open", 0.4f);
    Run(0.2f);
    EXPECT_EQ(animator->GetNextStateName(), "Open");
    // Half of the fade has passed. The old state holds 14 and "Open" is at 5 + 5 * 0.2 = 6, so
    // both weigh the same.
    EXPECT_NEAR(ArmX(), (14 + 6) / 2.0f, 1e-3);
    Run(0.3f);
    EXPECT_EQ(animator->GetStateName(), "Open");
    // "Open" has run since the fade began, not since it ended: 0.5 s in all, hence 7.5.
    EXPECT_NEAR(ArmX(), 7.5f, 1e-3);

    // A frame may be longer than the whole fade, to a place where the animator had put it before.
    Run(1);
    arm->SetLocalPosition({3, 1, 0});
    animator->CrossFade("Open", 0.4f);
    // One frame of 1.5 s skips both the fade of 0.4 and the clip of 1 s. The arm must still land
    // on the last key, though it was moved by hand meanwhile.
    FrameLoop::Step(1.5f);
    EXPECT_FLOAT_EQ(ArmX(), 10);
}

TEST_F(AnimationTest, SwitchingTheObjectOffAndOnBeginsAnew) {
    Ref<Animator> animator = object->AddComponent<Animator>();
    SetField(*animator, "states", OrderedMap<std::string, Ptr<AnimationClip>>{{"In", MoveTo(10, 1, "arm")}});
    SetField(*animator, "startState", std::string("In"));
    Run(0.3f);
    animator->SetEnabled(false);
    animator->SetEnabled(true);
    Run(0.5f);
    EXPECT_NEAR(ArmX(), 7.5f, 1e-3) << "the component's own switch only holds it";
    Run(1);
    animator->SetEnabled(false);
    animator->SetEnabled(true);
    EXPECT_FLOAT_EQ(ArmX(), 10) << "also when it has ended";
    object->SetActive(false);
    object->SetActive(true);
    // Nothing ran in between: switching the object on shows the first key, 10 / 2, at once.
    EXPECT_FLOAT_EQ(ArmX(), 5);
}

TEST_F(AnimationTest, ASkeletonPlaysQueuesAndTellsTheEnd) {
    auto skeleton = MakePtr<SkeletonData>();
    skeleton->parts.resize(2);
    skeleton->parts[0].name = "body";
    skeleton->parts[1].name = "head";
    skeleton->parts[1].parent = "body";
    skeleton->clips["idle01"] = MoveTo(1, 1, "body");
    skeleton->clips["attack01"] = MoveTo(1, 0.5f, "head");
    Ref<SkeletonPlayer> player = object->AddComponent<SkeletonPlayer>();
    player->SetSkeleton(skeleton);
    int ends = 0;
    player->completed += [&] { ++ends; };

    player->SetClip("idle01", true);
    Run(2.5f);
    // Two rounds have ended by now, but a looping clip doesn't report them.
    EXPECT_EQ(ends, 0);
    // Unlike an animator's state, an unknown clip is an error, and it leaves the current clip
    // playing.
    EXPECT_THROW(player->SetClip("dance", false), Error);
    EXPECT_EQ(player->GetClipName(), "idle01");
    player->SetClip("attack01", false);
    player->QueueClip("idle01", true);
    // 0.4 of the 0.5 s, so the queued clip has to wait.
    Run(0.4f);
    EXPECT_EQ(player->GetClipName(), "attack01");
    player->SetEnabled(false);
    Run(1);
    EXPECT_EQ(player->GetClipName(), "attack01") << "a frozen one stands still";
    player->SetEnabled(true);
    // The second spent frozen doesn't count: 0.4 + 0.2 passes the end at 0.5, which is reported
    // once, and the queue takes over.
    Run(0.2f);
    EXPECT_EQ(player->GetClipName(), "idle01");
    EXPECT_EQ(ends, 1);
    // Three rounds of 0.5 s end at 1.5, between the two runs below, and report a single end.
    player->Play("attack01", 3);
    Run(1.4f);
    EXPECT_EQ(ends, 1);
    Run(0.2f);
    EXPECT_EQ(ends, 2);
    EXPECT_FALSE(player->IsPlaying());
}

TEST_F(AnimationTest, ParticlesFollowFromSeedAndTime) {
    Ref<ParticleSystem> sparks = object->AddComponent<ParticleSystem>();
    EXPECT_TRUE(sparks->IsPlaying());
    // With a seed of its own for each start, the counts below couldn't be compared.
    sparks->SetAutomaticSeed(false);
    SetField(*sparks, "life", ParticleRange{0.2f, 0.6f});
    SetField(*sparks, "rate", 100.0f);
    std::vector<int> counts;
    for (float time : {0.1f, 0.5f, 1.0f, 1.3f, 1.7f}) {
        sparks->Simulate(time);
        counts.push_back(sparks->GetParticleCount());
    }
    // 0.1 s at a rate of 100 gives 10, and none has died yet as the shortest life is 0.2 s. Later
    // the count settles near the rate times the mean life, 100 * 0.4 = 40. No particle lives
    // longer than 0.6 s, so the empty air at 1.7 shows that the flow had ended before.
    EXPECT_EQ(counts[0], 10);
    EXPECT_NEAR(counts[2], 40, 8);
    EXPECT_GT(counts[3], 0) << "those in the air outlive the flow";
    EXPECT_EQ(counts[4], 0);
    // Goes back in time, so the particles can't depend on the call before.
    sparks->Simulate(0.5f);
    EXPECT_EQ(sparks->GetParticleCount(), counts[1]) << "the same moment looks the same";

    // A burst belongs to the start of the flow; a system that is stopped and cleared must not show
    // it.
    SetField(*sparks, "burst", 20);
    sparks->Stop(true, true);
    EXPECT_EQ(sparks->GetParticleCount(), 0);
    SetField(*sparks, "burst", 0);
    sparks->Play();
    Run(0.5f);
    // Five frames of 0.1 s lead to the same count as a single Simulate(0.5f).
    EXPECT_EQ(sparks->GetParticleCount(), counts[1]);
    // Without arguments Stop ends the flow but leaves what is in the air, so the count falls bit
    // by bit. After another second, longer than any life, the system is no longer playing.
    sparks->Stop();
    Run(0.1f);
    EXPECT_GT(sparks->GetParticleCount(), 0);
    EXPECT_LT(sparks->GetParticleCount(), counts[1]);
    Run(1);
    EXPECT_FALSE(sparks->IsPlaying());
    object->SetActive(false);
    object->SetActive(true);
    EXPECT_TRUE(sparks->IsPlaying()) << "a pooled effect plays on each use";
}

}  // namespace
