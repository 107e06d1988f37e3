/*
 * Drives tweens frame by frame and compares what they leave behind: place, scale, colour,
 * callbacks and logged errors. The fixture builds a fresh object, a test starts a tween on it,
 * steps time by hand in quarter seconds and reads the result at a chosen frame, so the frame
 * counts follow from the times given. The easing curves are tested apart from this, as plain
 * functions. Tweens, time, log listeners and the scene outlive a test, so the fixture resets them.
 */
#include "framework/ui/tween/AnimSystem.h"

#include <gmock/gmock.h>

#include "base/GameTime.h"
#include "base/Logger.h"
#include "engine/scene/FrameLoop.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Mask.h"
#include "framework/ui/tween/AnimParamHash.h"
#include "framework/ui/tween/Easing.h"

namespace {

class AnimSystemTest : public testing::Test {
protected:
    void SetUp() override {
        // One test sets the time scale to 0 and does not set it back, so time has to start afresh
        // here.
        GameTime::Reset();
        object = GameObject::Create("Thing");
        RectTransform::Of(*object);
        object->AddComponent<Image>();
        Logger::AddListener(listener);
    }
    void TearDown() override {
        // The listener captures this fixture and has to leave the logger before it is gone. Going
        // first also keeps messages from the clean-up out of the list.
        Logger::RemoveListener(listener);
        AnimSystem::ClearAllAnim();
        Scene::Clear();
    }
    // Quarter seconds are exact in binary, so that ends are met to the frame.
    static void Frames(int count) {
        for (int i = 0; i < count; i++)
            FrameLoop::Step(0.25f, false);
    }
    float GetX() const { return object->GetLocalPosition().x; }

    Ref<GameObject> object;
    std::vector<std::string> errors;
    Logger::Listener listener = [this](const std::string& text, const std::string&, LogKind kind) {
        if (kind != LogKind::Log) errors.push_back(text);
    };
};

TEST(EasingTest, EveryCurveRunsFromStartToEnd) {
    // The members come from the enum's own description, so a new curve is tested without being
    // added by hand. The points just beside the ends show that a curve does not jump there.
    for (const auto& member : EnumOf<InterpType>().GetMembers()) {
        const auto type = static_cast<InterpType>(member.number);
        EXPECT_EQ(Ease(type, 0), 0) << member.name;
        EXPECT_EQ(Ease(type, 1), 1) << member.name;
        EXPECT_NEAR(Ease(type, 0.0001f), 0, 0.01) << member.name;
        EXPECT_NEAR(Ease(type, 0.9999f), 1, 0.01) << member.name;
    }
    // A value in the middle for each family and side.
    const std::pair<InterpType, float> middles[] = {
        {InterpType::Linear, 0.25f},          {InterpType::InQuad, 0.0625f},
        {InterpType::OutQuad, 0.4375f},       {InterpType::InoutQuad, 0.125f},
        {InterpType::InCubic, 0.015625f},     {InterpType::OutInCubic, 0.4375f},
        {InterpType::InSine, 0.0761205f},     {InterpType::InBack, -0.0641366f},
        {InterpType::InOutBack, -0.0996818f}, {InterpType::OutBounce, 0.472656f},
        {InterpType::InBounce, 0.0273438f},   {InterpType::InExpo, 0.00452427f},
    };
    // The values are taken a quarter of the way in: InQuad gives 0.25 * 0.25 = 0.0625, OutQuad 1 -
    // 0.75 * 0.75 = 0.4375. InBack and InOutBack are below 0 because they first swing the other
    // way.
    for (const auto& [type, value] : middles)
        EXPECT_NEAR(Ease(type, 0.25f), value, 1e-5) << EnumName(type);
}

TEST_F(AnimSystemTest, WaitsThenMovesThenCallsBack) {
    std::vector<std::string> calls;
    const auto move =
        AnimSystem::Move(object, Vector3(10, 0, 0), {20, 0, 0},
                         {.time = 1,
                          .delayTime = 0.5f,
                          .callBack = [&](const Values& values) { calls.push_back(values[0].ToText()); },
                          .parameter = {"end"}});
    // Two frames use up the delay of 0.5, two more are half of the time and give 15, and the last
    // two reach the end.
    Frames(2);
    EXPECT_EQ(GetX(), 10);
    Frames(2);
    EXPECT_EQ(GetX(), 15);
    EXPECT_TRUE(calls.empty());
    Frames(2);
    EXPECT_EQ(GetX(), 20);
    EXPECT_THAT(calls, testing::ElementsAre("end"));
    EXPECT_FALSE(AnimSystem::IsRunning(move));
}

TEST_F(AnimSystemTest, RepeatsAsOftenAsAsked) {
    int calls = 0;
    const AnimCallBack count = [&] { calls++; };
    AnimSystem::Move(object, {}, {8, 0, 0},
                     {.time = 0.5f, .repeatType = RepeatType::PingPang, .repeatCount = 3, .callBack = count});
    // A leg takes two frames, and repeatCount counts legs, not there-and-back pairs: 0 to 8, 8 to
    // 0, 0 to 8. So it rests at 8 after three calls.
    Frames(2);
    EXPECT_EQ(GetX(), 8);
    Frames(2);
    EXPECT_EQ(GetX(), 0);
    Frames(10);
    EXPECT_EQ(GetX(), 8);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(AnimSystem::GetCount(), 0);

    AnimSystem::Scale(object, {}, {2, 2, 2},
                      {.time = 0.25f, .repeatType = RepeatType::Loop, .callBack = count});
    // Without a repeatCount the loop goes on. A round lasts one frame, which adds 40 calls to the
    // 3 from above, and the tween still counts as running.
    Frames(40);
    EXPECT_EQ(calls, 43);
    EXPECT_EQ(AnimSystem::GetCount(), 1);
}

TEST_F(AnimSystemTest, RunsInRealTimeWhileTheGameStands) {
    const Ref<GameObject> other = GameObject::Create("Other");
    GameTime::SetTimeScale(0);
    AnimSystem::Move(object, {}, {8, 0, 0}, {.IsIgnoreTimeScale = true});
    AnimSystem::Move(other, {}, {8, 0, 0});
    Frames(4);
    EXPECT_EQ(GetX(), 8);
    EXPECT_EQ(other->GetLocalPosition().x, 0);
}

TEST_F(AnimSystemTest, FadesEverythingBelowButMasks) {
    const auto add = [&](const char* name, bool isActive) {
        const Ref<GameObject> child = GameObject::Create(name, object);
        const Ref<Image> image = child->AddComponent<Image>();
        child->SetActive(isActive);
        return image;
    };
    const Ref<Image> shown = add("Shown", true);
    const Ref<Image> hidden = add("Hidden", false);
    const Ref<Image> mask = add("Mask", true);
    mask->GetGameObject()->AddComponent<Mask>();
    const Ref<Image> gone = add("Gone", true);

    AnimSystem::TguiAlpha(object, 0.f, 1, {.time = 1});
    AnimSystem::TguiColor(object, Color{1, 0, 0, 1}, Color{0, 1, 0, 1}, {.time = 0});
    EXPECT_EQ(mask->GetAlpha(), 1);
    // The image goes while the alpha tween is under way, which has to pass over it without logging
    // an error.
    gone->GetGameObject()->Destroy();
    Frames(2);
    EXPECT_EQ(object->GetComponent<Image>()->GetAlpha(), 0.5f);
    EXPECT_EQ(shown->GetAlpha(), 0.5f);
    EXPECT_EQ(hidden->GetAlpha(), 0.5f);
    EXPECT_EQ(shown->GetColor().g, 1);
    EXPECT_EQ(hidden->GetColor().g, 1);  // white, as it was: colours leave out what is switched off
    // Red is what tells: white has green at 1 as well, but the tween would have left red at 0.
    EXPECT_EQ(hidden->GetColor().r, 1);
    EXPECT_THAT(errors, testing::IsEmpty());
}

TEST_F(AnimSystemTest, DropsTweensOfDestroyedObjectsOnly) {
    bool wasCalled = false;
    float value = 0;
    AnimSystem::Move(object, {}, {8, 0, 0}, {.callBack = [&] { wasCalled = true; }});
    // This tween belongs to no object, so it has to reach 4 although the other one is dropped. Its
    // callback throws, which must end up in the log and not in the frame loop.
    AnimSystem::CustomMethodToFloat([&](float now) { value = now; }, 0, 4,
                                    {.callBack = [] { throw Error("broken"); }});
    object->Destroy();
    Frames(4);
    EXPECT_FALSE(wasCalled);
    EXPECT_EQ(value, 4);
    ASSERT_EQ(errors.size(), 2u);
    EXPECT_THAT(errors[0], testing::StartsWith("AnimSystem Error ! GameObjectName: Thing Exception: "));
    EXPECT_THAT(errors[1], testing::HasSubstr("broken"));
}

TEST_F(AnimSystemTest, StopsAndFinishes) {
    int calls = 0;
    const AnimOptions options{.delayTime = 1, .callBack = [&] { calls++; }};
    AnimSystem::StopAnim(AnimSystem::Move(object, {}, {8, 0, 0}, options));
    EXPECT_EQ(calls, 0);
    AnimSystem::FinishAnim(AnimSystem::Move(object, {}, {8, 0, 0}, options));
    // Finishing skips the delay, sets the end value and calls back, without a frame in between.
    EXPECT_EQ(GetX(), 8);
    EXPECT_EQ(calls, 1);
    AnimSystem::Move(object, {}, {3, 0, 0}, options);
    AnimSystem::Scale(object, {}, {3, 3, 3}, options);
    // With true, both callbacks run but the end values are not taken over: x stays 8 instead of 3.
    AnimSystem::StopAnim(object, true);
    EXPECT_EQ(calls, 3);
    EXPECT_EQ(AnimSystem::GetCount(), 0);
    Frames(8);
    EXPECT_EQ(GetX(), 8);
    // One that is stopped by another's callback in the same pass takes no further step.
    const auto late = MakePtr<Ptr<AnimData>>();
    // Started first so that its callback comes before the move's step in the same frame. The
    // lambda copies the shared pointer, so it sees the handle that is filled in afterwards.
    AnimSystem::Scale(object, {}, {1, 1, 1},
                      {.time = 0.25f, .callBack = [=] { AnimSystem::StopAnim(*late); }});
    *late = AnimSystem::Move(object, {}, {0, 0, 0}, {.time = 0.25f});
    Frames(2);
    EXPECT_EQ(GetX(), 8);
    // Nor does one call back that was stopped by whoever got its last value.
    const AnimCustomMethodFloat stop = [=](float) { AnimSystem::StopAnim(*late); };
    *late = AnimSystem::CustomMethodToFloat(stop, 0, 1, {.time = 0.25f, .callBack = options.callBack});
    Frames(2);
    EXPECT_EQ(calls, 3);
    *late = nullptr;
}

TEST_F(AnimSystemTest, FollowsCurvesAndMovingTargets) {
    // One control point makes a quadratic curve: halfway, x is 0.5 * 2 + 0.25 * 4 = 2 and y is 0.5
    // * 4 = 2. The 9 in z is left out.
    AnimSystem::BezierMove(object, Vector3(0, 0, 0), {4, 0, 0}, std::vector<Vector3>{{2, 4, 9}}, {.time = 1});
    Frames(2);
    EXPECT_EQ(object->GetLocalPosition(), Vector3(2, 2, 0));  // a flat path stays flat
    Frames(2);
    EXPECT_EQ(object->GetLocalPosition(), Vector3(4, 0, 0));

    const Ref<GameObject> target = GameObject::Create("Target");
    AnimSystem::Move(object, {}, {0, 0, 0}, {.isLocal = false, .toTransform = target});
    // The target moves after the tween has started, and the tween must end at this new place, not
    // at the zero vector passed as the end.
    target->SetPosition({0, 7, 0});
    Frames(2);
    EXPECT_EQ(object->GetPosition(), Vector3(0, 7, 0));

    const Values table{AnimParamType::GameObj, object,     AnimParamType::AnimType, AnimType::LocalScale,
                       AnimParamType::FromV3,  Vector3(1), AnimParamType::ToV3,     Vector3(5),
                       AnimParamType::Time,    1};
    AnimSystem::ValueTo(AnimParamHash(table));
    Frames(2);
    EXPECT_EQ(object->GetLocalScale(), Vector3(3));
}

}  // namespace
